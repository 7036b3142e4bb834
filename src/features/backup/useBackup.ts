import { useEffect, useState } from 'react';
import { t } from '#/i18n/t';
import {
  autoBackup,
  type BackupReason,
  type BackupResult,
  type BackupStep,
  deleteCloudBackup,
  downloadAndRestore,
  findCloudBackup,
  lastBackup,
  NEEDS_PIN,
  uploadBackup,
} from '#/services/backup/cloud';
import { CODE_LENGTH, getRecoveryCode, normalizeRecoveryCode } from '#/services/backup/identity';
import { rememberedPin } from '#/services/backup/remembered';
import { shareCode } from '#/services/backup/shareCode';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { isInhabited } from '#/state/inhabited';
import { useStored } from '#/storage/stored';

export const MIN_PIN = 6;

const brand = () => t('brand.name');

/** Why a restore failed, in words that tell what can be done. */
const REFUSALS: Partial<Record<BackupReason, 'wrongPin' | 'notFound' | 'damaged' | 'newer' | 'offline'>> = {
  'wrong-pin': 'wrongPin',
  'not-found': 'notFound',
  'bad-blob': 'damaged',
  'newer-version': 'newer',
  'fetch-failed': 'offline',
};

function sayWhyNotRestored({ reason }: Extract<BackupResult, { ok: false }>) {
  const refusal = REFUSALS[reason];
  const title = refusal ? t(`backup.refused.${refusal}.title`) : t('backup.restoring.failed');
  const message = refusal ? t(`backup.refused.${refusal}.message`) : t('backup.restoring.later');
  showToast({ tone: 'error', title, message });
}

const askToDelete = () =>
  chooseOption({
    icon: 'trash-outline',
    title: t('backup.deleting.title'),
    message: t('backup.deleting.message'),
    options: [
      { label: t('backup.deleting.confirm'), icon: 'trash-outline', tone: 'destructive', value: true },
    ],
  });

const askToReplace = () =>
  chooseOption({
    icon: 'cloud-upload-outline',
    title: t('backup.replacing.title'),
    message: t('backup.replacing.message'),
    options: [
      { label: t('backup.replacing.confirm'), icon: 'cloud-upload', tone: 'destructive', value: true },
    ],
  });

type Whose = 'own' | 'other';

/** On a phone on which somebody lives, a copy may be anybody's. Null when the user has thought better of it. */
async function askWhose(): Promise<Whose | null> {
  if (!(await isInhabited())) return 'own';
  return chooseOption<Whose>({
    icon: 'person-circle-outline',
    title: t('backup.whose.title'),
    message: t('backup.whose.message'),
    options: [
      { label: t('backup.whose.own'), icon: 'checkmark', value: 'own' },
      { label: t('backup.whose.other'), icon: 'people-outline', value: 'other' },
    ],
  });
}

const askToRestore = (whose: Whose) =>
  chooseOption({
    icon: 'cloud-download-outline',
    title: t('backup.restoring.title'),
    message: t(whose === 'own' ? 'backup.restoring.message' : 'backup.restoring.messageOther'),
    options: [
      {
        label: t('backup.restoring.confirm'),
        icon: 'cloud-download-outline',
        tone: 'destructive',
        value: true,
      },
    ],
  });

function sayBackedUp({ left, isAutoOff }: { left: number; isAutoOff: boolean }) {
  const message = [
    t('backup.done.message'),
    left > 0 && t('backup.done.left', { count: left }),
    isAutoOff && t('backup.done.autoOff'),
  ];
  showToast({
    tone: 'success',
    title: t('backup.done.title'),
    message: message.filter(Boolean).join('\n\n'),
  });
}

/** Whose life has just been put on this phone: out of their own copy, somebody else's, or a file. */
type Restored = Whose | 'file' | null;

