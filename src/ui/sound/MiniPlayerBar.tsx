/*
 * Shows the app's current sound in a strip with its title, phase, buttons and seekable wave, and
 * renders nothing when there is none. The outer component listens to the store of the current
 * sound, and the inner one to the state of the track found there. Pausing acts on the track and
 * leaves the store as it is, so the strip stays and can resume. Closing goes through the store
 * instead, which removes the strip.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { type NowPlaying, stopPlaying, useNowPlaying } from '#/services/sound/nowPlaying';
import { dimensions, onHill, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { PlayButton } from './PlayButton';
import { playTime } from './playTime';
import { StripAboveTabs } from './StripAboveTabs';
import { toggleTrack, useTrackState } from './useTrack';
import { SeekBar } from './Wave';

/**
 * The same values that a control on a hill uses for its wave, as the strip also counts as a hill.
 */
const COLOURS = { heard: '#FFFFFF', ahead: 'rgba(255,255,255,0.42)', needle: onHill.now };

/** The small player above the tab bar. */
export function MiniPlayerBar({ onPress }: { onPress: () => void }) {
  const playing = useNowPlaying();
  // `Bar` has no key, so when another sound replaces the current one it stays mounted and follows
  // the new track.
  return playing && <Bar playing={playing} onPress={onPress} />;
}

/**
 * The title has two roles: after a failure a tap on it plays the track again, otherwise it calls
 * `onPress`. The play button also retries then, because `toggleTrack` plays any track that is
 * neither playing nor loading.
 */
function Bar({ playing, onPress }: { playing: NowPlaying; onPress: () => void }) {
  const { title, text, track } = playing;
  const { phase, position, duration } = useTrackState(track);
  const { gradients } = useTheme();
  return (
    <StripAboveTabs style={styles.column}>
      <View style={styles.row}>
        <Pressable
          role="button"
          aria-label={title}
          onPress={phase === 'failed' ? track.play : onPress}
          style={styles.title}
        >
          <Words as="h4" lines={1}>
            {title}
          </Words>
          <Words as="caption" tone="secondary" lines={1}>
            {t(`sound.is.${phase}`)}
          </Words>
        </Pressable>
        <PlayButton
          phase={phase}
          onPress={() => toggleTrack(track)}
          color="#FFFFFF"
          ink={gradients.brand.colors[2]!}
        />
        <ScalePressable accessibilityLabel={t('sound.close')} onPress={stopPlaying} style={styles.close}>
          <Icon name="close" size={24} color="#FFFFFF" />
        </ScalePressable>
      </View>
      <View style={styles.row}>
        <Words as="caption" color={onHill.now} style={styles.time}>
          {playTime(position)}
        </Words>
        <SeekBar
          text={text || title}
          position={position}
          duration={duration}
          isPlaying={phase === 'playing'}
          onSeek={track.seek}
          colours={COLOURS}
        />
        <Words as="caption" style={[styles.time, styles.end]}>
          {duration ? playTime(duration) : '–'}
        </Words>
      </View>
    </StripAboveTabs>
  );
}

/**
 * `useTabBarRoom` adds a fixed 100 to the bottom of pages while a sound is set, so check it when
 * changing the column's height. The minimum width of the times keeps the wave from changing its
 * width as the digits change.
 */
const styles = StyleSheet.create({
  column: { height: 116, paddingTop: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, minHeight: dimensions.touchMin, justifyContent: 'center' },
  close: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    marginRight: -10,
    marginLeft: spacing.xs,
    alignItems: 'center',
    justifyContent: 'center',
  },
  time: { minWidth: 39 },
  end: { textAlign: 'right' },
});
