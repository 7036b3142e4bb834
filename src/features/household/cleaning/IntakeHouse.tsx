import { G, Path } from 'react-native-svg';
import type { CleaningIntakeAnswers } from '#/data/household/cleaning';
import { mix } from '#/theme/colour';
import { useColors } from '#/ui/theme';
import { Dog } from '../house/Dog';
import { useHouseColours } from '../house/furniture';
import { type Floor, House, Kennel, roomsOf, Tree } from '../house/House';
import { Scene } from '../Scene';

/** The vertical position of the ground. */
const GROUND = 330;

const several = (kind: 'bedroom' | 'bathroom', share: number, count: number): Floor =>
  Array.from({ length: count }, () => [kind, share] as const);

/** The rooms of each floor: bedrooms are upstairs. If there are many, they need two floors. */
function floorsOf({ bedrooms = 0, bathrooms = 1, extras = [] }: CleaningIntakeAnswers): Floor[] {
  const above: Floor = [
    ...several('bedroom', 66, bedrooms),
    ...(extras.includes('office') ? [['office', 56] as const] : []),
  ];
  const half = Math.ceil(above.length / 2);
  const upper = above.length > 4 ? [above.slice(0, half), above.slice(half)] : [above];
  const below: Floor = [
    ['kitchen', 58],
    ['living', 56],
    ...several('bathroom', 40, bathrooms),
    ...(extras.includes('garage') ? [['garage', 56] as const] : []),
  ];
  return [...upper, below].filter((floor) => floor.length);
}

const CAT =
  'M0 0C-3 -9 2 -15 8 -17L8 -24L12 -21H16L20 -24V-16C20 -12 18 -10 17 -9L19 0ZM0 0C-8 2 -12 -4 -9 -10C-8 -13 -5 -12 -6 -9C-8 -5 -5 -2 1 -3Z';

function Broom({ x, at }: { x: number; at: number }) {
  const { wall } = useHouseColours();
  const { isDark } = useColors();
  const tone = mix(at % 2 ? '#F2B660' : '#E08440', '#7A3210', isDark ? 0.1 : 0.12);
  return (
    <G transform={`translate(${x} ${GROUND + 30}) rotate(${[-9, -6, -8, -5][at % 4]})`}>
      <Path d="M0 -22V-96" stroke={tone} strokeWidth={4} strokeLinecap="round" />
      <Path d="M-5 -26H5L7 -18H-7Z" fill={mix(wall, '#1A0A08', 0.2)} />
      <Path d="M-7 -18H7L11 0Q5 -2.5 0 0Q-6 -2.5 -11 0Z" fill={mix(wall, '#FFD08A', 0.72)} />
    </G>
  );
}

/**
 * The home as described by the answers, with a broom for each person who cleans. Rooms that weren't asked about yet
 * contain moving boxes.
 */
export function IntakeHouse({
  answers,
  isKidsAsked,
}: {
  answers: CleaningIntakeAnswers;
  isKidsAsked: boolean;
}) {
  const { wall } = useHouseColours();
  const { home, pets = 'none', people = 1, kids, extras = [] } = answers;
  const isHouse = home === 'house';
  const hasDog = pets === 'dog' || pets === 'both';
  const hasCat = pets === 'cat' || pets === 'both';
  // A flat has no roof, so it can be drawn larger.
  const scale = isHouse ? 0.79 : 0.82;
  const rooms = roomsOf(floorsOf(answers));
  const living = rooms.find(({ zone }) => zone === 'living')!;
  const place = `translate(${202 - 222 * scale} ${GROUND + 14 - 378 * scale}) scale(${scale})`;
  return (
    <Scene to={GROUND} from={122} state={JSON.stringify([answers, isKidsAsked])}>
      <G transform={place}>
        <House
          rooms={rooms}
          isLit={() => true}
          attic={kids ? 'kids' : isKidsAsked ? 'empty' : 'boxes'}
          hasRoof={isHouse}
          hasTree={false}
        />
        {hasCat && (
          <Path
            d={CAT}
            fill={wall}
            transform={isHouse ? 'translate(128 158) scale(1.2)' : 'translate(110 199) scale(1.2)'}
          />
        )}
        {hasDog && !isHouse && (
          <G
            transform={`translate(${living.x + living.width - 16} ${living.y + living.height - 13}) scale(0.14)`}
          >
            <Dog />
          </G>
        )}
        {extras.includes('balcony') && (
          <Path
            d="M362 272H400M364 250H398M366 250V272M376 250V272M386 250V272M396 250V272"
            stroke={wall}
            strokeWidth={4}
            strokeLinecap="round"
          />
        )}
      </G>
      {hasDog && isHouse && (
        <G transform={`translate(0 ${GROUND - 362})`}>
          <Kennel />
        </G>
      )}
      {extras.includes('yard') && (
        <G transform={`translate(-4 ${GROUND - 362})`}>
          <Tree />
        </G>
      )}
      {Array.from({ length: people }, (_, at) => (
        <Broom key={at} at={at} x={(people > 4 ? 330 : 338) + at * (people > 4 ? 13 : 17)} />
      ))}
    </Scene>
  );
}
