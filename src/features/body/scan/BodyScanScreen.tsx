import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { sexToGender } from '#/data/body/muscles';
import type { ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { t, tx } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { fmtGirth, girthInputToCm, girthUnit } from '#/i18n/units';
import { CameraView, useCameraPermissions } from '#/platform/camera';
import { vibrate } from '#/platform/haptics';
import { pickImageForVision } from '#/platform/images';
import { deletePicture } from '#/platform/pixels';
import { type BodyScan, estimateBodyFromMasks, estimateBodyFromTape, type ScanView } from '#/rules/body/fat';
import { findPerson, prepareModel, unloadModel } from '#/services/body';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { saveBodyScan } from '#/state/actions/body';
import { useApp, useLoaded } from '#/state/app';
import { running } from '#/state/running';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { type Camera, takePicture } from '#/ui/camera/LiveCamera';
import { PillChoice } from '#/ui/choices/PillChoice';
import { DecimalField } from '#/ui/fields/DecimalField';
import { useBackHandler } from '#/ui/screen/backHandler';
import { FILL } from '#/ui/screen/layout';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Facts } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { Lying } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { CaptureStage } from './CaptureStage';
import { ScanFigure } from './Figure';
import { PreflightStage } from './PreflightStage';
import { useAutoScan } from './useAutoScan';
import { useCountdown } from './useCountdown';
import { sayDigit, sayScan, saySentence, setScanVoice, soundCheck, stopScanVoice } from './voice';
import { reasonText } from './words';

type Step = 'intro' | 'sound' | 'preflight' | 'front' | 'side' | 'working' | 'result' | 'tape';

/** Seconds to walk away from the phone and to turn round. */
const BY_HAND = 10;
/** How long the picture stands still after a photo was taken. */
const FREEZE_MS = 420;
const WORKING_MS = 1300;
/** The figure with its three tapes, before the scan. */
const FIGURE = 300;
const NOTES = { 'far-front': 'farFront', 'far-side': 'farSide', 'distance-mismatch': 'mismatch' } as const;

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** The steps of the analysis, shown one after another. */
function Working() {
  const [line, setLine] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setLine((now) => (now + 1) % 4), WORKING_MS);
    return () => clearInterval(timer);
  }, []);
  return (
    <Hill>
      <ActivityIndicator color="#FFFFFF" />
      <Words as="h2" center aria-live="polite">
        {tx(`bodyScan.working.${line}`)}
      </Words>
    </Hill>
  );
}

/** Checks whether the user can hear the instructions from where they will stand. */
function SoundCheck({ onDone }: { onDone: (state: 'heard' | 'dismissed') => void }) {
  const [isFailed, setFailed] = useState(false);
  const speak = () => void sayScan('no-person', { urgent: true }).then((end) => setFailed(end === 'failed'));
  // biome-ignore lint/correctness/useExhaustiveDependencies: it speaks once without a tap
  useEffect(() => {
    const timer = setTimeout(speak, 350);
    return () => {
      clearTimeout(timer);
      stopScanVoice();
    };
  }, []);
  return (
    <Hill>
      <Words as="displayMedium">{t('bodyScan.sound.title')}</Words>
      <Words as="bodyLarge">{t(isFailed ? 'bodyScan.sound.failed' : 'bodyScan.sound.why')}</Words>
      {!isFailed && (
        <PrimaryButton tone="white" title={t('bodyScan.sound.yes')} onPress={() => onDone('heard')} />
      )}
      {!isFailed && <PrimaryButton variant="secondary" title={t('bodyScan.sound.again')} onPress={speak} />}
      <PrimaryButton
        variant="secondary"
        title={t('bodyScan.sound.no')}
        onPress={() => {
          setScanVoice(false);
          onDone('dismissed');
        }}
      />
    </Hill>
  );
}

