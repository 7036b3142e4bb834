import { memo } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';
import { clamp, round } from '#/core/read';
import { MOOD_COLOURS } from '#/theme/tokens';

const BROWS = 'M13 16L20 13M35 16L28 13';
const LAUGHING_EYES = 'M14 19Q17 15 20 19M28 19Q31 15 34 19';
/** The shapes of the mouth, from sad to happy. */
const MOUTHS = [
  'M16 33Q24 25 32 33',
  'M16 32Q24 28 32 32',
  'M16 30H32',
  'M16 29Q24 34 32 29',
  'M15 28Q24 38 33 28',
];

/** The face of a mood from 1, the worst, to 5. Always name the mood beside it. */
export const MoodFace = memo(function MoodFace({ score = 3, size = 44 }: { score?: number; size?: number }) {
  const step = clamp(round(score), 1, 5);
  const { c, s } = MOOD_COLOURS[step - 1]!;
  const line = { stroke: c, strokeLinecap: 'round', fill: 'none' } as const;
  return (
    <Svg width={size} height={size} viewBox="0 0 48 48" aria-hidden>
      <Circle cx={24} cy={24} r={20} fill={s} stroke={c} strokeWidth={2.4} />
      {step < 3 && <Path d={BROWS} {...line} strokeWidth={2.2} />}
      {step === 5 ? (
        <Path d={LAUGHING_EYES} {...line} strokeWidth={2.4} />
      ) : (
        [17, 31].map((x) => <Circle key={x} cx={x} cy={19} r={2.1} fill={c} />)
      )}
      <Path d={MOUTHS[step - 1]} {...line} strokeWidth={2.6} />
    </Svg>
  );
});
