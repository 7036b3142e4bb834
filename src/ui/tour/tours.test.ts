// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { SECTION_DEMOS } from '#/data/tours';
import { DEMO_SCENES } from './DemoIllo';
import { visibleSteps } from './SectionDemo';

test('every scene used by a tour exists', () => {
  const named = Object.values(SECTION_DEMOS).flatMap(({ steps }) => steps.flatMap(({ illo }) => illo ?? []));
  expect(named.filter((name) => !Object.hasOwn(DEMO_SCENES, name))).toEqual([]);
});

test('a tour skips features that the user doesn’t have', () => {
  const said = { es: { t: '', d: '' }, en: { t: '', d: '' } };
  const offer = { route: 'Therapy', es: '', en: '' } as const;
  const [water, therapy, offered] = [
    { ...said, route: 'Water' },
    { ...said, route: 'Therapy' },
    { ...said, route: 'Water', action: offer },
  ] as const;
  expect(visibleSteps([said, water, therapy, offered])).toEqual([said, water]);
  expect(visibleSteps(null)).toEqual([]);
});
