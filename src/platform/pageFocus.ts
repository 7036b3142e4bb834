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

function take(element: HTMLElement | null, mayScroll = false): boolean {
  element?.focus({ preventScroll: !mayScroll });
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

const nameOf = (control: HTMLElement) => control.getAttribute('aria-label') ?? control.textContent;

/** A control, or the one of the same name if it was drawn anew meanwhile. */
const asNow = (control: HTMLElement, all: readonly HTMLElement[]): HTMLElement | null =>
  control.isConnected ? control : (all.find((other) => nameOf(other) === nameOf(control)) ?? null);

/**
 * Gives the focus back to what had it before a sheet or a message, or to the page's heading if that is gone, unless
 * something else has it by now.
 */
export function focusAgain(used: HTMLElement): void {
  if (document.activeElement !== document.body) return;
  const alike = document.querySelectorAll<HTMLElement>(`[role="${used.getAttribute('role')}"][tabindex="0"]`);
  // On the way to a message the tab key may have scrolled the page.
  if (!take(asNow(used, [...alike]), isByKeyboard())) takeHeading(document.body);
}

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

/** What holds the keyboard's way through a page: the open screen, or a sheet. */
const ROOM = 'main, [role="main"], [aria-modal="true"]';
/** So long it looks whether a control disappears after it was pressed: ticked rows stay in their place for a moment. */
const STAY_LOOKS = 30;
/** A new question or page gives the focus to its heading first. */
const HEADING_FIRST_MS = 300;

/** The first words of a row. What follows them may change as it expands. */
function titleOf(row: HTMLElement): string | null {
  const label = row.getAttribute('aria-label');
  if (label) return label;
  const texts = document.createTreeWalker(row, NodeFilter.SHOW_TEXT);
  while (texts.nextNode())
    if (/\p{L}/u.test(texts.currentNode.nodeValue ?? '')) return texts.currentNode.nodeValue;
  return null;
}

let watching: ReturnType<typeof setInterval> | undefined;

let busy: MutationObserver | undefined;

/** While a button is busy, browsers take the focus from it. It gets it back, for example if it couldn't save. */
function keepWhileBusy(button: HTMLElement): void {
  busy?.disconnect();
  busy = new MutationObserver(() => {
    if (!button.matches(':disabled') && document.activeElement === document.body) take(button);
  });
  busy.observe(button, { attributeFilter: ['disabled'] });
}

/**
 * Called before a control is pressed. If it then disappears, as a ticked row leaves its list, the next one like it gets
 * the focus, or else the one before. Without this, keyboard and screen reader would begin at the top of the page again.
 * A row that expands is often drawn anew, and keeps the focus: what it shows now comes next.
 */
export function keepPlace(): void {
  clearInterval(watching);
  const pressed = document.activeElement as HTMLElement;
  const role = pressed.getAttribute('role');
  const room = pressed.closest(ROOM);
  if (!role || !room) return;
  keepWhileBusy(pressed);
  const alike = () => [...room.querySelectorAll<HTMLElement>(`[role="${role}"][tabindex="0"]`)];
  const all = alike();
  const at = all.indexOf(pressed);
  const title = pressed.hasAttribute('aria-expanded') && titleOf(pressed);
  let looks = 0;
  watching = setInterval(() => {
    looks += 1;
    if (pressed.isConnected && looks < STAY_LOOKS) return;
    clearInterval(watching);
    if (pressed.isConnected) return;
    setTimeout(() => {
      if (!room.isConnected || document.activeElement !== document.body) return;
      const now = alike();
      if (title && take(now.find((other) => titleOf(other) === title) ?? null)) return;
      // "End" took the place of "Start", or the row says something else since.
      const here = now[at];
      if (here && !all.some((one) => nameOf(one) === nameOf(here)) && take(here)) return;
      [...all.slice(at + 1), ...all.slice(0, at).reverse()].some((one) => take(asNow(one, now)));
    }, HEADING_FIRST_MS);
  }, LOOK_MS);
}

/** Gives the focus to the next option or tab of a group, as the arrow keys do among a browser's own. */
export function focusBeside(option: HTMLElement, step: 1 | -1): void {
  const group = option.closest('[role="radiogroup"], [role="tablist"]');
  const all = [...(group?.querySelectorAll<HTMLElement>(`[role="${option.getAttribute('role')}"]`) ?? [])];
  take(all.at((all.indexOf(option) + step) % all.length) ?? null);
}

/** Whether the tab key was used since the last touch or click. */
let isTabbing = false;
if (typeof document !== 'undefined') {
  document.addEventListener('keydown', ({ key }) => (isTabbing ||= key === 'Tab'), true);
  document.addEventListener('pointerdown', () => (isTabbing = false), true);
}

/**
 * Whether somebody goes through the page by keyboard. A field by itself doesn't tell: it looks the same after a tap, and
 * everybody types in it.
 */
export function isByKeyboard(): boolean {
  const used = document.activeElement as HTMLElement | null;
  return isTabbing || Boolean(used?.matches(':focus-visible') && !isField(used));
}
