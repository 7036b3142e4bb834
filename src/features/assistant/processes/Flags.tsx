import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { moduleOf } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { useAccentColours } from '#/ui/accent';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { useColors, useTheme } from '#/ui/theme';

type Place = { x: number; y: number; size: number; turn: number };

const SHAPE = 'M2 1.5H38V47Q38 50 35.5 48.5L20 40L4.5 48.5Q2 50 2 47Z';

/** The flag of a section. It is dashed until the section was changed. */
function Flag({
  icon,
  section,
  isOpen,
  place: { x, y, size, turn },
}: {
  icon: string;
  section: SectionId;
  isOpen: boolean;
  place: Place;
}) {
  const { mode } = useTheme();
  const onHill = useOnHill();
  const { borderStrong } = useColors();
  const { hillFoot } = useAccentColours();
  const { fill } = useAccentColours(SECTION_ACCENTS[section][mode]);
  const [paper, line] = onHill ? ['#FFFFFF', '#FFFFFF'] : [fill, borderStrong];
  const sign = onHill ? (mode === 'dark' ? hillFoot : fill) : '#FFFFFF';
  const box = { left: x - size / 2, top: y - 1, width: size, height: size * 1.28 };
  return (
    <View style={[styles.flag, box, { transform: [{ rotate: `${turn}deg` }] }]}>
      <Svg width={size} height={size * 1.28} viewBox="0 0 40 51" style={styles.paper}>
        <Path
          d={SHAPE}
          fill={isOpen ? 'none' : paper}
          stroke={isOpen ? line : 'none'}
          strokeWidth={2}
          strokeDasharray={isOpen ? '4 3.5' : undefined}
          strokeLinejoin="round"
        />
      </Svg>
      <View style={[styles.sign, { height: size }]}>
        <Icon name={icon} size={size * 0.5} color={isOpen ? line : sign} />
      </View>
    </View>
  );
}

/** A string with a flag for each section that a plan changes. */
export const Flags = memo(function Flags({
  routes,
  done = routes.length,
  width = routes.length * 32,
  size = 25,
  sag = 6,
}: {
  routes: readonly RouteName[];
  /** How many sections were already changed. */
  done?: number;
  width?: number;
  size?: number;
  sag?: number;
}) {
  const onHill = useOnHill();
  const { borderStrong } = useColors();
  const inset = onHill ? 0.035 : 0;
  return (
    <View style={{ width, height: sag + size * 1.32 }} aria-hidden>
      <Svg width={width} height={sag + 4} style={styles.paper}>
        <Path
          d={`M0 1Q${width / 2} ${2 * sag + 1} ${width} 1`}
          fill="none"
          stroke={onHill ? '#FFFFFFB0' : borderStrong}
          strokeWidth={onHill ? 2 : 1.5}
        />
      </Svg>
      {routes.map((route, at) => {
        const { icon, section } = moduleOf(route)!;
        const along = inset + ((1 - 2 * inset) * (at + 0.5)) / routes.length;
        const place = {
          x: along * width,
          y: 4 * sag * along * (1 - along),
          size,
          // Turns the flag so that it is at a right angle to the string.
          turn: (Math.atan((4 * sag * (1 - 2 * along)) / width) * 180) / Math.PI,
        };
        return <Flag key={route} icon={icon} section={section} isOpen={at >= done} place={place} />;
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  flag: { position: 'absolute', transformOrigin: 'top' },
  paper: { position: 'absolute', left: 0, top: 0 },
  sign: { alignItems: 'center', justifyContent: 'center' },
});
