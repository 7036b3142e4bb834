/*
 * Draws a horizontal player: play button, elapsed time, seekable wave, total time and, if wanted,
 * a close button. The two exported components share this drawing and differ in who owns the track:
 * one creates its own and releases it on unmount, the other looks up the app's current sound by
 * key. Both pass on one object with the phase, position, duration, toggle and seek. The drawing
 * keeps no playback state, so taps and drags go back to the track, whose next state redraws it.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { Audible } from '#/services/sound/pieces';
import { dimensions, onHill, radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { PlayButton } from './PlayButton';
import { playTime } from './playTime';
import { type Playing, type Session, useOwnTrack, useSession } from './useTrack';
import { SeekBar, useVoiceColours } from './Wave';

/** The colours of the player: white on a hill, otherwise those of the section. */
function useFace(accent?: string) {
  const white = useOnHill();
  const { text } = useColors();
  const colours = useVoiceColours(accent);
  // The hooks above run in both cases, because their order must not depend on the background.
  return white
    ? {
        ground: onHill.pill,
        button: '#FFFFFF',
        sign: colours.hill,
        ink: '#FFFFFF',
        wave: { heard: '#FFFFFF', ahead: 'rgba(255,255,255,0.42)', needle: onHill.now },
      }
    : {
        ground: colours.soft,
        button: colours.fill,
        sign: '#FFFFFF',
        ink: colours.ink,
        wave: { heard: colours.ink, ahead: colours.atRest, needle: text },
      };
}

function Control({
  playing,
  words,
  accent,
  onClose,
}: {
  playing: Playing;
  words: string;
  accent?: string;
  onClose?: () => void;
}) {
  const { phase, position, duration, toggle, seek } = playing;
  const face = useFace(accent);
  // A failure comes first, so its message also replaces a known length. A duration of 0 counts as
  // unknown and gives a dash, while 65000 gives the time for 65 seconds.
  const all = phase === 'failed' ? t('sound.unavailable') : duration ? playTime(duration) : '–';
  return (
    <View style={[styles.control, { backgroundColor: face.ground }]}>
      <PlayButton phase={phase} onPress={toggle} color={face.button} ink={face.sign} />
      <Words as="caption" color={face.ink} style={styles.time}>
        {playTime(position)}
      </Words>
      <SeekBar
        text={words}
        position={position}
        duration={duration}
        isPlaying={phase === 'playing'}
        onSeek={seek}
        colours={face.wave}
      />
      <Words as="caption" tone="secondary" style={[styles.time, styles.end]}>
        {all}
      </Words>
      {onClose && (
        <ScalePressable accessibilityLabel={t('sound.close')} onPress={onClose} style={styles.close}>
          <Icon name="close" size={20} color={face.ink} />
        </ScalePressable>
      )}
    </View>
  );
}

/** Plays a recording or reads a text aloud. It stops when the player is unmounted. */
export function AudioPlayer({
  accent,
  onClose,
  ...what
}: Audible & { title?: string; autoPlay?: boolean; accent?: string; onClose?: () => void }) {
  // `what` is a new object on each render, but the track depends on its text, uri, base64 and
  // title separately. A rerender with equal values therefore keeps the sound playing, and a change
  // to one of them releases the track and creates another.
  const playing = useOwnTrack(what);
  return (
    <Control playing={playing} words={what.text || what.title || ''} accent={accent} onClose={onClose} />
  );
}

/** The same, but the sound continues after leaving the screen, with a small player above the tab bar. */
export function GlobalAudioControl({ accent, ...session }: Session & { accent?: string }) {
  // Unless the current sound has this session's key, the control shows an idle state at 0, and a
  // tap replaces that sound. Sessions with neither `trackKey` nor a URL share the key 'audio'.
  return (
    <Control playing={useSession(session)} words={session.text || session.title || ''} accent={accent} />
  );
}

const styles = StyleSheet.create({
  control: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 56,
    padding: 6,
    paddingRight: spacing.cardPad,
    borderRadius: radius.full,
  },
  time: { minWidth: 30 },
  end: { textAlign: 'right' },
  close: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    marginRight: -12,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
