import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { mix } from '#/theme/colour';
import { crest } from '#/theme/ground';
import { dimensions, spacing } from '#/theme/tokens';
import { AccentOverride, useAccent, useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { CREST, Edge } from './Hill';

/** The height within which the colour fades into the background. */
const RUNS_OUT = 260;

function useLandColour() {
  const { accent } = useAccentColours();
  const { background, isDark } = useColors();
  return mix(background, accent, isDark ? 0.24 : 0.19);
}

/**
 * A section's part of a page shared by all sections: a hill in a pale colour, as wide as the window, that fades into
 * the background. `behind` is drawn behind the hill, for example a sun.
 */
export function SoftLand({
  section,
  accent,
  behind,
  children,
}: {
  section?: string;
  accent?: string;
  behind?: ReactNode;
  children?: ReactNode;
}) {
  return (
    <AccentOverride section={section} accent={accent}>
      <Land behind={behind}>{children}</Land>
    </AccentOverride>
  );
}

function Land({ behind, children }: { behind?: ReactNode; children?: ReactNode }) {
  const { section } = useAccent();
  const { background } = useColors();
  const { gutter } = useFrame();
  const colour = useLandColour();
  return (
    <View style={{ marginHorizontal: -gutter }}>
      {behind}
      <View>
        <Edge path={crest(section)} color={colour} height={CREST} />
      </View>
      <View>
        <View style={styles.run}>
          <LinearGradient colors={[colour, background]} style={FILL} />
        </View>
        <View style={[styles.content, { paddingHorizontal: gutter }]}>{children}</View>
      </View>
    </View>
  );
}

export type LandRow = {
  key: string;
  /** Decides the shape of the hill and, without `accent`, its colour. */
  section?: string;
  accent?: string;
  icon: IconName | (string & {});
  title: string;
  note?: string;
  onPress: () => void;
};

/** How far each hill overlaps the one above. */
const OVER = 14;

/** A list of sections as overlapping hills. The last one fades into the background. */
export function Lands({ rows }: { rows: readonly LandRow[] }) {
  const { gutter } = useFrame();
  return (
    <View style={{ marginHorizontal: -gutter }}>
      {rows.map(({ key, section, accent, ...row }, at) => (
        <AccentOverride key={key} section={section} accent={accent}>
          <Row {...row} isLast={at === rows.length - 1} />
        </AccentOverride>
      ))}
    </View>
  );
}

function Row({
  icon,
  title,
  note,
  onPress,
  isLast,
}: Pick<LandRow, 'icon' | 'title' | 'note' | 'onPress'> & { isLast: boolean }) {
  const { section } = useAccent();
  const { textTertiary, background } = useColors();
  const { ink } = useAccentColours();
  const { gutter } = useFrame();
  const colour = useLandColour();
  return (
    <View style={styles.land}>
      <View style={styles.edge}>
        <Edge path={crest(section)} color={colour} height={CREST} shown={EDGE} />
      </View>
      <Tappable
        accessibilityLabel={[title, note].filter(Boolean).join(', ')}
        onPress={onPress}
        scaleTo={0.98}
        style={[styles.row, { paddingHorizontal: gutter + spacing.cardPad }]}
      >
        <LinearGradient colors={[colour, isLast ? background : colour]} style={[FILL, styles.face]} />
        <Icon name={icon} size={22} color={ink} style={styles.icon} />
        <View style={styles.words}>
          <Words as="h4">{title}</Words>
          {note ? (
            <Words as="bodySmall" tone="secondary">
              {note}
            </Words>
          ) : null}
        </View>
        <Icon name="chevron-forward" size={18} color={isLast ? textTertiary : ink} />
      </Tappable>
    </View>
  );
}

/** The height of the curved edge, lower than that of a `Hill`. */
const EDGE = 18;

const styles = StyleSheet.create({
  run: { position: 'absolute', top: -1, left: 0, right: 0, height: RUNS_OUT },
  content: { gap: spacing.md, marginTop: -CREST / 3 },
  land: { marginTop: -OVER },
  edge: { height: EDGE },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: dimensions.touchMin + 20,
    paddingBottom: OVER,
    marginTop: -1,
  },
  face: { pointerEvents: 'none' },
  icon: { width: 24, textAlign: 'center' },
  words: { flex: 1 },
});
