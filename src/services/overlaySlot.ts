import { attempt } from '#/core/read';

/** `answer` may be given a promise: the request then counts as answered at once, whatever is asked meanwhile. */
export type DrawOverlay<Request, Answer> = (
  request: Request,
  answer: (value: Answer | null | PromiseLike<Answer | null>) => void,
) => void;

/** The app draws its hosts after its first screen. What is asked earlier waits for them, but no longer than this. */
const FIRST_HOST_MS = 4000;

/**
 * A place above the screens, as for toasts or option sheets, that any code may ask for. The newest request takes it,
 * and the one before is answered null. Every request is answered exactly once.
 */
export function createOverlaySlot<Request, Answer = true>(withoutHost: DrawOverlay<Request, Answer>) {
  type Draw = DrawOverlay<Request, Answer>;
  type Open = { request: Request; answer: Parameters<Draw>[1]; host?: Draw };

  const hosts: Draw[] = [];
  let open: Open | null = null;
  let hadHost = false;

  function draw(entry: Open) {
    const host = hosts.at(-1) ?? withoutHost;
    entry.host = host;
    attempt(
      () => host(entry.request, entry.answer),
      () => entry.answer(null),
    );
  }

  return {
    isOpen: (): boolean => open !== null,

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
        if (hadHost) draw(entry);
        else setTimeout(() => open === entry && !entry.host && draw(entry), FIRST_HOST_MS);
      }),

    /**
     * Registers a component that draws the requests; the latest one does. When it is removed, the one before it goes on
     * with what is still shown: a toast raised in a sheet outlives the sheet.
     */
    host(drawRequest: Draw): () => void {
      hosts.push(drawRequest);
      hadHost = true;
      if (open && !open.host) draw(open);
      return () => {
        hosts.splice(hosts.indexOf(drawRequest), 1);
        if (open?.host !== drawRequest) return;
        if (hosts.length > 0) draw(open);
        else open.answer(null);
      };
    },
  };
}
