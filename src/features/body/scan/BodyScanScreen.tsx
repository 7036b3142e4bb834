import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { sexToGender } from '#/data/body/muscles';
import type { ScreenProps } from '#/data/routes';
import { t, tx } from '#/i18n/t';
import { useCameraPermissions } from '#/platform/camera';
import type { BodyScan, ScanView } from '#/rules/body/fat';
import { prepareModel } from '#/services/body';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { dropDraft, useDraft } from '#/ui/forms/useDraft';
import { useBackHandler } from '#/ui/screen/backHandler';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { FORGOTTEN_MS } from '#/ui/sheets/useOpenings';
import { Hill } from '#/ui/surfaces/Hill';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { ScanFigure } from './Figure';
import { Earlier, Result } from './Result';
import { type CameraSettings, Shooting } from './Shooting';
import { SoundCheck } from './SoundCheck';
import { NO_GIRTHS, Tape } from './Tape';
import { useBodyPhotos } from './useBodyPhotos';
import { setScanVoice, soundCheck, stopScanVoice } from './voice';

type Step = 'intro' | 'sound' | 'preflight' | ScanView | 'working' | 'result' | 'tape';

const WORKING_MS = 1300;
/** The height of the figure shown before the scan. */
const FIGURE = 300;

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

/** An error message. If the height is missing, there is a button that opens the profile. */
function Notice({ text, needsHeight }: { text: string; needsHeight: boolean }) {
  if (!text) return null;
  return (
    <InColumn>
      <Words tone="danger" role="alert">
        {text}
      </Words>
      {needsHeight && (
        <PrimaryButton
          variant="secondary"
          title={t('bodyScan.toProfile')}
          onPress={() => navigate('Profile')}
          style={styles.question}
        />
      )}
    </InColumn>
  );
}

type Formula = 'f' | 'm';

/** Asks for the sex if it isn't in the profile, because the formula depends on it. */
function FormulaChoice({
  value,
  onChange,
}: {
  value: Formula | null;
  onChange: (chosen: Formula | null) => void;
}) {
  return (
    <InColumn>
      <Words tone="secondary" style={styles.question}>
        {t('bodyScan.intro.formula')}
      </Words>
      <PillChoice<Formula | null>
        label={t('bodyScan.intro.formula')}
        value={value}
        onChange={onChange}
        options={[
          { key: 'f', label: t('bodyScan.intro.her') },
          { key: 'm', label: t('bodyScan.intro.his') },
        ]}
      />
    </InColumn>
  );
}

/** The draft of the girths, until something was made of them. */
const GIRTHS = 'girths';

/** Estimates the body fat percentage from two photos, which never leave the phone, or from measurements with a tape. */
export function BodyScanScreen(_: ScreenProps<'BodyScan'>) {
  const { profile, limits } = useApp();
  const isRead = useLoaded('profile', 'body');
  const [step, setStep] = useState<Step>('intro');
  const [formula, setFormula] = useState<Formula | null>(null);
  const [message, setMessage] = useState('');
  const [scan, setScan] = useState<BodyScan | null>(null);
  const [settings, setSettings] = useState<CameraSettings>({ isAuto: true, facing: 'front' });
  const [permission, askForCamera] = useCameraPermissions();
  const [hasCamera, setHasCamera] = useState(true);
  const { once, busy } = useOnce();
  const heightCm = Number(profile?.heightCm) || 0;
  const { draft: girths, change: setGirths } = useDraft(NO_GIRTHS, GIRTHS, { keptFor: FORGOTTEN_MS });
  // The formula was made for adults.
  // Nor does it help who weighs too little, or had an eating disorder.
  const unfit = limits.isPregnant
    ? 'pregnant'
    : limits.isMinor
      ? 'minor'
      : limits.mustNotLose && limits.mustNotMoveMore
        ? 'unmeasured'
        : null;
  const isKnown = profile?.sex === 'f' || profile?.sex === 'm';
  const sex = isKnown ? (profile.sex as Formula) : formula;
  const show = (found: BodyScan) => {
    dropDraft(GIRTHS);
    setScan(found);
    setStep('result');
  };
  const photos = useBodyPhotos({ heightCm, sex }, { onStep: setStep, onProblem: setMessage, onScan: show });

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
    photos.forget();
    if (!(await prepareModel())) {
      setMessage(t('bodyScan.noModel'));
      return setStep('tape');
    }
    if (!allowed) return setStep('front');
    // If the user has continued without sound, the next scan checks it again, because that may have been an exception.
    const isHeard = (await soundCheck.get())?.state === 'heard';
    setScanVoice(true);
    setStep(isHeard ? 'preflight' : 'sound');
  }
  function leaveFor(next: 'intro' | 'tape', why = '') {
    stopScanVoice();
    photos.forget();
    setMessage(why);
    setStep(next);
  }
  const toIntro = () => leaveFor('intro');
  const toTape = () => leaveFor('tape', heightCm ? '' : t('bodyScan.needHeight'));
  useBackHandler(step === 'intro' ? undefined : toIntro);

  if (step === 'preflight' || step === 'front' || step === 'side') {
    return (
      <Shooting
        step={step}
        settings={settings}
        hasCamera={hasCamera}
        isExplaining={photos.isExplaining}
        gender={sex === 'f' ? 'female' : 'male'}
        message={message}
        onSettings={(change) => setSettings((now) => ({ ...now, ...change }))}
        onProblem={setMessage}
        onPlaced={() => setStep('front')}
        onPhoto={photos.add}
        onTape={toTape}
        onClose={toIntro}
      />
    );
  }

  // The message about the missing height disappears once it was added in the profile.
  const problem = heightCm > 0 && message === t('bodyScan.needHeight') ? '' : message;
  const questions = (
    <>
      <Notice text={problem} needsHeight={!heightCm} />
      {isRead && !isKnown && (
        <FormulaChoice
          value={formula}
          onChange={(chosen) => {
            setFormula(chosen);
            setMessage('');
          }}
        />
      )}
    </>
  );
  return (
    <Screen
      title={t('bodyScan.title')}
      subtitle={t('bodyScan.subtitle')}
      onBack={step === 'intro' ? undefined : toIntro}
    >
      {step === 'intro' && unfit && (
        <>
          <Hill>
            <Words as="displayMedium">{t(`bodyScan.intro.${unfit}`)}</Words>
            <Words as="bodyLarge">{t(`bodyScan.intro.${unfit}Why`)}</Words>
          </Hill>
          {isRead && <Earlier />}
        </>
      )}
      {step === 'intro' && !unfit && (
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
          {questions}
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
          {questions}
          {heightCm && sex ? (
            <Tape who={{ sex, heightCm }} typed={girths} onTyped={setGirths} onResult={show} />
          ) : (
            !problem && (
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

const styles = StyleSheet.create({ question: { marginBottom: spacing.sm } });
