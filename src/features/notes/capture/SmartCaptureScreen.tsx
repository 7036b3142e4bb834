import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { ActivityIndicator, Image, ScrollView, StyleSheet, View } from 'react-native';
import { instead } from '#/core/failure';
import type { ScreenProps } from '#/data/routes';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { shrinkForVision } from '#/platform/images';
import { DOMAIN_META } from '#/rules/notes/capture';
import { goBack, navigate } from '#/services/navigation';
import { radius, spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { CameraGate } from '#/ui/camera/CameraGate';
import { type Camera, LiveCamera, takePicture } from '#/ui/camera/LiveCamera';
import { takePhoto } from '#/ui/camera/photograph';
import { useCameraPanes } from '#/ui/camera/useCameraPanes';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { FILL } from '#/ui/screen/layout';
import { Screen } from '#/ui/screen/Screen';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';
import { Findings } from './Findings';
import { FridgeDoor } from './FridgeDoor';
import { type Capture, MODES, useCapture } from './useCapture';

const pointAt = (mode: string): string => {
  const known = MODES.find(({ key }) => key === mode);
  return mode === 'auto' || !known ? t('smartCapture.aim') : pick(`Modo ${known.es}`, `${known.en} mode`);
};

function Modes({ capture }: { capture: Capture }) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      role="radiogroup"
      style={styles.ownHeight}
      contentContainerStyle={styles.modes}
    >
      {MODES.map((mode) => (
        <ChoicePill
          key={mode.key}
          role="radio"
          icon={mode.icon}
          label={pickText(mode)}
          chosen={capture.mode === mode.key}
          // Food opens a camera of its own, which also reads barcodes and logs the food.
          onPress={() => (mode.key === 'food' ? navigate('FoodCamera') : capture.setMode(mode.key))}
        />
      ))}
    </ScrollView>
  );
}

/** Explains what the camera can read. */
function Help({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { ink, soft } = useAccentColours();
  const feature = (title: string, text: string) => (
    <View>
      <Words as="h4">{title}</Words>
      <Words tone="secondary">{text}</Words>
    </View>
  );
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('smartCapture.help.title')}>
      <View style={styles.help}>
        {feature(t('smartCapture.help.food'), t('smartCapture.help.foodText'))}
        {feature(t('smartCapture.help.actions'), t('smartCapture.help.actionsText'))}
        <Words as="h3">{t('smartCapture.intro.detectsTitle')}</Words>
        <View style={styles.domains}>
          {DOMAIN_META.map(({ key, icon }) => (
            <View key={key} style={[styles.domain, { backgroundColor: soft }]}>
              <Icon name={icon} size={16} color={ink} />
              <Words as="caption" color={ink}>
                {t(`smartCapture.domain.${key}`)}
              </Words>
            </View>
          ))}
        </View>
        <Words as="bodySmall" tone="secondary">
          {t('smartCapture.intro.privacy')}
        </Words>
      </View>
    </BottomSheet>
  );
}

function Shutter({ busy, disabled, onPress }: { busy: boolean; disabled: boolean; onPress: () => void }) {
  const { fill, soft } = useAccentColours();
  return (
    <ScalePressable
      accessibilityLabel={t('smartCapture.intro.camera')}
      disabled={busy || disabled}
      haptic={12}
      onPress={onPress}
      style={[styles.shutter, { backgroundColor: fill, borderColor: soft }]}
    >
      {busy ? <ActivityIndicator color="#FFFFFF" /> : <Icon name="camera" size={30} color="#FFFFFF" />}
    </ScalePressable>
  );
}

/** The camera and the choice of what to photograph. While a photo is being read, it is shown instead. */
function Viewfinder({ capture, embedded }: { capture: Capture; embedded: boolean }) {
  const { surface } = useColors();
  const panes = useCameraPanes();
  const camera = useRef<Camera>(null);
  const [isReady, setReady] = useState(false);
  const [isTaking, setTaking] = useState(false);
  const [isLit, setLit] = useState(false);
  const [isHelping, setHelping] = useState(false);
  const { phase, photo, mode } = capture;
  const isScanning = phase === 'scanning';

  const shoot = async () => {
    setTaking(true);
    const picture = await takePicture(camera.current, { quality: 0.7, skipProcessing: true });
    const base64 =
      picture &&
      (await shrinkForVision(picture.uri, { srcWidth: picture.width, srcHeight: picture.height }).catch(
        instead(null),
      ));
    setTaking(false);
    if (picture && base64) void capture.read({ base64, uri: picture.uri });
    else capture.cannotOpen();
  };
  const choose = async () => {
    const picked = await takePhoto('gallery');
    if (picked) void capture.read(picked);
  };

  return (
    <View style={embedded ? styles.small : styles.screen}>
      <LiveCamera ref={camera} onReady={setReady} torch={isLit} style={FILL} />
      {isScanning && photo ? (
        <Image
          source={{ uri: `data:image/jpeg;base64,${photo.base64}` }}
          accessibilityLabel={t('smartCapture.scanning.title')}
          style={FILL}
        />
      ) : null}
      <LinearGradient
        colors={['rgba(0,0,0,0.55)', 'rgba(0,0,0,0)']}
        style={[styles.head, embedded ? styles.smallHead : panes.head]}
      >
        <HillContext.Provider value={true}>
          <View style={styles.words}>
            {embedded ? null : (
              <Words as="h2" role="heading">
                {t('smartCapture.title')}
              </Words>
            )}
            <Words as="bodySmall" aria-live="polite">
              {isScanning ? t('smartCapture.scanning.title') : pointAt(mode)}
            </Words>
          </View>
          <RoundButton
            icon={isLit ? 'flash' : 'flash-outline'}
            label="Flash"
            disabled={!isReady}
            onPress={() => setLit(!isLit)}
          />
          {embedded ? null : <RoundButton icon="close" label={t('common.close')} onPress={goBack} />}
        </HillContext.Provider>
      </LinearGradient>
      <View style={[styles.dock, embedded ? styles.smallDock : panes.controls, { backgroundColor: surface }]}>
        <Modes capture={capture} />
        <View style={styles.row}>
          <RoundButton
            icon="images-outline"
            label={t('smartCapture.intro.gallery')}
            disabled={isScanning}
            onPress={() => void choose()}
          />
          <Shutter busy={isScanning || isTaking} disabled={!isReady} onPress={() => void shoot()} />
          <RoundButton
            icon="bulb-outline"
            label={t('smartCapture.intro.detectsTitle')}
            onPress={() => setHelping(true)}
          />
        </View>
      </View>
      <Help visible={isHelping} onClose={() => setHelping(false)} />
    </View>
  );
}