/** All that the backup screen knows and can do. */
export function useBackup() {
  const [code, setCode] = useState('');
  const [pin, setPin] = useState('');
  const [isRemembered, setRemembered] = useState(false);
  const [hasCopy, setHasCopy] = useState(false);
  const [step, setStep] = useState<BackupStep | null>(null);
  const [restored, setRestored] = useState<Restored>(null);
  const auto = useStored(autoBackup);
  const isAuto = auto === '1';
  const last = useStored(lastBackup);

  useEffect(() => {
    const start = async () => {
      const own = await getRecoveryCode();
      setCode(own);
      const known = await rememberedPin.get();
      if (known) {
        setPin((typed) => typed || known);
        setRemembered(true);
      } else if ((await autoBackup.get()) === '1') await autoBackup.set(NEEDS_PIN);
    };
    start().catch(() => undefined);
  }, []);

  // Asked again after every copy, also one that was made by itself. Without a connection the last one counts.
  useEffect(() => {
    let isCurrent = true;
    void findCloudBackup(code).then((found) => isCurrent && setHasCopy(found ?? last > 0));
    return () => {
      isCurrent = false;
    };
  }, [code, last]);

  const share = () => shareCode(code);

  /** Answers whether automatic backups had to end with it. */
  async function keepPin(): Promise<boolean> {
    if (isRemembered) return rememberedPin.set(pin).then(() => false);
    await rememberedPin.forget();
    if (isAuto) await autoBackup.set('0');
    return isAuto;
  }

  async function backUp() {
    if (pin.length < MIN_PIN) {
      const message = t('backup.pinMissing.message', { min: MIN_PIN });
      return showToast({ tone: 'warn', title: t('backup.pinMissing.title'), message });
    }
    setStep('gather');
    try {
      const isAutoOff = await keepPin().catch(() => false);
      let result = await uploadBackup({ pin, tell: setStep });
      if (!result.ok && result.reason === 'elsewhere') {
        setStep(null);
        if (!(await askToReplace())) return;
        setStep('gather');
        result = await uploadBackup({ pin, replaces: true, tell: setStep });
      }
      if (!result.ok) {
        const message = t(
          result.reason === 'no-backend' ? 'backup.failed.noBackend' : 'backup.failed.message',
        );
        return showToast({ tone: 'error', title: t('backup.failed.title'), message });
      }
      setHasCopy(true);
      sayBackedUp({ left: result.skippedLargeKeys?.length ?? 0, isAutoOff });
    } finally {
      setStep(null);
    }
  }

  async function setAuto(isOn: boolean) {
    if (!isOn) return void autoBackup.set('0');
    if (pin.length < MIN_PIN) {
      const message = t('backup.pinFirst.message', { min: MIN_PIN });
      return showToast({ tone: 'warn', title: t('backup.pinFirst.title'), message });
    }
    try {
      await rememberedPin.set(pin);
    } catch {
      const message = t('backup.autoOff.notKept');
      return showToast({ tone: 'error', title: t('backup.autoOff.title'), message });
    }
    setRemembered(true);
    void autoBackup.set('1');
    const message = t('backup.autoOn.message', { brand: brand() });
    showToast({ tone: 'success', title: t('backup.autoOn.title'), message, durationMs: 5000 });
  }

  async function deleteCopy() {
    if (!(await askToDelete())) return;
    const isGone = await deleteCloudBackup(code);
    if (isGone) setHasCopy(false);
    showToast({
      tone: isGone ? 'success' : 'error',
      title: t(isGone ? 'backup.deleting.done' : 'backup.deleting.failed'),
      message: t(isGone ? 'backup.deleting.doneMessage' : 'backup.deleting.failedMessage'),
    });
  }

  async function restore(typedCode: string, typedPin: string) {
    const asked = normalizeRecoveryCode(typedCode);
    if (asked.length < CODE_LENGTH || typedPin.length < MIN_PIN) {
      const message = t('backup.restoring.missing');
      return showToast({ tone: 'warn', title: t('backup.restoring.missingTitle'), message });
    }
    const whose = asked === code ? 'own' : await askWhose();
    if (!whose || !(await askToRestore(whose))) return;
    setStep('fetch');
    try {
      const result = await downloadAndRestore({
        code: asked,
        pin: typedPin,
        isOwn: whose === 'own',
        tell: setStep,
      });
      if (!result.ok) return sayWhyNotRestored(result);
      if (whose === 'own') {
        setCode(asked);
        setPin(typedPin);
        setHasCopy(true);
      }
      setRestored(whose);
      const message = t('backup.restoring.doneMessage');
      showToast({ tone: 'success', title: t('backup.restoring.done'), message });
    } finally {
      setStep(null);
    }
  }

  return {
    code,
    pin,
    setPin,
    isRemembered,
    setRemembered,
    isAuto,
    needsPin: auto === NEEDS_PIN,
    setAuto,
    hasCopy,
    last,
    step,
    restored,
    setRestored,
    share,
    backUp,
    deleteCopy,
    restore,
  };
}

export type Backup = ReturnType<typeof useBackup>;
