import { G, Path, Rect } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';
import { Scene } from '../Scene';
import { Garment, pegsOf } from './Garment';

export type Washing = { id: string; zone: string; done: boolean };
type Stretch = { name: string; washing: readonly Washing[]; left: number; right: number; y: number };

const [LEFT, MIDDLE, RIGHT] = [17, 206, 395];
const [FIRST, STEP] = [146, 91];
/** The maximum number of pieces on one line. */
const MOST = 8;

/** Divides the lines: two people share one, a single person has lines of their own. */
function stretchesOf(people: readonly { name: string; washing: readonly Washing[] }[]): Stretch[] {
  const [alone, ...others] = people;
  if (!alone || others.length) {
    // With an odd number of people, the half beside the last one stays empty.
    const even = people.length % 2 ? [...people, { name: '', washing: [] }] : people;
    return even.map((person, at) => ({
      ...person,
      left: at % 2 ? MIDDLE : LEFT,
      right: at % 2 ? RIGHT : MIDDLE,
      y: FIRST + STEP * Math.floor(at / 2),
    }));
  }
  const lines = Math.max(1, Math.ceil(alone.washing.length / MOST));
  const each = Math.ceil(alone.washing.length / lines);
  return Array.from({ length: lines }, (_, at) => ({
    name: at === lines - 1 ? alone.name : '',
    washing: alone.washing.slice(at * each, (at + 1) * each),
    left: LEFT,
    right: RIGHT,
    y: FIRST + STEP * at,
  }));
}

function Line({ washing, left, right, y }: Stretch) {
  const { hill } = useAccentColours();
  const peg = mix(hill, '#F7C79A', 0.72);
  const room = right - left - 26;
  const step = Math.min(42, room / washing.length);
  const begin = (left + right - step * washing.length) / 2;
  const scale = Math.min(0.92, step / 43);
  return (
    <G>
      <Path
        d={`M${left} ${y}Q${(left + right) / 2} ${y + 14} ${right} ${y}`}
        stroke={hill}
        strokeWidth={1.7}
        fill="none"
      />
      {washing.map(({ id, zone, done }, at) => {
        const x = begin + step * (at + 0.5);
        const along = (x - left) / (right - left);
        const tilt = done ? [1.5, -2, 2, -1][at % 4] : 0;
        return (
          <G
            key={id}
            transform={`translate(${x} ${y + 28 * along * (1 - along)}) rotate(${tilt}) scale(${scale / 0.92})`}
          >
            <G transform="translate(-18.4 0) scale(0.92)">
              <Garment zone={zone} done={done} />
            </G>
            {pegsOf(zone).map((place) => (
              <Rect
                key={place}
                x={place - 1.7}
                y={-4.5}
                width={3.4}
                height={10}
                rx={1.3}
                fill={done ? peg : hill}
                stroke={hill}
                strokeWidth={0.7}
              />
            ))}
          </G>
        );
      })}
    </G>
  );
}

/** The chores as clothes on a washing line. Each person has their own part of it. */
export function WashingLine({
  people,
}: {
  people: readonly { name: string; washing: readonly Washing[] }[];
}) {
  const { hill } = useAccentColours();
  const stretches = stretchesOf(people.length ? people : [{ name: '', washing: [] }]);
  const last = stretches.at(-1)!.y;
  const isShared = stretches.some(({ right }) => right === MIDDLE);
  const poles = isShared ? [LEFT, MIDDLE, RIGHT] : [LEFT, RIGHT];
  const state = people.flatMap(({ washing }) => washing.map(({ id, done }) => `${id}${done}`)).join();
  return (
    <Scene
      to={last + 79}
      state={state}
      over={(place) =>
        stretches.map(({ name, left, right, y }) =>
          name ? (
            <Words
              key={`${name} ${y}`}
              as="h4"
              center
              lines={1}
              maxFontSizeMultiplier={1.1}
              aria-hidden
              style={place((left + right) / 2, y + 53, right - left - 8)}
            >
              {name}
            </Words>
          ) : null,
        )
      }
    >
      <Path
        d={poles.map((x) => `M${x} ${FIRST - 12}V${last + 170}`).join('')}
        stroke={hill}
        strokeWidth={6}
        strokeLinecap="round"
      />
      {stretches.map((stretch) => (
        <Line key={`${stretch.left} ${stretch.y}`} {...stretch} />
      ))}
    </Scene>
  );
}
