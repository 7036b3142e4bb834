import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native';
import type { Colors, ModuleKey } from '#/theme/tokens';
import { AccentOverride, useAccent } from '#/ui/accent';
import { ModuleAmbience } from '#/ui/surfaces/ModuleAmbience';
import { useColors } from '#/ui/theme';

/** The colour of the frame: a module's, that of the brand, or the given one. */
function colourOf(accent: string | undefined, colors: Colors): string | undefined {
  if (!accent || accent.startsWith('#')) return accent;
  if (accent === 'brand' || accent === 'primary') return colors.primary;
  return Object.hasOwn(colors.modules, accent) ? colors.modules[accent as ModuleKey].from : undefined;
}

/** Sky and land behind a page that draws its own header. New pages are a `Screen`. */
export function ModuleScreen({
  accent,
  intensity: _intensity,
  children,
  style,
  ...rest
}: Omit<ViewProps, 'style' | 'children'> & {
  accent?: string;
  /** Accepted from older callers: the land has its own strength. */
  intensity?: number;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}) {
  const colors = useColors();
  const { section } = useAccent();
  return (
    <AccentOverride section={section} accent={colourOf(accent, colors)}>
      <View {...rest} style={[{ flex: 1, backgroundColor: colors.background }, style]}>
        <ModuleAmbience />
        {children}
      </View>
    </AccentOverride>
  );
}
