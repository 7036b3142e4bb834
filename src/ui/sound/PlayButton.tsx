import { ActivityIndicator, StyleSheet } from 'react-native';
import { t } from '#/i18n/t';
import type { TrackState } from '#/services/sound/track';
import { radius } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';

type Phase = TrackState['phase'];

const iconOf = (phase: Phase) => (phase === 'failed' ? 'refresh' : phase === 'playing' ? 'pause' : 'play');

/** Plays, pauses or tries again. While the sound is loading it shows an animation, and a tap cancels. */
export function PlayButton({
  phase,
  onPress,
  size = 44,
  color,
  ink,
}: {
  phase: Phase;
  onPress: () => void;
  size?: number;
  color: string;
  ink: string;
}) {
  const isBusy = phase === 'loading';
  const label = t(
    phase === 'failed' ? 'sound.retry' : isBusy || phase === 'playing' ? 'sound.pause' : 'sound.play',
  );
  const icon = iconOf(phase);
  return (
    <ScalePressable
      accessibilityLabel={label}
      aria-busy={isBusy}
      onPress={onPress}
      haptic={10}
      style={[styles.button, { width: size, height: size, backgroundColor: color }]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={ink} />
      ) : (
        // The play icon looks centred when it is slightly to the right.
        <Icon name={icon} size={size / 2} color={ink} style={icon === 'play' && styles.triangle} />
      )}
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  button: { borderRadius: radius.full, alignItems: 'center', justifyContent: 'center' },
  triangle: { marginLeft: 3 },
});
