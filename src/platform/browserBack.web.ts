/** Something that the back button should close before it leaves the page: a sheet, or a step of a questionnaire. */
type Step = { back: () => void; isShown: () => boolean };

/** The latest one last. */
const steps: Step[] = [];

/** The browser has left the page already: it is sent forward again, which causes a second event to be ignored. */
let isReturning = false;

// Listens before the navigator does, which must not hear of a page that isn't left after all.
globalThis.window?.addEventListener('popstate', (event) => {
  const latest = steps.findLast((step) => step.isShown());
  if (!latest && !isReturning) return;
  event.stopImmediatePropagation();
  isReturning = !isReturning;
  if (!isReturning) return;
  window.history.forward();
  latest?.back();
});

/** Returns a function that stops listening. */
export function onBrowserBack(back: () => void, isShown: () => boolean = () => true): () => void {
  const step = { back, isShown };
  steps.push(step);
  return () => void steps.splice(steps.indexOf(step), 1);
}

const pagesAtStart = globalThis.window?.history.length;

/**
 * On the first page of the app the back button would lead to another site. A second entry of the same page in the
 * browser's history keeps the user here.
 * `canGoBack` tells whether the app has a screen below this one.
 */
export function stayInApp(canGoBack: boolean): void {
  const { state, length } = window.history;
  const isFirst = !canGoBack || length === pagesAtStart;
  if (isFirst && !state?.again) window.history.pushState({ ...state, again: true }, '');
}
