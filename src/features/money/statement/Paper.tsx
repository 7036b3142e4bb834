import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { useAccentColours } from '#/ui/accent';
import { HillContext } from '#/ui/surfaces/hillContext';
import { useColors } from '#/ui/theme';

// Continuous printer paper with green stripes, which comes out of a slot in the hill.

/** The left margin of the text. The punched holes to its left are the checkboxes. */
export const MARGIN = 60;
export const RIGHT_MARGIN = 30;
/** The distance of the slot from the bottom of the hill. */
export const ABOVE_FOOT = 84;
export const outOfHill = { marginTop: -ABOVE_FOOT };

const SLOT = { light: '#0F3A27', dark: '#0A2219' };

export function usePaper() {
  const { surface, background, isDark } = useColors();
  const { flat } = useAccentColours();
  const edge = isDark ? 'rgba(255,255,255,0.16)' : 'rgba(15,35,30,0.16)';
  return { paper: surface, bar: flat, hole: background, edge, slot: SLOT[isDark ? 'dark' : 'light'] };
}

/** The slot, with the top of the paper in its shadow. */
export function Slot() {
  const { paper, edge, slot } = usePaper();
  return (
    <View>
      <View style={[styles.gap, { backgroundColor: slot }]} />
      <LinearGradient
        colors={['rgba(0,0,0,0.3)', 'rgba(0,0,0,0)']}
        style={[styles.strip, styles.head, { borderColor: edge, backgroundColor: paper }]}
      />
    </View>
  );
}

const Perforation = ({ right = false }) => {
  const { accent } = useAccentColours();
  return (
    <Svg
      width={2}
      height="100%"
      style={[styles.line, right ? styles.lineRight : styles.lineLeft]}
      aria-hidden
    >
      <Line x1={1} x2={1} y1={0} y2="100%" stroke={accent} strokeOpacity={0.45} strokeDasharray="2 5" />
    </Svg>
  );
};

/** The torn end of the paper. */
export function End() {
  const { edge } = usePaper();
  return (
    <View>
      <Strip>
        <View style={styles.end} />
      </Strip>
      <View style={[styles.torn, { backgroundColor: edge }]} />
    </View>
  );
}

/** A strip of the paper. Its height depends on its content. */
export function Strip({ isBar = false, children }: { isBar?: boolean; children?: ReactNode }) {
  const { paper, bar, hole, edge } = usePaper();
  const punched = { backgroundColor: hole, borderColor: edge };
  return (
    <HillContext.Provider value={false}>
      <View style={[styles.strip, { borderColor: edge, backgroundColor: isBar ? bar : paper }]}>
        {children}
        <Perforation />
        <Perforation right />
        <View style={[styles.hole, punched, styles.upper]} />
        <View style={[styles.hole, punched, styles.lower]} />
      </View>
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  gap: { height: 14, borderRadius: 7, marginHorizontal: -4 },
  head: { height: 18, marginTop: -7, borderTopWidth: 0 },
  strip: { marginHorizontal: 4, borderLeftWidth: 1, borderRightWidth: 1 },
  end: { height: 29 },
  torn: { height: 1, marginHorizontal: 4 },
  line: { position: 'absolute', top: 0, pointerEvents: 'none' },
  lineLeft: { left: 47 },
  lineRight: { right: 16 },
  hole: {
    position: 'absolute',
    right: 5,
    width: 7,
    height: 7,
    marginTop: -3.5,
    borderRadius: 3.5,
    borderWidth: 0.8,
    pointerEvents: 'none',
  },
  upper: { top: '25%' },
  lower: { top: '75%' },
});
