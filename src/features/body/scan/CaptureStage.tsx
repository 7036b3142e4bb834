import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Gender } from '#/data/body/figure';
import { t } from '#/i18n/t';
import { watchGravity } from '#/platform/tilt';
import { type FramingIssue, framingArrow, isLevel, nearness, readTilt } from '#/rules/body/framing';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { GlassButton, GlassCard, Shutter } from './CameraControls';
import { ScanFigure } from './Figure';
import { colourOf, orderOf, rescueTip } from './words';

/** Darkens the top and bottom of the camera picture, so that white text is readable there. */
const VEIL = [
  'rgba(11,27,46,0.9)',
  'rgba(11,27,46,0.26)',
  'rgba(11,27,46,0.26)',
  'rgba(11,27,46,0.94)',
] as const;

/** Whether the phone is upright. If it is tilted, people look shorter in the photo. */
function useUpright(): boolean {
  const [isUpright, setUpright] = useState(true);
  useEffect(
    () =>
      watchGravity(({ x, y, z }) => {
        const tilt = readTilt(x, y, z);
        if (tilt) setUpright((was) => isLevel(tilt.deg, was));
      }),
    [],
  );
  return isUpright;
}

/** Whether the user is too near or too far away. Only shown if that is the problem. */
function Distance({ fill, color }: { fill: number; color: string }) {
  return (
    <View
      style={styles.distance}
      accessible
      role="img"
      aria-label={`${t('bodyScan.stage.far')} – ${t('bodyScan.stage.near')}`}
    >
      <Words as="caption" color="#FFFFFF">
        {t('bodyScan.stage.far')}
      </Words>
      <View style={styles.track}>
        <View style={styles.good} />
        <View style={[styles.knob, { left: `${nearness(fill) * 100}%`, backgroundColor: color }]} />
      </View>
      <Words as="caption" color="#FFFFFF">
        {t('bodyScan.stage.near')}
      </Words>
    </View>
  );
}

