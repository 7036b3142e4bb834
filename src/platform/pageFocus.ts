/** Where the keyboard and screen readers go on after a change of page in the browser. */

/** The first look comes after the page is drawn, because giving the focus measures the whole page. */
const LOOK_MS = 100;
/** So often it looks for the heading of a page whose code is still loading, or waits for a sheet to close. */
const LOOKS = 300;

/** Screens that are covered by another one are hidden from screen readers. */
const HEADING = 'h1, h2, h3, [role="heading"]'
  .split(', ')
  .map((heading) => `${heading}:not([aria-hidden="true"] *)`)
  .join();

/** Giving one the focus would open the keyboard of a phone. */
export const isField = (element: HTMLElement) => element.matches('input, textarea');

function take(element: HTMLElement | null): boolean {
  element?.focus({ preventScroll: true });
  return Boolean(element) && document.activeElement === element;
}

/** Gives the focus to a heading, which otherwise can't have it. */
export function focusOn(heading: HTMLElement): boolean {
  heading.tabIndex = -1;
  heading.style.outline = 'none';
  return take(heading);
}

function takeHeading(page: HTMLElement): boolean {
  const heading = page.querySelector<HTMLElement>(HEADING);
  return Boolean(heading && focusOn(heading));
}

/** Whether what was used last is gone. Before the first tap or key nothing was, and the focus stays at the beginning. */
const isFocusLost = (): boolean =>
  document.activeElement === document.body && navigator.userActivation?.hasBeenActive !== false;

/** Gives the focus to a new heading if what had it is gone. Returns a function that cancels it. */
export function focusIfLost(heading: HTMLElement): () => void {
  const timer = setTimeout(() => isFocusLost() && focusOn(heading), LOOK_MS);
  return () => clearTimeout(timer);
}

/** For when what had the focus is gone, such as the button that opened a sheet. */
export const focusHeading = () => void takeHeading(document.body);

/**
 * Gives the focus to what was used last on this page, such as the button that opened the page before, or else to the
 * heading. Returns a function that cancels it.
 */
export function focusPage(page: HTMLElement, used: HTMLElement | null): () => void {
  let looks = 0;
  const timer = setInterval(() => {
    looks += 1;
    const isDone =
      page.contains(document.activeElement) ||
      (document.activeElement === document.body && (take(used) || takeHeading(page)));
    if (isDone || looks === LOOKS) clearInterval(timer);
  }, LOOK_MS);
  return () => clearInterval(timer);
}
