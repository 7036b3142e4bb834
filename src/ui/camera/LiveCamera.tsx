import { useIsFocused } from '@react-navigation/core';
import { type ReactNode, type Ref, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { instead } from '#/core/failure';
import { t } from '#/i18n/t';
import { type BarcodeType, type CameraPictureOptions, CameraView } from '#/platform/camera';
import { FILL } from '#/ui/screen/layout';
import { Words } from '#/ui/text/Words';

/** The kinds of barcodes printed on products. Some are QR codes. */
const PRODUCT_CODES = ['ean13', 'ean8', 'upc_a', 'upc_e', 'code128', 'qr'] as const;

/** The camera starts when the screen transition has ended. Earlier, Android only gives a black picture. */
const SETTLE_MS = 330;

/** Whether the screen is focused and its transition has ended. */
function useSettled(): boolean {
  const isFocused = useIsFocused();
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => setIsSettled(true), SETTLE_MS);
    return () => {
      clearTimeout(timer);
      setIsSettled(false);
    };
  }, [isFocused]);
  return isFocused && isSettled;
}

export type Camera = CameraView;

const FIRST_PICTURE = { tries: 10, waitMs: 150 };

/**
 * Takes a picture. The camera may fail shortly after it reports to be ready, so this tries several times. Null if none
 * could be taken.
 */
export async function takePicture(camera: Camera | null, options: CameraPictureOptions) {
  for (let tries = 0; camera && tries < FIRST_PICTURE.tries; tries++) {
    const picture = await camera.takePictureAsync(options).catch(instead(null));
    if (picture) return picture;
    await new Promise((resolve) => setTimeout(resolve, FIRST_PICTURE.waitMs));
  }
  return null;
}

/**
 * The back camera. It runs only while its screen is focused. `onCode` is called for each code it sees, many times a
 * second.
 */
export function LiveCamera({
  onCode,
  codes = PRODUCT_CODES,
  onReady,
  torch = false,
  ref,
  style,
  children,
}: {
  onCode?: (text: string) => void;
  codes?: readonly BarcodeType[];
  /** Called when pictures can be taken, and when they no longer can. */
  onReady?: (isReady: boolean) => void;
  /** Whether the phone's light is on. */
  torch?: boolean;
  ref?: Ref<Camera>;
  style?: StyleProp<ViewStyle>;
  /** Drawn over the picture. Hidden if there is no camera. */
  children?: ReactNode;
}) {
  const isSettled = useSettled();
  const [isMissing, setIsMissing] = useState(false);
  useEffect(() => {
    if (!isSettled) onReady?.(false);
  }, [isSettled, onReady]);
  // The camera only keeps the first function it gets, so that one calls the latest.
  const tell = useRef(onCode);
  tell.current = onCode;
  const read = useRef(({ data }: { data?: unknown }) => {
    if (data) tell.current?.(String(data));
  }).current;

  return (
    <View style={[styles.stage, style]}>
      {isSettled ? (
        <CameraView
          ref={ref}
          facing="back"
          enableTorch={torch}
          style={FILL}
          barcodeScannerSettings={onCode ? { barcodeTypes: [...codes] } : undefined}
          onBarcodeScanned={onCode ? read : undefined}
          onCameraReady={() => onReady?.(true)}
          onMountError={() => setIsMissing(true)}
        />
      ) : null}
      {isMissing ? (
        <Words center color="#FFFFFF" style={styles.missing}>
          {t('vision.noCamera')}
        </Words>
      ) : (
        children
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { overflow: 'hidden', backgroundColor: '#0B0D10', justifyContent: 'center' },
  missing: { paddingHorizontal: 28 },
});
