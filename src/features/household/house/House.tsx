import { Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { sum } from '#/core/stats';
import { useSvgId } from '#/ui/useSvgId';
import { FURNITURE, type RoomKind, useHouseColours } from './furniture';

/** The colours of a lit room, in both modes. */
export const LAMP = ['#FFE9B4', '#FFCB7C'] as const;

export function Lamp({ id, from = 130, to = 350 }: { id: string; from?: number; to?: number }) {
  return (
    <LinearGradient id={id} x1={0} y1={from} x2={0} y2={to} gradientUnits="userSpaceOnUse">
      <Stop offset={0} stopColor={LAMP[0]} />
      <Stop offset={1} stopColor={LAMP[1]} />
    </LinearGradient>
  );
}

/** A unique id for gradients. In the browser all drawings share their ids, also those of hidden screens. */
export const useLampId = (): string => `lamp${useSvgId()}`;

export type Room = { zone: RoomKind; x: number; y: number; width: number; height: number };

/** The rooms of a floor from left to right, with their relative widths. */
export type Floor = readonly (readonly [zone: RoomKind, share: number])[];

const [LEFT, RIGHT, TOP, FOOT, GAP] = [92, 352, 207, 372, 6];

/** The positions of all rooms. */
export function roomsOf(floors: readonly Floor[]): Room[] {
  const height = (FOOT - TOP - GAP * (floors.length - 1)) / floors.length;
  return floors.flatMap((floor, at) => {
    const shares = sum(floor.map(([, share]) => share));
    const room = RIGHT - LEFT - GAP * (floor.length - 1);
    let x = LEFT;
    return floor.map(([zone, share]) => {
      const width = (room * share) / shares;
      const place = { zone, x, y: TOP + at * (height + GAP), width, height };
      x += width + GAP;
      return place;
    });
  });
}

/** The rooms shown until the user has described their home. */
export const USUAL_ROOMS = roomsOf([
  [
    ['bedroom', 142],
    ['bathroom', 112],
  ],
  [
    ['kitchen', 104],
    ['living', 94],
    ['laundry', 50],
  ],
]);

/** Furniture on the floor of its room, scaled to fit. */
function Placed({ zone, x, y, width, height, isLit }: Room & { isLit: boolean }) {
  const colours = useHouseColours();
  const { floor, middle, width: whole, height: tall, core, draw } = FURNITURE[zone];
  const isWhole = !core || width - 4 >= whole * 0.8;
  const part = isWhole ? { middle, width: whole } : core;
  const scale = Math.min(1.1, (width - 4) / part.width, (height - 2) / tall);
  const place = `translate(${x + width / 2} ${y + height}) scale(${scale}) translate(${-part.middle} ${-floor})`;
  return <G transform={place}>{draw(isLit ? colours.lit : colours.dark, isWhole)}</G>;
}

const ATTIC = 'M134 193L217 141Q222 138 227 141L310 193Q315 198 308 198H136Q129 198 134 193Z';

const BOXES = [
  [178, 24, 17, 0],
  [206, 28, 22, 0],
  [188, 18, 13, 17],
  [238, 16, 12, 0],
] as const;

export function Tree({ isLit = true }: { isLit?: boolean }) {
  const { wall, night } = useHouseColours();
  const color = isLit ? wall : night;
  return (
    <G>
      <Path
        d="M386 420v-112M386 334l12-14M386 346l-9-10"
        stroke={color}
        strokeWidth={5}
        strokeLinecap="round"
      />
      <Path
        d="M366 284a22 22 0 1 1 44 0a22 22 0 1 1 -44 0zM385 306a17 17 0 1 1 34 0a17 17 0 1 1 -34 0zM362 308a14 14 0 1 1 28 0a14 14 0 1 1 -28 0z"
        fill={color}
      />
    </G>
  );
}

export function Kennel({ isLit = true }: { isLit?: boolean }) {
  const { wall, night, lit } = useHouseColours();
  const lamp = useLampId();
  return (
    <G transform="translate(-2 2)">
      <Defs>
        <Lamp id={lamp} />
      </Defs>
      <Path d="M9 344L41 314L73 344Z" fill={wall} stroke={wall} strokeWidth={6} strokeLinejoin="round" />
      <Rect x={14} y={342} width={54} height={90} fill={wall} />
      <Path d="M25 388v-26a16 16 0 0 1 32 0v26z" fill={isLit ? `url(#${lamp})` : night} />
      <G transform="translate(-2 0)">{FURNITURE.pets.draw(lit, true)}</G>
    </G>
  );
}

/**
 * A house without its front wall. A room is lit if its chores are done. With `attic` set to "boxes", somebody is still
 * moving in. Without a roof it is a flat.
 */
export function House({
  rooms = USUAL_ROOMS,
  isLit,
  attic = 'kids',
  hasRoof = true,
  hasKennel = false,
  hasTree = true,
}: {
  rooms?: readonly Room[];
  isLit: (zone: RoomKind) => boolean;
  attic?: 'kids' | 'boxes' | 'empty';
  hasRoof?: boolean;
  hasKennel?: boolean;
  hasTree?: boolean;
}) {
  const { wall, night } = useHouseColours();
  const lamp = useLampId();
  const light = (zone: RoomKind) => (isLit(zone) ? `url(#${lamp})` : night);
  const outside = (zone: RoomKind) => (isLit(zone) ? wall : night);
  return (
    <G>
      <Defs>
        <Lamp id={lamp} />
      </Defs>
      {hasTree && <Tree isLit={isLit('outdoor')} />}
      {hasRoof && (
        <>
          <Rect x={300} y={126} width={22} height={50} rx={3} fill={outside('home')} />
          <Path
            d="M70.800 194.300L222 112.600L373.200 194.300Z"
            fill={wall}
            stroke={wall}
            strokeWidth={9.5}
            strokeLinejoin="round"
          />
        </>
      )}
      <Rect x={82} y={hasRoof ? 188 : 197} width={280} height={250} rx={hasRoof ? 0 : 6} fill={wall} />
      {hasRoof && (
        <>
          <Path d={ATTIC} fill={attic === 'kids' ? light('kids') : night} />
          {attic === 'kids' ? (
            <Placed zone="kids" x={140} y={140} width={158} height={58} isLit={isLit('kids')} />
          ) : attic === 'empty' ? null : (
            BOXES.map(([x, width, height, up]) => (
              <G key={x}>
                <Rect x={x} y={198 - up - height} width={width} height={height} rx={1.5} fill="#C98A55" />
                <Rect
                  x={x + width / 2 - 2}
                  y={198 - up - height}
                  width={4}
                  height={height * 0.45}
                  fill="#E9BE8C"
                />
              </G>
            ))
          )}
        </>
      )}
      {rooms.map((room, at) => (
        <G key={at}>
          <Rect {...rectOf(room)} fill={light(room.zone)} />
          <Placed {...room} isLit={isLit(room.zone)} />
        </G>
      ))}
      {hasKennel && <Kennel isLit={isLit('pets')} />}
    </G>
  );
}

const rectOf = ({ x, y, width, height }: Room) => ({ x, y, width, height, rx: 7 });
