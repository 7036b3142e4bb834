import { LinearGradient } from 'expo-linear-gradient';
import { type RefObject, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import {
  evaluatePreflight,
  isPreflightFail,
  mergePreflight,
  PREFLIGHT_ORDER,
  type PreflightVerdicts,
  preflightBlockers,
} from '#/rules/body/preflight';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import type { Camera } from '#/ui/camera/LiveCamera';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { GlassButton, GlassCard } from './CameraControls';
import { useGlances } from './useGlances';
import { verdictText } from './words';

const LOOKS = 2;
/** If everything is fine, the scan continues after this time, which is enough to read the result. */
const GO_MS = 1100;
const SIGNS = { light: 'sunny-outline', backdrop: 'images-outline', spot: 'locate-outline' } as const;

/** Examines two pictures of the place where the user will stand. */
function usePreflight(camera: RefObject<Camera | null>) {
  const [round, setRound] = useState(0);
  const [verdicts, setVerdicts] = useState<PreflightVerdicts | null>(null);
  const looks = useRef<PreflightVerdicts[]>([]);
  useGlances(
    camera,
    verdicts === null,
    (scene) => {
      looks.current.push(evaluatePreflight(scene));
      const [first, second] = looks.current;
      if (looks.current.length >= LOOKS) setVerdicts(mergePreflight(first!, second!));
    },
    round,
  );
  const again = () => {
    looks.current = [];
    setVerdicts(null);
    setRound(round + 1);
  };
  return { verdicts, again };
}

/** Checks the light, the background and whether anybody is in the way, before the user walks away from the phone. */
export function PreflightStage({
  camera,
  onGo,
  onClose,
}: {
  camera: RefObject<Camera | null>;
  onGo: () => void;
  onClose: () => void;
}) {
  const insets = useSafeAreaInsets();
  const { verdicts, again } = usePreflight(camera);
  const isClear = verdicts !== null && !preflightBlockers(verdicts).length;
  const go = useRef(onGo);
  go.current = onGo;
  useEffect(() => {
    if (!isClear) return;
    const timer = setTimeout(() => go.current(), GO_MS);
    return () => clearTimeout(timer);
  }, [isClear]);
  return (
    <View style={FILL}>
      <LinearGradient
        colors={['rgba(11,27,46,0.85)', 'rgba(11,27,46,0.1)', 'rgba(11,27,46,0.85)']}
        style={[FILL, styles.untouched]}
      />
      <View style={[styles.head, { paddingTop: insets.top + spacing.md }]}>
        <GlassButton icon="chevron-back" label={t('common.close')} onPress={onClose} />
      </View>
      <Words as="displayMedium" center color="#FFFFFF" style={styles.aim}>
        {t('bodyScan.preflight.aim')}
      </Words>
      <View style={[styles.foot, { paddingBottom: insets.bottom + spacing.lg }]}>
        <GlassCard>
          {PREFLIGHT_ORDER.map((check) => {
            const verdict = verdicts?.[check];
            const fails = verdict !== undefined && isPreflightFail(verdict);
            return (
              <View key={check} accessible style={styles.row}>
                <Icon
                  name={fails ? 'alert-circle' : verdict ? 'checkmark-circle' : SIGNS[check]}
                  size={22}
                  color={fails ? '#FFC24B' : verdict ? '#6FE8B8' : '#FFFFFF'}
                />
                <Words as="h4" color="#FFFFFF" style={styles.name}>
                  {t(`bodyScan.preflight.${check}`)}
                </Words>
                <Words as="bodySmall" color="#FFFFFF" style={styles.grow}>
                  {verdict ? verdictText(check, verdict) : t('bodyScan.preflight.reading')}
                </Words>
              </View>
            );
          })}
          <PrimaryButton
            tone="white"
            title={t(
              !verdicts ? 'common.skip' : isClear ? 'bodyScan.preflight.go' : 'bodyScan.preflight.anyway',
            )}
            onPress={onGo}
          />
          {verdicts && !isClear && (
            <GlassButton icon="refresh" title={t('bodyScan.preflight.again')} onPress={again} />
          )}
        </GlassCard>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  head: { flexDirection: 'row', paddingHorizontal: spacing.md },
  aim: { marginTop: spacing.md, paddingHorizontal: spacing.xl },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 36 },
  name: { width: 76 },
  grow: { flex: 1 },
});
