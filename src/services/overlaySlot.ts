import { attempt } from '#/core/read';

/** `answer` may be given a promise: the request then counts as answered at once, whatever is asked meanwhile. */
export type DrawOverlay<Request, Answer> = (
  request: Request,
  answer: (value: Answer | null | PromiseLike<Answer | null>) => void,
) => void;

/**
 * A place above the screens, as for toasts or option sheets, that any code may ask for. The newest request takes it,
 * and the one before is answered null. Every request is answered exactly once.
 */
export function createOverlaySlot<Request, Answer = true>(withoutHost: DrawOverlay<Request, Answer>) {
  type Draw = DrawOverlay<Request, Answer>;
  type Open = { request: Request; answer: Parameters<Draw>[1]; host?: Draw };

  const hosts: Draw[] = [];
  let open: Open | null = null;

  function draw(entry: Open) {
    entry.host = hosts.at(-1);
    attempt(
      () => (entry.host ?? withoutHost)(entry.request, entry.answer),
      () => entry.answer(null),
    );
  }

  return {
    ask: (request: Request) =>
      new Promise<Answer | null>((resolve) => {
        open?.answer(null);
        const entry: Open = {
          request,
          answer(value) {
            if (open === entry) open = null;
            resolve(value);
          },
        };
        open = entry;
        draw(entry);
      }),

    /**
     * Registers a component that draws the requests; the latest one does. When it is removed, the one before it goes on
     * with what is still shown: a toast raised in a sheet outlives the sheet.
     */
    host(drawRequest: Draw): () => void {
      hosts.push(drawRequest);
      return () => {
        hosts.splice(hosts.indexOf(drawRequest), 1);
        if (open?.host !== drawRequest) return;
        if (hosts.length > 0) draw(open);
        else open.answer(null);
      };
    },
  };
}
