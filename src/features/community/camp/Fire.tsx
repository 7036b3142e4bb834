import Svg, { Defs, Ellipse, G, Path, RadialGradient, Stop } from 'react-native-svg';
import { Person } from '../Person';

/** A person at the fire: the user, somebody who was active today, or somebody who wasn't. */
export type Guest = 'me' | 'here' | 'away';

const AWAY = ['#5F8C92', '#6C98A0'];
const BODIES = { me: '#FFB43E', here: '#F2764C' };

/** The maximum number of people around a fire. */
export const SEATS = 8;

const [WIDE, HIGH] = [240, 156];

/** The positions of the people: the first ones sit behind the fire, the others in front, on both sides. */
function seatsOf(guests: readonly Guest[]) {
  const left = Math.ceil(guests.length / 2);
  return guests
    .map((guest, at) => {
      const isLeft = at < left;
      const [place, of] = isLeft ? [at, left] : [at - left, guests.length - left];
      const ahead = of - 1 - place;
      const side = isLeft ? -1 : 1;
      return of === 1 && guests.length < 3
        ? { guest, at, x: side * 46, y: -2 }
        : { guest, at, x: side * (27 + 20 * ahead), y: -15 + 12 * ahead };
    })
    .sort((a, b) => a.y - b.y);
}

/** A group's fire with its people. `height` is from 1 to 1.25; without it the fire is out. */
export function Fire({
  name,
  guests,
  height,
  scale,
}: {
  /** Must be unique on the screen, because it is used for the ids of gradients. */
  name: string;
  guests: readonly Guest[];
  height: number | null;
  scale: number;
}) {
  const glow = `glow${name.replace(/\W/g, '')}`;
  const spread = Math.sqrt(height ?? 1);
  return (
    <Svg
      width={WIDE * scale}
      height={HIGH * scale}
      viewBox={`${-WIDE / 2} -92 ${WIDE} ${HIGH}`}
      style={{ overflow: 'visible' }}
      aria-hidden
    >
      <Defs>
        <RadialGradient id={glow} cx="0.5" cy="0.5" r="0.5">
          <Stop offset="0" stopColor="#FFB04D" stopOpacity={0.85} />
          <Stop offset="0.5" stopColor="#F58A3A" stopOpacity={0.27} />
          <Stop offset="1" stopColor="#F07A30" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      {height !== null && <Ellipse cx={0} cy={4} rx={118 * spread} ry={62 * spread} fill={`url(#${glow})`} />}
      {seatsOf(guests).map(({ guest, at, x, y }) => (
        <Person
          key={at}
          x={x}
          y={y + 12}
          scale={0.5}
          body={guest === 'away' ? AWAY[at % 2]! : BODIES[guest]}
          skin={guest === 'away' ? '#93B4B8' : '#FFDDB8'}
        />
      ))}
      <Path
        d="M-17 12L15 3M-15 3L17 12"
        stroke={height === null ? '#3B5A58' : '#6B3218'}
        strokeWidth={6.5}
        strokeLinecap="round"
      />
      {height === null ? (
        <Path
          d="M-5 -4c-3 -6 4 -8 1 -15M5 -6c-3 -5 3 -7 1 -12"
          stroke="#BFD3D0"
          strokeOpacity={0.6}
          strokeWidth={2}
          fill="none"
          strokeLinecap="round"
        />
      ) : (
        <G transform={`translate(0 8) scale(${0.8 + 0.2 * height} ${height})`}>
          <Path
            d="M0 0C-15 0 -17 -13 -11 -22C-9 -17 -7 -17 -6 -20C-7 -32 -1 -38 3 -45C3 -36 15 -28 15 -13C15 -5 9 0 0 0Z"
            fill="#FF7A33"
          />
          <Path
            d="M0 0C-9 0 -10 -9 -6 -15C-4 -12 -2 -13 -2 -17C-2 -23 1 -26 2 -30C4 -23 9 -18 9 -10C9 -4 5 0 0 0Z"
            fill="#FFC24A"
          />
          <Path d="M0 0C-5 0 -5 -6 -1 -12C3 -8 5 -7 5 -4C5 -1 3 0 0 0Z" fill="#FFF3C4" />
        </G>
      )}
    </Svg>
  );
}

/** The place for a new group. */
export function NewFire({ scale }: { scale: number }) {
  return (
    <Svg width={120 * scale} height={60 * scale} viewBox="-60 -25 120 60" aria-hidden>
      <Ellipse
        cx={0}
        cy={5}
        rx={52}
        ry={24}
        fill="rgba(255,255,255,0.08)"
        stroke="#FFFFFF"
        strokeOpacity={0.75}
        strokeWidth={1.8}
        strokeDasharray="4 6"
        strokeLinecap="round"
      />
      <Path d="M0 -7V17M-12 5H12" stroke="#FFFFFF" strokeWidth={3.6} strokeLinecap="round" />
    </Svg>
  );
}
