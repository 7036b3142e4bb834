import { bodyOutline } from '#/data/body/figure';

/**
 * A photo of a dressed person in front of a plain wall. A smaller `share` gives a slimmer body, as seen from the side.
 */
export function photoOf(share: number): string {
  const { viewBox, edge, parts } = bodyOutline('male', 'front');
  const dressed = (slugs: RegExp, color: string) =>
    parts
      .filter(({ slug }) => slugs.test(slug))
      .flatMap(({ paths }) => paths)
      .map((path) => `<path d="${path}" fill="${color}" stroke="${color}" stroke-width="6"/>`)
      .join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="1080"><rect width="720" height="1080" fill="#cfd6da"/>
    <svg x="${360 - 240 * share}" y="60" width="${480 * share}" height="960" viewBox="${viewBox}" preserveAspectRatio="none">
      <path d="${edge}" fill="#c98f72"/>
      ${dressed(/chest|abs|obliques|trapezius|deltoids|biceps/, '#31586e')}
      ${dressed(/quad|adduct|hams|calves|tibialis|knees/, '#27303c')}
      ${dressed(/hair/, '#3a2a22')}${dressed(/feet|ankles/, '#4a4a4a')}
    </svg></svg>`;
}
