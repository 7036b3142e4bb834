import { StyleSheet } from 'react-native';
import { t } from '#/i18n/t';
import type { TrackState } from '#/services/sound/track';
import { playVoice, stopVoice, useVoice } from '#/services/sound/voice';
import { showToast } from '#/services/toast';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { useVoiceColours, Wave } from './Wave';

/** Whether a text is being read aloud, and the function that starts or stops it. */
function useReadAloud(text: string) {
  const state = useVoice(text);
  const read = () =>
    playVoice(text, {
      onDone: (how) => how === 'failed' && showToast({ tone: 'error', message: t('sound.failed') }),
    });
  return { state, isReading: state !== null, toggle: state ? stopVoice : read };
}

/** Dots while the speech is generated, which takes a moment for a long text. */
const signOf = (state: TrackState) => (state.phase === 'loading' ? 'ellipsis-horizontal' : 'stop');

const labelOf = (isReading: boolean) => t(isReading ? 'sound.stopReading' : 'sound.read');

/** The button beside a title that reads the screen's text aloud. */
export function ReadAloudButton({ text }: { text: string }) {
  const { state, isReading, toggle } = useReadAloud(text);
  const { fill } = useAccentColours();
  return (
    <RoundButton
      icon={state ? signOf(state) : 'volume-high-outline'}
      label={labelOf(isReading)}
      onPress={toggle}
      color={isReading ? '#FFFFFF' : undefined}
      style={isReading ? { backgroundColor: fill, borderColor: fill } : undefined}
    />
  );
}

const WAVE = 183;

/** A small play button below a text in a list. `of` tells screen readers which text it reads, for example by its day. */
export function SmallVoice({ text, of }: { text: string; of?: string }) {
  const { state, isReading, toggle } = useReadAloud(text);
  const { ink, fill, soft, atRest } = useVoiceColours();
  const white = isReading ? '#FFFFFF' : null;
  return (
    <ScalePressable
      accessibilityLabel={[labelOf(isReading), of].filter(Boolean).join(', ')}
      onPress={toggle}
      haptic={10}
      hitSlop={2}
      style={[styles.voice, { backgroundColor: isReading ? fill : soft }]}
    >
      <Icon name={state ? signOf(state) : 'volume-high'} size={17} color={white ?? ink} />
      <Wave text={text} width={WAVE} color={white ?? atRest} />
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  voice: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    alignItems: 'center',
    gap: 10,
    height: 40,
    paddingHorizontal: 15,
    borderRadius: radius.pill,
  },
});