function Ended({ capture, embedded }: { capture: Capture; embedded: boolean }) {
  const { phase, error, canRetry, applied } = capture;
  const isDone = phase === 'done';
  return (
    <Screen embedded={embedded} section="herramientas" title={t('smartCapture.title')}>
      <EmptyState
        icon={isDone ? 'checkmark-circle' : 'cloud-offline'}
        title={t(isDone ? 'smartCapture.done.title' : 'smartCapture.error.title')}
        description={
          isDone ? t('smartCapture.done.body', { count: applied }) : error || t('smartCapture.error.generic')
        }
        action={
          canRetry
            ? { label: t('smartCapture.error.again'), icon: 'refresh', onPress: capture.again }
            : {
                label: t(isDone ? 'smartCapture.done.another' : 'smartCapture.error.retry'),
                icon: 'camera-outline',
                onPress: capture.toCamera,
              }
        }
        secondaryAction={
          canRetry
            ? { label: t('smartCapture.error.retry'), onPress: capture.toCamera }
            : isDone && !embedded
              ? { label: t('common.done'), onPress: goBack }
              : undefined
        }
      />
    </Screen>
  );
}

/** In place of the camera without an AI, which would only say so after the photo. */
const NobodyReads = ({ embedded }: { embedded: boolean }) => (
  <Screen embedded={embedded} section="herramientas" title={t('smartCapture.title')}>
    <EmptyState
      icon="camera-outline"
      title={t('smartCapture.alone.title')}
      description={t('errors.noAi')}
      action={{
        label: t('smartCapture.alone.write'),
        icon: 'create-outline',
        onPress: () => navigate('QuickAdd'),
      }}
      secondaryAction={{ label: t('smartCapture.alone.barcode'), onPress: () => navigate('FoodCamera') }}
    />
  </Screen>
);

/** Reads everything in a photo. The user checks the findings before they are added to their areas. */
export function SmartCaptureScreen({ embedded = false }: ScreenProps<'SmartCapture'>) {
  const canRead = useHasAI();
  const capture = useCapture();
  const { phase } = capture;
  if (phase === 'review' || phase === 'applying') return <Findings capture={capture} embedded={embedded} />;
  if (phase === 'done' || phase === 'error') return <Ended capture={capture} embedded={embedded} />;
  if (!canRead) return <NobodyReads embedded={embedded} />;
  const fromGallery = async () => {
    const picked = await takePhoto('gallery');
    if (picked) void capture.read(picked);
  };
  return (
    <AccentOverride section="herramientas">
      <CameraGate
        title={embedded ? undefined : t('smartCapture.title')}
        asks={{
          title: t('smartCapture.turnOn'),
          allow: t('smartCapture.allow'),
        }}
        why={t('smartCapture.whyCamera')}
        picture={embedded ? undefined : FridgeDoor}
        around={416}
        instead={{
          icon: 'images-outline',
          title: t('smartCapture.gallery'),
          onPress: () => void fromGallery(),
        }}
      >
        <Viewfinder capture={capture} embedded={embedded} />
      </CameraGate>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#0B0D10' },
  small: { height: 460, borderRadius: radius.xl, overflow: 'hidden', backgroundColor: '#0B0D10' },
  head: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.sm,
    paddingBottom: spacing.xl,
  },
  smallHead: { paddingTop: spacing.md, paddingLeft: spacing.xl, paddingRight: spacing.md },
  words: { flex: 1 },
  dock: {
    marginTop: 'auto',
    gap: spacing.md,
    paddingTop: spacing.lg,
    borderTopLeftRadius: radius.xl,
    borderTopRightRadius: radius.xl,
  },
  smallDock: { paddingBottom: spacing.md },
  ownHeight: { flexGrow: 0 },
  modes: { gap: spacing.sm, paddingHorizontal: spacing.cardPad },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  shutter: {
    width: 76,
    height: 76,
    borderRadius: 38,
    borderWidth: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  help: { gap: spacing.md },
  domains: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  domain: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
  },
});
