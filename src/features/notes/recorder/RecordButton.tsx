import { ActivityIndicator, Animated, Easing, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useLoop } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';

const SIZE = 84;
const RED = '#CB2A2A';

/** A ring that repeatedly grows from the button while recording. */
function Ring() {
  const spread = useLoop(0, [{ to: 1, ms: 1100, easing: Easing.out(Easing.quad) }], { still: 0.5 });
  const look = {
    opacity: spread.interpolate({ inputRange: [0, 1], outputRange: [0.38, 0] }),
    transform: [{ scale: spread.interpolate({ inputRange: [0, 1], outputRange: [1, 1.55] }) }],
  };
  return <Animated.View style={[styles.ring, look]} />;
}

/** Starts and stops a recording. `size` is for widgets, which need a smaller one. */
export function RecordButton({
  phase,
  onPress,
  size = SIZE,
  filled = false,
}: {
  phase: 'idle' | 'starting' | 'recording' | 'saving';
  onPress: () => void;
  size?: number;
  /** Filled with the section's colour, for light backgrounds. */
  filled?: boolean;
}) {
  const { fill } = useAccentColours();
  const isRecording = phase === 'recording';
  const [ground, sign] = filled ? [fill, '#FFFFFF'] : ['#FFFFFF', RED];
  const inner = size * 0.4;
  return (
    <View style={[styles.place, { width: size, height: size }]}>
      {isRecording && !filled ? <Ring /> : null}
      <ScalePressable
        accessibilityLabel={t(isRecording ? 'recorder.stopPlain' : 'recorder.record')}
        aria-busy={phase === 'saving'}
        disabled={phase === 'saving' || phase === 'starting'}
        onPress={onPress}
        style={[styles.disc, { width: size, height: size, backgroundColor: ground }]}
      >
        {phase === 'saving' ? (
          <ActivityIndicator color={sign} />
        ) : filled && !isRecording ? (
          <Icon name="mic" size={inner * 1.1} color={sign} />
        ) : (
          <View
            style={{
              width: inner,
              height: inner,
              borderRadius: isRecording ? inner * 0.26 : inner / 2,
              backgroundColor: sign,
            }}
          />
        )}
      </ScalePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 2,
    borderColor: '#FFFFFF',
    pointerEvents: 'none',
  },
  disc: { borderRadius: SIZE, alignItems: 'center', justifyContent: 'center' },
});
