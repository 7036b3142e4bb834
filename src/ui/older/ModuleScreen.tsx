import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native';
import type { Colors, ModuleKey } from '#/theme/tokens';
import { AccentOverride, useAccent } from '#/ui/accent';
import { ModuleAmbience } from '#/ui/surfaces/ModuleAmbience';
import { useColors } from '#/ui/theme';

/** The colour of the frame. `accent` may be the name of a module, "brand", or a colour. */
function colourOf(accent: string | undefined, colors: Colors): string | undefined {
  if (!accent || accent.startsWith('#')) return accent;
  if (accent === 'brand' || accent === 'primary') return colors.primary;
  return Object.hasOwn(colors.modules, accent) ? colors.modules[accent as ModuleKey].from : undefined;
}

/** The sky and hills behind a page that draws its own header. New pages use `Screen`. */
export function ModuleScreen({
  accent,
  intensity: _intensity,
  children,
  style,
  ...rest
}: Omit<ViewProps, 'style' | 'children'> & {
  accent?: string;
  /** Ignored. Some older callers still pass it. */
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