function Tape({
  onResult,
  who,
}: {
  onResult: (scan: BodyScan) => void;
  who: { sex: string; heightCm: number };
}) {
  const units = useApp().profile?.units;
  const [typed, setTyped] = useState<Record<'neck' | 'waist' | 'hip', number | null>>({
    neck: null,
    waist: null,
    hip: null,
  });
  const [problem, setProblem] = useState('');
  const compute = () => {
    const [neckCm, waistCm, hipCm] = [typed.neck, typed.waist, typed.hip].map((one) =>
      girthInputToCm(one, units),
    );
    const result = estimateBodyFromTape({ ...who, neckCm: neckCm!, waistCm: waistCm!, hipCm: hipCm! });
    if (result.ok) onResult(result.scan);
    else setProblem(t('bodyScan.badTape'));
  };
  return (
    <>
      <InColumn>
        <Words tone="secondary">{t('bodyScan.tape.how')}</Words>
      </InColumn>
      {(['neck', 'waist', 'hip'] as const).map((name) => (
        <DecimalField
          key={name}
          label={t(`bodyScan.stage.${name}`)}
          accessibilityLabel={t(`bodyScan.stage.${name}`)}
          suffix={girthUnit(units)}
          value={typed[name]}
          onChange={(value) => {
            setProblem('');
            setTyped((all) => ({ ...all, [name]: value }));
          }}
        />
      ))}
      {problem ? (
        <InColumn>
          <Words tone="danger" role="alert">
            {problem}
          </Words>
        </InColumn>
      ) : null}
      <PrimaryButton size="lg" title={t('bodyScan.tape.compute')} onPress={compute} />
    </>
  );
}

/** The last measurements, without the one that is shown above them. */
function Earlier({ withoutLast = false }: { withoutLast?: boolean }) {
  const { measurements } = useApp().body;
  const before = measurements.slice(withoutLast ? -6 : -5, withoutLast ? -1 : undefined).reverse();
  if (!before.length) return null;
  return (
    <>
      <Heading>{t('bodyScan.result.history')}</Heading>
      <Lying>
        {before.map((old) => (
          <Thing
            key={old.id ?? old.dateISO}
            title={
              old.dateISO
                ? writeDate(new Date(old.dateISO), { day: 'numeric', month: 'short', year: 'numeric' })
                : '–'
            }
            trailing={<Words as="numeric">{`${figure(old.bodyFatPct, 1)} %`}</Words>}
          />
        ))}
      </Lying>
    </>
  );
}

function Result({ scan, onAgain }: { scan: BodyScan; onAgain: () => void }) {
  const { profile } = useApp();
  const [isSaved, setSaved] = useState(false);
  const { once, busy } = useOnce();
  const units = profile?.units;
  const { neckCm, waistCm, hipCm, bodyFatPct, category, confidenceNotes, method } = scan;
  async function save() {
    const isKept = await saveBodyScan(running.state, scan);
    setSaved(isKept);
    showToast(
      isKept
        ? { tone: 'success', message: t('bodyScan.result.saved') }
        : { tone: 'error', message: t('bodyScan.result.unsaved') },
    );
  }
  return (
    <>
      <Hill>
        <BigNumber unit="%">{figure(bodyFatPct, 1)}</BigNumber>
        <Words as="h3">{t('bodyScan.result.title')}</Words>
        <Words as="bodyLarge">{t(`bodyScan.category.${category}`)}</Words>
        <PrimaryButton
          tone="white"
          disabled={isSaved}
          loading={busy}
          leadingIcon={isSaved ? 'checkmark' : undefined}
          title={isSaved ? t('bodyScan.result.saved') : t('common.save')}
          onPress={() => once(save)}
        />
        <PrimaryButton variant="secondary" title={t('bodyScan.result.again')} onPress={onAgain} />
      </Hill>
      <Remark icon="information-circle-outline">
        {t(method === 'tape' ? 'bodyScan.result.tapeAbout' : 'bodyScan.result.about')}
      </Remark>
      {confidenceNotes.map((note) => (
        <Remark key={note} icon="body-outline">
          {t(`bodyScan.note.${NOTES[note]}`)}
        </Remark>
      ))}
      <Heading>{t('bodyScan.result.girths')}</Heading>
      <Facts
        items={[
          { label: t('bodyScan.stage.neck'), value: fmtGirth(neckCm, units) },
          { label: t('bodyScan.stage.waist'), value: fmtGirth(waistCm, units) },
          ...(hipCm ? [{ label: t('bodyScan.stage.hip'), value: fmtGirth(hipCm, units) }] : []),
        ]}
      />
      <Earlier withoutLast={isSaved} />
    </>
  );
}

