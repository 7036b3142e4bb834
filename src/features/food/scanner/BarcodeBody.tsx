/*
 * Shows one of three views for a barcode, chosen from the state that the scanner hands in: a
 * loading panel, a panel for a missing product, or the live camera. A code seen by the camera goes
 * to the scanner's read, and the next render follows its busy and isMissing flags. The component
 * keeps no scan state of its own; only the measured width of the viewfinder is held here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { CameraGate } from '#/ui/camera/CameraGate';
import { LiveCamera } from '#/ui/camera/LiveCamera';
import { ScanFrame } from '#/ui/camera/ScanFrame';
import { Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { Shelf } from '../camera/Pictures';
import { LoadingPanel } from './LoadingPanel';
import { NotFound } from './NotFound';
import type { Scanner } from './useScanner';

function Viewfinder({ onCode, embedded }: { onCode: (code: string) => void; embedded: boolean }) {
  // The width stays 0 until the first layout, and the frame is not drawn before then. After it, a
  // window 300 wide gets a frame of 204 (0.68), or of 135 (0.45) when embedded, because the
  // embedded window is much lower than it is wide.
  const [width, setWidth] = useState(0);
  return (
    <View
      accessible
      role="img"
      aria-label={t('food.scanner.barcode.viewfinderA11y')}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.window, embedded && styles.low]}
    >
      <LiveCamera onCode={onCode} style={styles.camera}>
        <View style={styles.frame}>{width > 0 && <ScanFrame size={width * (embedded ? 0.45 : 0.68)} />}</View>
      </LiveCamera>
    </View>
  );
}

/** The camera that reads a barcode as soon as it sees one. */
export function BarcodeBody({
  scanner,
  onAddCustom,
  embedded = false,
}: {
  scanner: Scanner;
  onAddCustom: () => void;
  embedded?: boolean;
}) {
  // The order of the checks below matters: busy is tested before isMissing, so a lookup in
  // progress shows the loading panel even if isMissing is still set.
  const { busy, isMissing, isUnasked, code, read, again, choose } = scanner;
  const canSee = useHasAI();
  if (busy) return <LoadingPanel code={code} />;
  if (isMissing) {
    return (
      <NotFound
        title={t(isUnasked ? 'food.scanner.notFound.unasked' : 'food.scanner.notFound.title')}
        what={code}
        onAddCustom={onAddCustom}
        ways={[
          ...(canSee
            ? [
                {
                  title: t('food.scanner.action.takePhoto'),
                  icon: 'camera-outline',
                  // Taking a photo is offered only if useHasAI is true; searching by name and
                  // scanning again are there in either case.
                  onPress: () => choose('product'),
                },
              ]
            : []),
          { title: t('food.scanner.action.searchName'), icon: 'search', onPress: () => choose('manual') },
          { title: t('food.scanner.action.scanAnother'), icon: 'barcode-outline', onPress: again },
        ]}
      />
    );
  }
  return (
    <CameraGate
      why={t('food.scanner.camera')}
      picture={embedded ? undefined : Shelf}
      instead={{
        icon: 'pencil-outline',
        title: t('food.scanner.byName'),
        onPress: () => choose('manual'),
      }}
    >
      <Viewfinder onCode={read} embedded={embedded} />
      <Words as="bodySmall" tone="secondary" center>
        {t('food.scanner.barcode.hint')}
      </Words>
    </CameraGate>
  );
}

const styles = StyleSheet.create({
  window: { aspectRatio: 1, borderRadius: radius.xl, overflow: 'hidden', marginTop: spacing.xs },
  low: { aspectRatio: 1.6 },
  camera: { flex: 1 },
  frame: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
