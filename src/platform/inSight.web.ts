/** Tells when an element comes into the window and when it leaves it; null where the browser can't say. */
export function watchSight(element: unknown, tell: (isInSight: boolean) => void): (() => void) | null {
  if (!(element instanceof Element) || typeof IntersectionObserver === 'undefined') return null;
  const observer = new IntersectionObserver(([entry]) => tell(entry?.isIntersecting ?? true));
  observer.observe(element);
  return () => observer.disconnect();
}
