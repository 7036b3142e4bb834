import { View } from 'react-native';
import { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';
import { ZONES, type Zone } from '#/data/household/zones';
import { t } from '#/i18n/t';
import { zoneName } from '#/rules/household/choreWords';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useColors } from '#/ui/theme';
import { Scene } from '../Scene';
import { House, USUAL_ROOMS, useLampId } from './House';

/** The part of the drawing that opens each area's chores: horizontal centre, top, width and height. */
const PLACES: Readonly<Record<Zone, readonly [number, number, number, number]>> = {
  ...(Object.fromEntries(
    USUAL_ROOMS.map(({ zone, x, y, width, height }) => [zone, [x + width / 2, y, width, height]]),
  ) as Record<Zone, [number, number, number, number]>),
  kids: [222, 142, 130, 58],
  pets: [39, 318, 72, 72],
  outdoor: [388, 262, 46, 120],
  home: [318, 110, 44, 60],
};

/** The user's house. An area is lit if its chores for today are done. */
export function HouseOfToday({
  dark,
  hasPets,
  onOpen,
}: {
  dark: readonly Zone[];
  hasPets: boolean;
  onOpen: (zone: Zone) => void;
}) {
  const { isDark } = useColors();
  const halo = useLampId();
  const glow = isDark ? '#F0803C' : '#FFC46E';
  const isLit = (zone: string) => !dark.includes(zone as Zone);
  return (
    <Scene
      to={358}
      state={`${dark.join()} ${hasPets}`}
      over={(place, scale) =>
        ZONES.filter((zone) => zone !== 'pets' || hasPets).map((zone) => {
          const [middle, top, width, height] = PLACES[zone];
          return (
            <View key={zone} style={place(middle, top, width)}>
              <ScalePressable
                accessibilityLabel={t(isLit(zone) ? 'household.roomLit' : 'household.roomDark', {
                  zone: zoneName(zone),
                })}
                onPress={() => onOpen(zone)}
                style={{ height: height * scale }}
              />
            </View>
          );
        })
      }
    >
      <Defs>
        <RadialGradient id={halo} cx={222} cy={250} r={210} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={glow} stopOpacity={isDark ? 0.3 : 0.6} />
          <Stop offset={1} stopColor={glow} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect x={0} y={100} width={440} height={360} fill={`url(#${halo})`} />
      <House isLit={isLit} hasKennel={hasPets} />
    </Scene>
  );
}
