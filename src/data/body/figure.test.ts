/*
 * Checks the drawn figures against the muscle groups: the slugs must agree, and touches worked out
 * from the outlines' own corners and spots must lead back to the right part. It also pins the
 * frame of both figures and the choice of figure from a profile value.
 */
import { expect, test } from 'vitest';
import { bodyOutline, fitOf, type Gender, partAt, partsOf, type Side } from './figure';
import { GROUP_TO_SLUGS, NON_MUSCLE_PARTS, SLUG_TO_GROUP, sexToGender } from './muscles';

const FIGURES: [Gender, Side][] = [
  ['male', 'front'],
  ['male', 'back'],
  ['female', 'front'],
  ['female', 'back'],
];

test('every group is drawn, and every part belongs to a group or to none', () => {
  const drawn = new Set([...partsOf('front'), ...partsOf('back')]);
  expect([...drawn].sort()).toEqual([...Object.keys(SLUG_TO_GROUP), ...NON_MUSCLE_PARTS].sort());
  const grouped = Object.values(GROUP_TO_SLUGS).flat();
  // `SLUG_TO_GROUP` keeps just the last group of a repeated slug, so a double shows up here alone.
  expect(new Set(grouped).size, 'a part in two groups').toBe(grouped.length);
});

test.each(FIGURES)('a touch in the middle of a muscle finds it: %s, %s', (gender, side) => {
  const figure = bodyOutline(gender, side);
  for (const { slug, areas } of figure.parts) {
    if (NON_MUSCLE_PARTS.includes(slug)) continue;
    const area = areas.at(-1)!;
    const [x, y] = [0, 1].map((at) => area.reduce((sum, point) => sum + point[at]!, 0) / area.length);
    expect(partAt(figure, x!, y!, 12), slug).toBe(slug);
  }
});

test('a finger may miss a thin muscle a little, but not the body', () => {
  const figure = bodyOutline('male', 'front');
  const biceps = figure.parts.find(({ slug }) => slug === 'biceps')!.spots[0]!;
  // `cx + w / 2` is the muscle's edge, so this lies half a width and 20 units beyond it.
  const beside = biceps.cx + biceps.w + 20;
  expect(partAt(figure, beside, biceps.cy)).toBeNull();
  expect(partAt(figure, beside, biceps.cy, 60)).toBe('triceps');
  expect(partAt(figure, 5, 5, 60)).toBeNull();
});

test('the pictures of him and her fill the same box', () => {
  expect(fitOf('male', 1)).toMatchObject({ left: 0, top: 0 });
  // Height limits the scale: 400 / 1538, so top is -40 + 769 - 769, give or take rounding.
  expect(fitOf('female', 1).top).toBeCloseTo(-40);
});

test.each([
  ['F', 'female'],
  ['FEMALE', 'female'],
  ['m', 'male'],
  [undefined, 'male'],
  [{}, 'male'],
])('%s is shown as %s', (sex, gender) => expect(sexToGender(sex)).toBe(gender));
