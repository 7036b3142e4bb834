/** Something that the back button should close before it leaves the page: a sheet, or a step of a questionnaire. */
type Step = { back: () => void; isShown: () => boolean; isSheet?: boolean };

/** The latest one last. */
const steps: Step[] = [];

/** The browser has left the page already: it is sent forward again, which causes a second event. What to do then. */
let onReturn: (() => void) | null = null;

// Listens before the navigator does, which must not hear of a page that isn't left after all.
globalThis.window?.addEventListener('popstate', (event) => {
  const latest = steps.findLast((step) => step.isShown());
  if (!latest && !onReturn) return;
  event.stopImmediatePropagation();
  const returned = onReturn;
  onReturn = null;
  if (returned || !latest) return returned?.();
  window.history.forward();
  // A sheet closes at once. The first step of a questionnaire leaves its screen: before the browser has returned, the navigator
  // would take the address for the right one already, and a reload would open the questions again.
  if (latest.isSheet) latest.back();
  onReturn = latest.isSheet ? () => {} : latest.back;
});

globalThis.document?.addEventListener('keyup', ({ key }) => {
  if (key === 'Escape') steps.findLast(({ isSheet }) => isSheet)?.back();
});

function listen(step: Step): () => void {
  steps.push(step);
  return () => void steps.splice(steps.indexOf(step), 1);
}

/** Returns a function that stops listening. */
export const onBrowserBack = (back: () => void, isShown: () => boolean) => listen({ back, isShown });

/** The same for a sheet, which Escape closes too. */
export const onSheetBack = (back: () => void) => listen({ back, isShown: () => true, isSheet: true });

/** Whether the app has opened a page since it was loaded. The number of pages can't tell: browsers stop counting at 50. */
let hasMoved = false;
if (globalThis.window) {
  const push = window.history.pushState;
  window.history.pushState = function pushState(...page) {
    hasMoved = true;
    push.apply(this, page);
  };
}

/**
 * On the first page of the app the back button would lead to another site. A second entry of the same page in the
 * browser's history keeps the user here.
 * `canGoBack` tells whether the app has a screen below this one.
 */
export function stayInApp(canGoBack: boolean): void {
  const { state } = window.history;
  const isFirst = !canGoBack || !hasMoved;
  if (isFirst && !state?.again) window.history.pushState({ ...state, again: true }, '');
}
