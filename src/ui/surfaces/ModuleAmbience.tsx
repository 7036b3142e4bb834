import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DRAWN_STATUS_BAR } from '#/theme/ground';
import type { ModuleKey } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { Land, Sky } from '#/ui/screen/Ground';
import { FILL } from '#/ui/screen/layout';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';

/**
 * The sky and hills behind a screen with its own layout, in the colour of its module. Inside a `Screen`, which already
 * has them, it draws nothing.
 */
export function ModuleAmbience({ colors, module }: { colors?: readonly string[]; module?: string }) {
  const { modules } = useColors();
  const { section } = useAccent();
  const { onGround } = useFrame();
  const { width } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const hour = useHour();
  const colours = useAccentColours(colors?.[0] ?? modules[module as ModuleKey]?.from);
  if (onGround) return null;
  return (
    <View style={styles.behind}>
      <View style={{ marginTop: top - DRAWN_STATUS_BAR }}>
        <Sky hour={hour} colours={colours} land={section} width={width} />
        <View style={styles.land}>
          <Land colours={colours} width={width} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  behind: { ...FILL, overflow: 'hidden', pointerEvents: 'none' },
  land: { position: 'absolute', top: 0, left: 0 },
});
