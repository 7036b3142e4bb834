import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { hexAlpha } from '#/theme/colour';
import type { Colors, ModuleKey, Theme } from '#/theme/tokens';
import { FILL } from '#/ui/screen/layout';
import { useTheme, useThemedStyles } from '#/ui/theme';

/** The colour that washes over the frame: a module's, one of the brand, or the given one. */
export function resolveTint(accent: string | undefined, colors: Colors): string | undefined {
  if (!accent) return undefined;
  if (accent.startsWith('#')) return accent;
  if (accent === 'brand' || accent === 'primary') return colors.primaryVivid;
  return Object.hasOwn(colors.modules, accent) ? colors.modules[accent as ModuleKey].vivid : undefined;
}

const makeStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    frame: { flex: 1, backgroundColor: colors.dark.background },
    wash: { ...FILL, pointerEvents: 'none' },
    top: { ...FILL, bottom: '60%', pointerEvents: 'none' },
  });

/** The night behind a page of dark tiles, with a breath of its module's colour. It draws no header. */
export function ModuleScreen({
  accent,
  intensity = 0.05,
  children,
  style,
  ...rest
}: Omit<ViewProps, 'style' | 'children'> & {
  accent?: string;
  intensity?: number;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}) {
  const styles = useThemedStyles(makeStyles);
  const tint = resolveTint(accent, useTheme().colors);
  return (
    <View {...rest} style={[styles.frame, style]}>
      {tint && <View style={[styles.wash, { backgroundColor: hexAlpha(tint, intensity) }]} />}
      {tint && <View style={[styles.top, { backgroundColor: hexAlpha(tint, 1.5 * intensity) }]} />}
      {children}
    </View>
  );
}