/** Estimates the body fat percentage from two photos, which never leave the phone, or from measurements with a tape. */
export function BodyScanScreen(_: ScreenProps<'BodyScan'>) {
  const { profile } = useApp();
  const isRead = useLoaded('profile', 'body');
  const [step, setStep] = useState<Step>('intro');
  const [formula, setFormula] = useState<'f' | 'm' | null>(null);
  const [message, setMessage] = useState('');
  const [scan, setScan] = useState<BodyScan | null>(null);
  const [isAuto, setAuto] = useState(true);
  const [isTaking, setTaking] = useState(false);
  const [isExplaining, setExplaining] = useState(false);
  const [facing, setFacing] = useState<'front' | 'back'>('front');
  const [permission, askForCamera] = useCameraPermissions();
  const [hasCamera, setHasCamera] = useState(true);
  const camera = useRef<Camera>(null);
  const front = useRef<string | null>(null);
  const taking = useRef(false);
  /** Increased when the user goes back, so that an analysis still running is ignored. */
  const visit = useRef(0);
  const { once, busy } = useOnce();
  const heightCm = Number(profile?.heightCm) || 0;
  const sex = profile?.sex === 'f' || profile?.sex === 'm' ? profile.sex : formula;
  const isCapturing = step === 'front' || step === 'side';

  const dropFront = () => {
    deletePicture(front.current);
    front.current = null;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only on leaving
  useEffect(
    () => () => {
      visit.current++;
      dropFront();
      stopScanVoice();
      unloadModel();
    },
    [],
  );

  async function analyse(frontPhoto: string, sidePhoto: string) {
    setStep('working');
    setMessage('');
    const visitAtStart = visit.current;
    const isGone = () => visitAtStart !== visit.current;
    try {
      const frontMask = await findPerson(frontPhoto);
      if (isGone()) return;
      const sideMask = await findPerson(sidePhoto);
      if (isGone()) return;
      const result = estimateBodyFromMasks({ front: frontMask, side: sideMask, heightCm, sex });
      if (result.ok) {
        setScan(result.scan);
        setStep('result');
        dropFront();
        return;
      }
      const why = reasonText(result.reason);
      setMessage(why);
      // The next photo is only taken when the instruction has been spoken to its end.
      setExplaining(true);
      void saySentence(why).finally(() => setExplaining(false));
      if (result.reason.startsWith('side-')) return setStep('side');
      dropFront();
      setStep('intro');
    } catch (error) {
      if (isGone()) return;
      console.warn('The photos could not be measured', error);
      dropFront();
      setMessage(t('bodyScan.noModel'));
      setStep('intro');
    } finally {
      deletePicture(sidePhoto);
    }
  }

  function accept(uri: string, view: ScanView) {
    setMessage('');
    if (view === 'front') {
      dropFront();
      front.current = uri;
      setStep('side');
    } else if (front.current) void analyse(front.current, uri);
  }

  async function capture(): Promise<boolean> {
    if (taking.current || !isCapturing) return false;
    taking.current = true;
    setTaking(true);
    setMessage('');
    vibrate(30);
    const [photo] = await Promise.all([takePicture(camera.current, { quality: 0.9 }), wait(FREEZE_MS)]);
    taking.current = false;
    setTaking(false);
    if (!photo?.uri) {
      setMessage(t('bodyScan.noPhoto'));
      return false;
    }
    void sayScan(step === 'front' ? 'front-done' : 'side-done', { urgent: true });
    accept(photo.uri, step as ScanView);
    return true;
  }

  const auto = useAutoScan({
    camera,
    enabled: isCapturing && hasCamera && isAuto && !isTaking && !isExplaining,
    capture,
    step,
  });
  const byHand = useCountdown(BY_HAND, () => void capture(), sayDigit);
  const digit = auto.digit ?? byHand.digit;

  async function start() {
    setMessage('');
    if (!heightCm) return setMessage(t('bodyScan.needHeight'));
    if (!sex) return setMessage(t('bodyScan.needSex'));
    const allowed =
      permission?.granted ||
      (await askForCamera().then(
        ({ granted }) => granted,
        () => false,
      ));
    setHasCamera(Boolean(allowed));
    dropFront();
    if (!(await prepareModel())) {
      setMessage(t('bodyScan.noModel'));
      return setStep('tape');
    }
    if (!allowed) return setStep('front');
    // Whoever went on without the voice is asked again: it may have been for one time only.
    const isHeard = (await soundCheck.get())?.state === 'heard';
    setScanVoice(true);
    setStep(isHeard ? 'preflight' : 'sound');
  }

  function toTape() {
    byHand.stop();
    auto.cancel();
    auto.keepTrying();
    stopScanVoice();
    dropFront();
    setMessage(heightCm ? '' : t('bodyScan.needHeight'));
    setStep('tape');
  }

  function shoot() {
    if (digit !== null) {
      auto.cancel();
      return byHand.stop();
    }
    auto.keepTrying();
    setAuto(false);
    byHand.start();
  }

  const pick = () =>
    void pickImageForVision({ base64: false, quality: 1 })
      .then((image) => {
        if (!image.canceled && isCapturing) accept(image.uri, step as ScanView);
      })
      .catch(() => setMessage(t('bodyScan.noPhoto')));

  const toIntro = () => {
    visit.current++;
    byHand.stop();
    stopScanVoice();
    dropFront();
    setMessage('');
    setStep('intro');
  };
  useBackHandler(step === 'intro' ? undefined : toIntro);

  if (step === 'preflight' || isCapturing) {
    return (
      <View style={[FILL, styles.stage]}>
        {hasCamera && <CameraView ref={camera} facing={facing} style={FILL} />}
        {step === 'preflight' ? (
          <PreflightStage camera={camera} onGo={() => setStep('front')} onClose={toIntro} />
        ) : (
          <CaptureStage
            {...auto}
            view={step as ScanView}
            digit={digit}
            isAuto={isAuto}
            isTaking={isTaking}
            hasCamera={hasCamera}
            isMirror={facing === 'front'}
            gender={sex === 'f' ? 'female' : 'male'}
            message={message}
            onClose={toIntro}
            onShoot={shoot}
            onGallery={pick}
            onFlip={() => setFacing(facing === 'front' ? 'back' : 'front')}
            onToggleAuto={() => {
              byHand.stop();
              setAuto(!isAuto);
            }}
            onTape={toTape}
            onKeepTrying={auto.keepTrying}
          />
        )}
      </View>
    );
  }

  const needsFormula = isRead && profile?.sex !== 'f' && profile?.sex !== 'm';
  const formulas = needsFormula && (
    <InColumn>
      <Words tone="secondary" style={styles.question}>
        {t('bodyScan.intro.formula')}
      </Words>
      <PillChoice
        label={t('bodyScan.intro.formula')}
        value={formula}
        onChange={(chosen) => {
          setFormula(chosen);
          setMessage('');
        }}
        options={[
          { key: 'f', label: t('bodyScan.intro.her') },
          { key: 'm', label: t('bodyScan.intro.his') },
        ]}
      />
    </InColumn>
  );
  // The height may have been filled in meanwhile, in the profile.
  const isAnswered = heightCm > 0 && message === t('bodyScan.needHeight');
  const notice =
    message && !isAnswered ? (
      <InColumn>
        <Words tone="danger" role="alert">
          {message}
        </Words>
        {!heightCm && (
          <PrimaryButton
            variant="secondary"
            title={t('bodyScan.toProfile')}
            onPress={() => navigate('Profile')}
            style={styles.question}
          />
        )}
      </InColumn>
    ) : null;
  return (
    <Screen
      title={t('bodyScan.title')}
      subtitle={t('bodyScan.subtitle')}
      onBack={step === 'intro' ? undefined : toIntro}
    >
      {step === 'intro' && (
        <>
          <Hill>
            <Words as="displayMedium">{t('bodyScan.intro.title')}</Words>
            <Words as="bodyLarge">{t('bodyScan.intro.how')}</Words>
            <View style={{ height: FIGURE }}>
              <ScanFigure height={FIGURE} gender={sexToGender(profile?.sex)} color="#FFFFFF" />
            </View>
            <PrimaryButton
              tone="white"
              size="lg"
              loading={busy}
              title={t('bodyScan.intro.start')}
              onPress={() => once(start)}
            />
            <PrimaryButton variant="secondary" title={t('bodyScan.intro.tape')} onPress={toTape} />
          </Hill>
          {notice}
          {formulas}
          <Remark icon="lock-closed-outline">{t('bodyScan.intro.private')}</Remark>
          {isRead && <Earlier />}
        </>
      )}
      {step === 'sound' && (
        <SoundCheck
          onDone={(state) => {
            void soundCheck.set({ v: 1, state, atMs: Date.now() });
            setStep('preflight');
          }}
        />
      )}
      {step === 'working' && <Working />}
      {step === 'result' && scan && <Result scan={scan} onAgain={toIntro} />}
      {step === 'tape' && (
        <>
          <Heading>{t('bodyScan.tape.title')}</Heading>
          {notice}
          {formulas}
          {heightCm && sex ? (
            <Tape
              who={{ sex, heightCm }}
              onResult={(found) => {
                setScan(found);
                setStep('result');
              }}
            />
          ) : (
            !notice && (
              <InColumn>
                <Words tone="danger">{t('bodyScan.needSex')}</Words>
              </InColumn>
            )
          )}
        </>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  stage: { backgroundColor: '#0B1B2E' },
  question: { marginBottom: spacing.sm },
});
