/*
 * A card that makes the phone vibrate at a chosen pace while a heart on the screen pulses along.
 * The button switches the state "beats", the stepper changes the pace, and one effect turns both
 * into a looping haptic playback. Losing focus switches the beats off, and the effect's cleanup
 * then stops the playback.
 */
import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { BPM, heartbeatHapticTimeline } from '#/rules/meditation/haptics';
import { playHapticTimeline } from '#/services/meditation/haptics';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Stepper } from '#/ui/fields/Stepper';
import { Pulse } from '#/ui/motion';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

const CALM = 60;
const STEP = 5;
/** After 60 seconds every pace ends with a complete beat, so the pattern can be repeated without a break. */
const LOOP_SECONDS = 60;

/** Lets the phone vibrate like a heartbeat, until the user stops it or leaves the screen. */
export function Heartbeat() {
  // Setting state while rendering makes React render again at once. The condition is false by
  // then, so this can't loop. Coming back to the screen doesn't restart the beats.
  const { accent } = useAccentColours();
  const isFocused = useIsFocused();
  const [bpm, setBpm] = useState(CALM);
  const [beats, setBeats] = useState(false);
  if (beats && !isFocused) setBeats(false);
  // A new pace stops the old playback and starts another, so two never overlap. The cleanup also
  // runs on unmounting. React calls stop without its object, so it must work detached.
  useEffect(() => {
    if (!beats) return;
    const playback = playHapticTimeline(heartbeatHapticTimeline(bpm, LOOP_SECONDS), { loop: true });
    return playback.stop;
  }, [beats, bpm]);
  // One element for both states. The pulse lasts half a beat: at 60 beats per minute 30,000 / 60 =
  // 500 ms of the 1000 ms between two beats.
  const heart = <Icon name="heart" size={26} color={accent} />;
  return (
    <Panel>
      <Inset style={styles.card}>
        <View style={styles.row}>
          {beats ? (
            <Pulse scale={1.25} duration={30_000 / bpm}>
              {heart}
            </Pulse>
          ) : (
            heart
          )}
          <Words as="h4" role="heading" aria-level={2} style={styles.grow}>
            {t('meditation.heartT')}
          </Words>
        </View>
        <Words as="bodySmall" tone="secondary">
          {t('meditation.heartS')}
        </Words>
        <View style={styles.row}>
          <View style={styles.asNeeded}>
            <Stepper
              value={bpm}
              onChange={setBpm}
              label={t('meditation.pace')}
              step={STEP}
              least={BPM.least}
              most={BPM.most}
              text={t('meditation.bpm', { count: bpm })}
            />
          </View>
          <PrimaryButton
            title={t(beats ? 'meditation.stop' : 'meditation.feel')}
            onPress={() => setBeats(!beats)}
          />
        </View>
      </Inset>
    </Panel>
  );
}

/**
 * The stepper's box starts from its natural width and then grows, so the button can wrap to the
 * next line when both don't fit.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, flexWrap: 'wrap' },
  grow: { flex: 1 },
  asNeeded: { flexGrow: 1 },
});
