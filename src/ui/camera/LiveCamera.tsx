import { useIsFocused } from '@react-navigation/core';
import { type ReactNode, type Ref, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { instead } from '#/core/failure';
import { t } from '#/i18n/t';
import { type BarcodeType, type CameraPictureOptions, CameraView } from '#/platform/camera';
import { FILL } from '#/ui/screen/layout';
import { Words } from '#/ui/text/Words';

/** The codes that are printed on products; any of them may also be a QR code. */
const PRODUCT_CODES = ['ean13', 'ean8', 'upc_a', 'upc_e', 'code128', 'qr'] as const;

/** The screen has to stand before a camera can: Android gives a black picture otherwise. */
const SETTLE_MS = 330;

/** Whether the screen around is looked at, and has been for a moment. */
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

/** A picture of the camera, which calls itself ready a moment before it has one to give. Null when none comes. */
export async function takePicture(camera: Camera | null, options: CameraPictureOptions) {
  for (let tries = 0; camera && tries < FIRST_PICTURE.tries; tries++) {
    const picture = await camera.takePictureAsync(options).catch(instead(null));
    if (picture) return picture;
    await new Promise((resolve) => setTimeout(resolve, FIRST_PICTURE.waitMs));
  }
  return null;
}

/**
 * The back camera, a new one whenever its screen is looked at and none when it isn't. With `onCode` it reads codes,
 * each of them many times a second.
 */
export function LiveCamera({
  onCode,
  codes = PRODUCT_CODES,
  onReady,
  ref,
  style,
  children,
}: {
  onCode?: (text: string) => void;
  codes?: readonly BarcodeType[];
  /** Whether a picture can be taken now. */
  onReady?: (isReady: boolean) => void;
  ref?: Ref<Camera>;
  style?: StyleProp<ViewStyle>;
  /** What lies over the picture; without a camera there is nothing to aim at. */
  children?: ReactNode;
}) {
  const isSettled = useSettled();
  const [isMissing, setIsMissing] = useState(false);
  useEffect(() => {
    if (!isSettled) onReady?.(false);
  }, [isSettled, onReady]);
  // The camera keeps the function that it was given first.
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
