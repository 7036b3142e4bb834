import { expect, test } from 'vitest';
import { estimateBodyFromMasks, estimateBodyFromTape, navyBodyFat } from './fat';
import { evaluateFraming, framingTracker, hintStabilizer, rescueWatch } from './framing';
import { maskFromDeepLab, type PersonMask } from './picture';
import { evaluatePreflight, mergePreflight } from './preflight';

const SIDE = 257;

/** Somebody made of boxes: a head, a neck, a trunk and hips, each so many points wide. */
function person({ top = 30, height = 200, cx = 128, share = 1 } = {}): PersonMask {
  const mask = new Uint8Array(SIDE * SIDE);
  for (let y = top; y < top + height; y++) {
    const at = (y - top) / height;
    const wide = (at < 0.09 ? 20 : at < 0.18 ? 14 : at < 0.46 ? 34 : 40) * share;
    for (let x = Math.round(cx - wide / 2); x < cx + wide / 2; x++) mask[y * SIDE + x] = 1;
  }
  return { mask, w: SIDE, h: SIDE };
}
const nobody: PersonMask = { mask: new Uint8Array(SIDE * SIDE), w: SIDE, h: SIDE };

test.each([
  ['a man', { sex: 'm', heightCm: 180, neckCm: 38, waistCm: 85, hipCm: null }, 16.1, 'fitness'],
  ['a woman', { sex: 'f', heightCm: 165, neckCm: 33, waistCm: 75, hipCm: 98 }, 28.4, 'average'],
  [
    'a woman without hips',
    { sex: 'f', heightCm: 165, neckCm: 33, waistCm: 75, hipCm: null },
    'formula',
    null,
  ],
  ['a waist like a neck', { sex: 'm', heightCm: 180, neckCm: 40, waistCm: 50, hipCm: null }, 'formula', null],
  ['a neck of 90 cm', { sex: 'm', heightCm: 180, neckCm: 90, waistCm: 95, hipCm: null }, 'range-neck', null],
])('the tape of %s', (_, girths, expected, category) => {
  const result = estimateBodyFromTape(girths);
  expect(result.ok ? [result.scan.bodyFatPct, result.scan.category] : [result.reason, null]).toEqual([
    expected,
    category,
  ]);
});

test('two photos measure a person, and say which of them is to be taken again', () => {
  const who = { heightCm: 180, sex: 'm' };
  const result = estimateBodyFromMasks({ ...who, front: person(), side: person({ share: 0.72 }) });
  expect(result).toMatchObject({ ok: true, scan: { method: 'photo', confidence: 1, confidenceNotes: [] } });
  if (result.ok) {
    const { bodyFatPct, neckCm, waistCm, hipCm } = result.scan;
    expect(bodyFatPct).toBe(navyBodyFat({ ...who, neckCm, waistCm, hipCm: hipCm! }));
  }
  const reasons = [
    { front: nobody, side: person() },
    { front: person(), side: person({ top: 0 }) },
    { front: person(), side: person({ top: 80, height: 100 }) },
  ].map((views) => estimateBodyFromMasks({ ...who, ...views }));
  expect(reasons).toEqual(
    ['front-no-person', 'side-cropped', 'side-too-far'].map((reason) => ({ ok: false, reason })),
  );
});

test('who stands right is ready after three still pictures, and begins anew when they sway', () => {
  expect(
    [nobody, person({ top: 0 }), person({ cx: 70 }), person({ top: 10, height: 240 })].map(
      (picture) => evaluateFraming(picture).issue,
    ),
  ).toEqual(['no-person', 'cropped', 'off-center', 'too-close']);
  const tracker = framingTracker();
  const pictures = [person(), person(), person({ cx: 140 }), person({ cx: 140 }), person({ cx: 140 })];
  expect(pictures.map((picture) => tracker.push(picture).ready)).toEqual([false, false, false, false, true]);
});

test('the word on the screen is calm, and whoever is stuck is offered another way', () => {
  const hint = hintStabilizer();
  const issues = ['off-center', 'ready', 'ready', 'off-center', 'off-center', 'ready', 'cropped'] as const;
  expect(issues.map((issue) => hint.push(issue))).toEqual([
    'off-center',
    'off-center',
    'ready',
    'ready',
    'off-center',
    'off-center',
    'cropped',
  ]);
  const watch = rescueWatch();
  const frames = (count: number) => Array.from({ length: count }, () => watch.push('off-center', false));
  expect(frames(14).indexOf('off-center')).toBe(13);
  watch.snooze();
  expect(frames(28).indexOf('off-center')).toBe(27);
});

test('a place is warned of only when both looks say so', () => {
  const luma = { mean: 120, shadow: 0, blown: 0, std: 20 };
  const dark = evaluatePreflight({ ...nobody, luma: { ...luma, mean: 30 } });
  const full = evaluatePreflight({ ...person(), luma: { ...luma, std: 70 } });
  expect([dark, full]).toEqual([
    { light: 'dark', backdrop: 'pass', spot: 'pass' },
    { light: 'pass', backdrop: 'clutter', spot: 'occupied' },
  ]);
  expect(mergePreflight(dark, full)).toEqual({ light: 'pass', backdrop: 'pass', spot: 'pass' });
  expect(mergePreflight(dark, evaluatePreflight(null)).light).toBe('pass');
  expect(mergePreflight(dark, dark).light).toBe('dark');
});

test('of many classes the highest score wins, and the first of equals', () => {
  const counts = { total: 0, person: 0, background: 0, object: 0 };
  expect([...maskFromDeepLab([1, 1, 0, 0, 2, 1, 0, 0, 3], 3, 1, 3, 1, counts)]).toEqual([0, 1, 0]);
  expect(counts).toEqual({ total: 3, person: 1, background: 1, object: 1 });
});
