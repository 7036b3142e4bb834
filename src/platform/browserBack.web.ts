/** A step within a page, or a sheet over it: a browser only knows pages. */
type Step = { back: () => void; isShown: () => boolean };

/** What the browser's back button does before it leaves the page, the latest last. */
const steps: Step[] = [];

let isReturning = false;

// Listens from the start: the navigator must not hear of a page that is not left after all.
globalThis.window?.addEventListener('popstate', (event) => {
  const latest = steps.findLast((step) => step.isShown());
  if (!latest && !isReturning) return;
  event.stopImmediatePropagation();
  isReturning = !isReturning;
  if (!isReturning) return;
  window.history.forward();
  latest?.back();
});

/** Answers how to stop listening. */
export function onBrowserBack(back: () => void, isShown: () => boolean = () => true): () => void {
  const step = { back, isShown };
  steps.push(step);
  return () => void steps.splice(steps.indexOf(step), 1);
}

const pagesAtStart = globalThis.window?.history.length;

/**
 * Behind the page on which the app was opened lies another site: the same page once more keeps the user here.
 * `canGoBack` tells whether the app has a screen below this one.
 */
export function stayInApp(canGoBack: boolean): void {
  const { state, length } = window.history;
  const isFirst = !canGoBack || length === pagesAtStart;
  if (isFirst && !state?.again) window.history.pushState({ ...state, again: true }, '');
}
