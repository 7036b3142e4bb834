import { useIsFocused } from '@react-navigation/core';
import { type Ref, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/t';
import { CameraView } from '#/platform/camera';
import { readBarcode } from '#/rules/food/barcode';
import { FILL } from '#/ui/layout';
import { Words } from '#/ui/Words';

/** The codes that are printed on food. */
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

/** The back camera, a new one whenever its screen is looked at and none when it isn't. It tells every product code. */
export function LiveCamera({
  onCode,
  onReady,
  ref,
  style,
}: {
  onCode?: (code: string) => void;
  /** Whether a picture can be taken now. */
  onReady?: (isReady: boolean) => void;
  ref?: Ref<Camera>;
  style?: StyleProp<ViewStyle>;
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
    const code = readBarcode(data);
    if (code) tell.current?.(code);
  }).current;

  return (
    <View style={[styles.stage, style]}>
      {isSettled ? (
        <CameraView
          ref={ref}
          facing="back"
          style={FILL}
          barcodeScannerSettings={onCode ? { barcodeTypes: [...PRODUCT_CODES] } : undefined}
          onBarcodeScanned={onCode ? read : undefined}
          onCameraReady={() => onReady?.(true)}
          onMountError={() => setIsMissing(true)}
        />
      ) : null}
      {isMissing ? (
        <Words center color="#FFFFFF" style={styles.missing}>
          {t('vision.noCamera')}
        </Words>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { overflow: 'hidden', backgroundColor: '#0B0D10', justifyContent: 'center' },
  missing: { paddingHorizontal: 28 },
});
