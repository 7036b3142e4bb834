/*
 * Samples `skyPicture` through the day and checks that the subtitle stays readable and that the
 * sun keeps inside the sky and clear of the header's text.
 */
import { expect, test } from 'vitest';
import { contrast, mix } from './colour';
import { quarterOf, quietInSky, skyPicture } from './ground';
import { getTheme } from './tokens';

const HOURS = Array.from({ length: 96 }, (_, quarter) => quarter / 4);

/** The colour of the sky at a point behind the title, including the light of the sun. */
function behind(x: number, y: number, sky: ReturnType<typeof skyPicture>) {
  const near = Math.max(0, 1 - Math.hypot(x - sky.sunAt.x, y - sky.sunAt.y) / 150);
  // The sky reaches its horizon colour at y 128, so the subtitle's 88 is about 69% of the way. The
  // glow fades to nothing 150 from the sun's centre.
  return mix(mix(sky.overhead, sky.horizon, Math.min(1, y / 128)), sky.glow, near * sky.glowOpacity);
}

test.each(['light', 'dark'] as const)('in %s mode the subtitle is readable at every hour', (mode) => {
  const { colors, isDark } = getTheme(mode);
  const faint = HOURS.filter((hour) => {
    const sky = skyPicture(hour, isDark, 412);
    return [28, 140, 250].some((x) => contrast(quietInSky(colors), behind(x, 88, sky)) < 4.5);
  });
  expect(faint).toEqual([]);
});

test('the sun stays within the sky all day', () => {
  // 23:59 rounds down to 23.75. At 24 no later moment exists, so `skyAt` uses the last one.
  for (const hour of [...HOURS, quarterOf(new Date(2026, 4, 12, 23, 59)), 24]) {
    const { x, y, r } = skyPicture(hour, false, 412).sunAt;
    expect(x + r).toBeLessThan(412);
    expect(y - r).toBeGreaterThan(0);
  }
});

test.each([
  ['a short title', { title: 130, subtitle: 190, free: 400 }],
  ['a long one', { title: 300, subtitle: 190, free: 350 }],
  ['one that leaves no room', { title: 390, subtitle: 390, free: 350 }],
])('the sun never stands behind %s', (_, header) => {
  // 50 and 80 repeat the text heights in `besideText` and must change with them.
  const hidden = HOURS.filter((hour) => {
    const { x, y, r } = skyPicture(hour, false, 412, false, header).sunAt;
    return (
      x + r > header.free || (y + r > 50 && x - r < header.title) || (y + r > 80 && x - r < header.subtitle)
    );
  });
  expect(hidden).toEqual([]);
});
