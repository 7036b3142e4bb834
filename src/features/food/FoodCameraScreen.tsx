import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { goBack } from '#/services/navigation';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { CameraGate } from '#/ui/camera/CameraGate';
import { LiveCamera } from '#/ui/camera/LiveCamera';
import { ScanFrame } from '#/ui/camera/ScanFrame';
import { useCameraPanes } from '#/ui/camera/useCameraPanes';
import { Segments } from '#/ui/choices/Segments';
import { FILL } from '#/ui/screen/layout';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { HillContext } from '#/ui/surfaces/hillContext';
import { LiveAura } from '#/ui/surfaces/LiveAura';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';
import { CameraHelp, useHelp } from './camera/CameraHelp';
import { Table } from './camera/Pictures';
import { type CaptureMode, useFoodCamera } from './camera/useFoodCamera';
import { logFood } from './logFood';
import { FoodResultSheet } from './portion/FoodResultSheet';
import { usePortionLeft } from './portion/usePortionLeft';

const MODES = ['photo', 'label', 'barcode', 'manual'] as const satisfies CaptureMode[];

/** Where the camera looks for a barcode: a square in the part of the screen that the controls leave free. */
function useScanWindow() {
  const { width, height } = useWindowDimensions();
  const { beside } = useCameraPanes();
  const free = width - beside;
  const side = Math.min(0.74 * free, (beside ? 0.6 : 0.42) * height);
  return { width, side, left: (free - side) / 2, top: (beside ? 0.56 : 0.41) * height - side / 2 };
}

function Aim() {
  const { width, side, left, top } = useScanWindow();
  const { accent, hill } = useAccentColours();
  return (
    <>
      <LiveAura
        width={width}
        frame={{ left, top, width: side, height: side }}
        accent={accent}
        accentDeep={hill}
        cyan="#FFB37A"
        edge="#12090C"
      />
      <View style={[styles.aim, { left, top }]}>
        <ScanFrame size={side} />
      </View>
    </>
  );
}

function Shutter({
  mode,
  busy,
  canShoot,
  onPress,
}: {
  mode: CaptureMode;
  busy: boolean;
  canShoot: boolean;
  onPress: () => void;
}) {
  const { fill, soft } = useAccentColours();
  return (
    <ScalePressable
      accessibilityLabel={t('food.camera.capture')}
      disabled={!canShoot || busy}
      haptic={12}
      onPress={onPress}
      style={[
        styles.shutter,
        { backgroundColor: fill, borderColor: soft },
        !canShoot && !busy && styles.resting,
      ]}
    >
      {busy ? (
        <ActivityIndicator color="#FFFFFF" />
      ) : (
        <Icon name={mode === 'barcode' ? 'barcode-outline' : 'camera'} size={30} color="#FFFFFF" />
      )}
    </ScalePressable>
  );
}

/** Adds one food to the day by a photo of the dish or of its label, its barcode, or a photo that is there already. */
export function FoodCameraScreen({ route }: ScreenProps<'FoodCamera'>) {
  const app = useApp();
  const capture = useFoodCamera();
  const canSee = useHasAI();
  const { food, release } = capture;
  const { day: asked } = route.params ?? {};
  const opened = useDayOpened(asked ?? food, asked);
  const left = usePortionLeft('food-photo', opened);
  const day = left.day ?? opened;
  return (
    <>
      <CameraGate
        title={t('food.camera.title')}
        why={t('food.scanner.camera')}
        picture={Table}
        instead={
          canSee
            ? {
                icon: 'images-outline',
                title: t('food.camera.orGallery'),
                onPress: capture.pick,
                isBusy: capture.busy,
              }
            : undefined
        }
        onLater={goBack}
      >
        <Viewfinder capture={capture} isResting={left.form !== null} />
      </CameraGate>
      <FoodResultSheet
        visible={food !== null}
        food={food}
        slot={route.params?.slot}
        left={left}
        onLog={(into, entry) => logFood(app, [entry], { slot: into, source: 'scan', day })}
        onClose={release}
      />
    </>
  );
}

function Viewfinder({
  capture,
  isResting,
}: {
  capture: ReturnType<typeof useFoodCamera>;
  /** Another food is being corrected above it. */
  isResting: boolean;
}) {
  const { surface } = useColors();
  const help = useHelp();
  const panes = useCameraPanes();
  // Without an AI nobody could tell what is in a picture: only barcodes are left.
  const canSee = useHasAI();
  const { camera, mode, choose, busy, canShoot, setIsReady, read, pick, shoot } = capture;
  return (
    <View style={styles.screen}>
      <LiveCamera
        ref={camera}
        onCode={mode === 'barcode' && !isResting ? read : undefined}
        onReady={setIsReady}
        style={FILL}
      >
        {mode === 'barcode' ? <Aim /> : null}
      </LiveCamera>
      <LinearGradient colors={['rgba(0,0,0,0.55)', 'rgba(0,0,0,0)']} style={[styles.head, panes.head]}>
        <HillContext.Provider value={true}>
          <Words as="h2" role="heading" style={styles.title}>
            {t('food.camera.title')}
          </Words>
        </HillContext.Provider>
        <RoundButton icon="close" label={t('common.close')} onPress={goBack} />
      </LinearGradient>
      <View style={[styles.dock, panes.controls, { backgroundColor: surface }]}>
        {canSee && (
          <Segments
            segments={MODES.map((key) => ({ key, label: t(`food.camera.mode.${key}`) }))}
            value={mode}
            onChange={choose}
          />
        )}
        <Words as="bodySmall" tone="secondary" center style={styles.hint}>
          {t(`food.camera.hint.${mode}`)}
        </Words>
        <View style={styles.row}>
          {canSee && <RoundButton icon="images-outline" label={t('food.camera.gallery')} onPress={pick} />}
          <Shutter mode={mode} busy={busy} canShoot={canShoot} onPress={shoot} />
          <RoundButton icon="help" label={t('food.camera.howItWorks')} onPress={help.open} />
        </View>
      </View>
      <CameraHelp visible={help.isOpen} onClose={help.close} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#0B0D10' },
  aim: { position: 'absolute', pointerEvents: 'none' },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingBottom: spacing.xl,
  },
  title: { flex: 1 },
  dock: {
    marginTop: 'auto',
    gap: spacing.md,
    paddingTop: spacing.lg,
    paddingHorizontal: spacing.md,
    borderTopLeftRadius: radius.xl,
    borderTopRightRadius: radius.xl,
  },
  hint: { minHeight: 40, paddingHorizontal: spacing.cardPad },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  shutter: {
    width: 76,
    height: 76,
    borderRadius: 38,
    borderWidth: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  resting: { opacity: 0.45 },
});
