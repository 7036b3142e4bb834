import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccentOverride } from '../accent';
import { Fallback, Fan, Logo } from './scenes/app';
import { STAGE } from './scenes/pieces';

type Scene = ComponentType<{ highlight?: number }>;

/** The small living pictures of the guided tours, by the name that a step gives. */
export const DEMO_SCENES: Readonly<Record<string, Scene>> = {
  logo: Logo,
  fan: Fan,
};

/** The picture above the words of a tour's step. It is drawn as high as it is told, with the same proportions. */
export function DemoIllo({
  name = '',
  icon,
  accent,
  highlight,
  height = STAGE.height,
}: {
  name?: string;
  /** Stands in the picture of a step that names no scene. */
  icon?: string;
  accent: string;
  /** Which bubble of the fan is spoken of. */
  highlight?: number;
  height?: number;
}) {
  const Scene = Object.hasOwn(DEMO_SCENES, name) ? DEMO_SCENES[name] : undefined;
  const scale = height / STAGE.height;
  return (
    <AccentOverride accent={accent}>
      <View style={[styles.room, { width: STAGE.width * scale, height }]} aria-hidden>
        <View style={[styles.stage, { transform: [{ scale }] }]}>
          {Scene ? <Scene highlight={highlight} /> : <Fallback icon={icon} />}
        </View>
      </View>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  room: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  stage: { ...STAGE, flexShrink: 0, alignItems: 'center', justifyContent: 'center' },
});
