import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { CameraView } from '#/platform/camera';
import { vibrate } from '#/platform/haptics';
import { pickImageForVision } from '#/platform/images';
import { deletePicture } from '#/platform/pixels';
import type { ScanView } from '#/rules/body/fat';
import { type Camera, takePicture } from '#/ui/camera/LiveCamera';
import { FILL } from '#/ui/screen/layout';
import { CaptureStage } from './CaptureStage';
import { PreflightStage } from './PreflightStage';
import { useAutoScan } from './useAutoScan';
import { useCountdown } from './useCountdown';
import { sayDigit, sayScan } from './voice';

/** How many seconds the user has to walk away from the phone and turn around. */
const BY_HAND = 10;
/** How long a taken photo is shown. */
const FREEZE_MS = 420;

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** The camera settings, which stay the same if a photo has to be repeated. */
export type CameraSettings = { isAuto: boolean; facing: 'front' | 'back' };

/** Checks the place for the phone, then takes the photos from the front and from the side. */
export function Shooting({
  step,
  settings: { isAuto, facing },
  hasCamera,
  isExplaining,
  gender,
  message,
  onSettings,
  onProblem,
  onPlaced,
  onPhoto,
  onTape,
  onClose,
}: {
  step: 'preflight' | ScanView;
  settings: CameraSettings;
  /** If false, the photos come from the gallery. */
  hasCamera: boolean;
  /** Whether the voice is still explaining what was wrong with the last photo. */
  isExplaining: boolean;
  gender: 'female' | 'male';
  message: string;
  onSettings: (change: Partial<CameraSettings>) => void;
  onProblem: (why: string) => void;
  onPlaced: () => void;
  onPhoto: (uri: string, view: ScanView) => void;
  onTape: () => void;
  onClose: () => void;
}) {
  const [isTaking, setTaking] = useState(false);
  const camera = useRef<Camera>(null);
  const taking = useRef(false);
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);

  async function capture(): Promise<boolean> {
    if (taking.current || step === 'preflight') return false;
    taking.current = true;
    setTaking(true);
    onProblem('');
    vibrate(30);
    const [photo] = await Promise.all([takePicture(camera.current, { quality: 0.9 }), wait(FREEZE_MS)]);
    if (!isHere.current) {
      deletePicture(photo?.uri ?? null);
      return false;
    }
    taking.current = false;
    setTaking(false);
    if (!photo?.uri) {
      onProblem(t('bodyScan.noPhoto'));
      return false;
    }
    void sayScan(step === 'front' ? 'front-done' : 'side-done', { urgent: true });
    onPhoto(photo.uri, step);
    return true;
  }

  const auto = useAutoScan({
    camera,
    enabled: step !== 'preflight' && hasCamera && isAuto && !isTaking && !isExplaining,
    capture,
    step,
  });
  // Whoever is alone stands far from the phone by now, so the side photo follows without another tap.
  const byHand = useCountdown(
    BY_HAND,
    () => void capture().then((taken) => taken && step === 'front' && byHand.start()),
    sayDigit,
  );
  const isRepeated = useRef(step === 'side');
  // biome-ignore lint/correctness/useExhaustiveDependencies: only once the voice has said what was wrong
  useEffect(() => {
    if (!isRepeated.current || isExplaining) return;
    isRepeated.current = false;
    if (hasCamera && !isAuto) byHand.start();
  }, [isExplaining]);
  const digit = auto.digit ?? byHand.digit;

  function shoot() {
    if (digit !== null) {
      auto.cancel();
      return byHand.stop();
    }
    auto.keepTrying();
    onSettings({ isAuto: false });
    byHand.start();
  }

  return (
    <View style={[FILL, styles.stage]}>
      {hasCamera && <CameraView ref={camera} facing={facing} style={FILL} />}
      {step === 'preflight' ? (
        <PreflightStage camera={camera} onGo={onPlaced} onClose={onClose} />
      ) : (
        <CaptureStage
          {...auto}
          view={step}
          digit={digit}
          isAuto={isAuto}
          isTaking={isTaking}
          hasCamera={hasCamera}
          isMirror={facing === 'front'}
          gender={gender}
          message={message}
          onClose={onClose}
          onShoot={shoot}
          onGallery={() =>
            void pickImageForVision({ quality: 1 })
              .then((image) => {
                if (!image.canceled) onPhoto(image.uri, step);
              })
              .catch(() => onProblem(t('bodyScan.noPhoto')))
          }
          onFlip={() => onSettings({ facing: facing === 'front' ? 'back' : 'front' })}
          onToggleAuto={() => {
            byHand.stop();
            onSettings({ isAuto: !isAuto });
          }}
          onTape={onTape}
          onKeepTrying={auto.keepTrying}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ stage: { backgroundColor: '#0B1B2E' } });