/** The instructions above the camera picture: an outline to stand in, and what to change. */
export function CaptureStage({
  view,
  issue,
  offset,
  fill,
  progress,
  digit,
  rescue,
  isAuto,
  isTaking,
  hasCamera,
  isMirror,
  gender,
  message,
  onClose,
  onShoot,
  onGallery,
  onFlip,
  onToggleAuto,
  onTape,
  onKeepTrying,
}: {
  view: 'front' | 'side';
  issue: FramingIssue;
  offset: number;
  fill: number;
  progress: number;
  digit: number | null;
  rescue: FramingIssue | null;
  isAuto: boolean;
  isTaking: boolean;
  hasCamera: boolean;
  /** Whether the camera picture is shown as in a mirror. */
  isMirror: boolean;
  gender: Gender;
  message: string;
  onClose: () => void;
  onShoot: () => void;
  onGallery: () => void;
  onFlip: () => void;
  onToggleAuto: () => void;
  onTape: () => void;
  onKeepTrying: () => void;
}) {
  const insets = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const isUpright = useUpright();
  const isLocked = isTaking || digit !== null;
  const color = colourOf(hasCamera ? issue : 'no-person', isLocked);
  const arrow = isLocked ? null : framingArrow(issue, offset, isMirror);
  const isFarOrNear = hasCamera && isAuto && !isLocked && (issue === 'too-far' || issue === 'too-close');
  const note = message || (isUpright || !hasCamera ? '' : t('bodyScan.stage.tilted'));
  return (
    <View style={FILL} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <LinearGradient colors={VEIL} locations={[0, 0.26, 0.72, 1]} style={[FILL, styles.untouched]} />
      {height > 0 && <ScanFigure height={height} gender={gender} color={color} />}
      {isTaking && <View style={[FILL, styles.untouched, styles.flash]} />}
      {rescue && digit === null && (
        // The voice says to tap the screen. For a screen reader there is the button below.
        <Pressable style={FILL} accessible={false} focusable={false} aria-hidden onPress={onShoot} />
      )}
      <View style={[styles.head, { paddingTop: insets.top + spacing.md }]}>
        <GlassButton icon="chevron-back" label={t('common.close')} onPress={onClose} />
        {hasCamera && (
          <GlassButton
            icon={isAuto ? 'flash' : 'flash-off'}
            title={t(isAuto ? 'bodyScan.stage.auto' : 'bodyScan.stage.manual')}
            color={isAuto ? color : '#FFFFFF'}
            onPress={onToggleAuto}
          />
        )}
      </View>
      {digit !== null ? (
        <View style={[FILL, styles.middle]}>
          <Words color={color} maxFontSizeMultiplier={1} role="timer" style={styles.digit}>
            {String(digit)}
          </Words>
        </View>
      ) : rescue ? null : (
        <Words
          as="displayMedium"
          color={color}
          center
          lines={2}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.1}
          aria-live="polite"
          style={hasCamera && isAuto ? styles.order : styles.told}
        >
          {!hasCamera ? t('bodyScan.stage.noCamera') : isAuto ? orderOf(issue) : ''}
        </Words>
      )}
      {(arrow === 'left' || arrow === 'in' || arrow === 'out') && (
        <Icon
          name={arrow === 'in' ? 'chevron-forward' : 'chevron-back'}
          size={64}
          color={color}
          style={[styles.arrow, styles.left]}
        />
      )}
      {(arrow === 'right' || arrow === 'in' || arrow === 'out') && (
        <Icon
          name={arrow === 'in' ? 'chevron-back' : 'chevron-forward'}
          size={64}
          color={color}
          style={[styles.arrow, styles.right]}
        />
      )}
      <View style={[styles.foot, { paddingBottom: insets.bottom + spacing.lg }]}>
        {rescue && digit === null ? (
          <GlassCard>
            <Words as="h3" color="#FFFFFF">
              {t('bodyScan.rescue.title')}
            </Words>
            <Words color="#FFFFFF">{rescueTip(rescue)}</Words>
            <PrimaryButton tone="white" title={t('bodyScan.rescue.self')} onPress={onShoot} />
            <View style={styles.choices}>
              <GlassButton icon="resize-outline" title={t('bodyScan.rescue.tape')} onPress={onTape} />
              <GlassButton icon="refresh" title={t('bodyScan.rescue.stay')} onPress={onKeepTrying} />
            </View>
          </GlassCard>
        ) : (
          <>
            <View style={styles.controls}>
              <GlassButton icon="images-outline" label={t('bodyScan.stage.gallery')} onPress={onGallery} />
              {hasCamera && (
                <Shutter
                  progress={isAuto ? progress : 0}
                  color={color}
                  label={t(digit === null ? 'bodyScan.stage.shoot' : 'bodyScan.stage.stop')}
                  onPress={onShoot}
                />
              )}
              {hasCamera && (
                <GlassButton
                  icon="camera-reverse-outline"
                  label={t('bodyScan.stage.flip')}
                  onPress={onFlip}
                />
              )}
            </View>
            {isFarOrNear ? (
              <Distance fill={fill} color={color} />
            ) : (
              <Words center color="#FFFFFF" role={note ? 'alert' : undefined}>
                {note || t(`bodyScan.stage.${view}`)}
              </Words>
            )}
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  flash: { backgroundColor: '#FFFFFF', opacity: 0.24 },
  head: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: spacing.md },
  middle: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  digit: { fontSize: 168, lineHeight: 190, textAlign: 'center' },
  order: { fontSize: 54, lineHeight: 62, marginTop: spacing.sm, paddingHorizontal: spacing.lg },
  told: { fontSize: 20, lineHeight: 27, marginTop: spacing.sm, paddingHorizontal: spacing.xl },
  arrow: { position: 'absolute', top: '46%' },
  left: { left: 2 },
  right: { right: 2 },
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingHorizontal: spacing.md,
    gap: spacing.md,
  },
  controls: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  distance: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.md },
  track: { width: 168, height: 6, borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.24)' },
  good: {
    position: 'absolute',
    left: '23%',
    width: '66%',
    height: 6,
    borderRadius: 3,
    backgroundColor: 'rgba(111,232,184,0.5)',
  },
  knob: { position: 'absolute', top: -5, width: 6, height: 16, borderRadius: 3, marginLeft: -3 },
});
