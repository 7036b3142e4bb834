import { useEffect, useState } from 'react';
import { instead, noteFailure } from '#/core/failure';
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
  rememberPin,
  uploadBackup,
} from '#/services/backup/cloud';
import { CODE_LENGTH, getRecoveryCode, normalizeRecoveryCode } from '#/services/backup/identity';
import { rememberedPin } from '#/services/backup/remembered';
import { showToast } from '#/services/toast';
import { useStored } from '#/storage/stored';
import { askToDelete, askToReplace, askToRestore, askWhose, type Whose } from './questions';

export const MIN_PIN = 6;

/** For each reason why a restore can fail, the key of the message that says what to do. */
const REFUSALS: Partial<Record<BackupReason, 'wrongPin' | 'notFound' | 'damaged' | 'newer' | 'offline'>> = {
  'wrong-pin': 'wrongPin',
  'not-found': 'notFound',
  'bad-blob': 'damaged',
  'newer-version': 'newer',
  'fetch-failed': 'offline',
};

/** Returns the text for the form where code or PIN may be wrong, and shows any other failure as a toast. */
function sayWhyNotRestored({ reason }: Extract<BackupResult, { ok: false }>): string | null {
  const refusal = REFUSALS[reason];
  const title = refusal ? t(`backup.refused.${refusal}.title`) : t('backup.restoring.failed');
  const message = refusal ? t(`backup.refused.${refusal}.message`) : t('backup.restoring.later');
  if (refusal === 'wrongPin' || refusal === 'notFound') return `${title}. ${message}`;
  showToast({ tone: 'error', title, message });
  return null;
}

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

/** What was just restored: the user's own backup, somebody else's, or a file. */
type Restored = Whose | 'file' | null;

/** The code and PIN of a backup, as typed. */
export type Opening = { code: string; pin: string };

/** The state of the backup screen, and its actions. */
export function useBackup() {
  const [code, setCode] = useState('');
  /** The PIN that was typed here, or the one stored on the phone. */
  const [pin, setPin] = useState('');
  const [isRemembered, setRemembered] = useState(false);
  const [hasCopy, setHasCopy] = useState(false);
  const [step, setStep] = useState<BackupStep | null>(null);
  const [restored, setRestored] = useState<Restored>(null);
  const auto = useStored(autoBackup);
  const last = useStored(lastBackup);

  useEffect(() => {
    const start = async () => {
      setCode(await getRecoveryCode());
      const known = await rememberedPin.get();
      if (known) {
        setPin((typed) => typed || known);
        setRemembered(true);
      } else if ((await autoBackup.get()) === '1') await autoBackup.set(NEEDS_PIN);
    };
    start().catch(noteFailure);
  }, []);

  // Updated after every backup, also automatic ones. Without a connection the last known state stays.
  useEffect(() => {
    let isCurrent = true;
    void findCloudBackup(code).then((found) => isCurrent && setHasCopy(found ?? last > 0));
    return () => {
      isCurrent = false;
    };
  }, [code, last]);

  /** Returns whether automatic backups had to be turned off. */
  async function keepPin(chosen: string, remember: boolean): Promise<boolean> {
    setPin(chosen);
    setRemembered(remember);
    if (remember) return rememberPin(chosen).then(() => false);
    await rememberedPin.forget();
    if (auto === '1') await autoBackup.set('0');
    return auto === '1';
  }

  async function send(chosen: string): Promise<BackupResult | null> {
    const result = await uploadBackup({ pin: chosen, tell: setStep });
    if (result.ok || result.reason !== 'elsewhere') return result;
    setStep(null);
    return (await askToReplace()) ? uploadBackup({ pin: chosen, replaces: true, tell: setStep }) : null;
  }

  async function backUp(chosen = pin, remember = isRemembered) {
    setStep('gather');
    try {
      // The copy in the cloud still opens with the PIN before: until there is a new one, that is the one to keep.
      if (!hasCopy) setPin(chosen);
      const result = await send(chosen);
      if (!result) return;
      if (!result.ok) {
        const why = result.reason === 'no-backend' ? 'noBackend' : 'message';
        const message = t(`backup.failed.${why}`);
        return showToast({ tone: 'error', title: t('backup.failed.title'), message });
      }
      const isAutoOff = await keepPin(chosen, remember).catch(instead(false));
      setHasCopy(true);
      sayBackedUp({ left: result.skippedLargeKeys?.length ?? 0, isAutoOff });
    } finally {
      setStep(null);
    }
  }

  async function turnAutoOn(chosen = pin) {
    try {
      await keepPin(chosen, true);
    } catch {
      const message = t('backup.autoOff.notKept');
      return showToast({ tone: 'error', title: t('backup.autoOff.title'), message });
    }
    void autoBackup.set('1');
    const message = t('backup.autoOn.message', { brand: t('brand.name') });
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

  /** Returns a message if code or PIN have to be corrected, otherwise null. */
  async function restore(typed: Opening): Promise<string | null> {
    const asked = normalizeRecoveryCode(typed.code);
    const whose = asked === code ? 'own' : await askWhose();
    if (!whose || !(await askToRestore(whose, asked !== code))) return null;
    const isOwn = whose === 'own';
    setStep('fetch');
    try {
      const result = await downloadAndRestore({ code: asked, pin: typed.pin, isOwn, tell: setStep });
      if (!result.ok) return sayWhyNotRestored(result);
      if (isOwn) {
        setCode(asked);
        setPin(typed.pin);
        setHasCopy(true);
        void import('#/state/actions/couple').then((couple) => couple.tellOfOlderCopy()).catch(noteFailure);
      }
      setRestored(whose);
      const message = t('backup.restoring.doneMessage');
      showToast({ tone: 'success', title: t('backup.restoring.done'), message });
      return null;
    } finally {
      setStep(null);
    }
  }

  return {
    code,
    pin,
    isRemembered,
    isAuto: auto === '1',
    needsPin: auto === NEEDS_PIN,
    hasCopy,
    last,
    step,
    restored,
    setRestored,
    backUp,
    turnAutoOn,
    turnAutoOff: () => void autoBackup.set('0'),
    deleteCopy,
    restore,
  };
}

export type Backup = ReturnType<typeof useBackup>;

export const isWhole = ({ code, pin }: Opening): boolean =>
  normalizeRecoveryCode(code).length >= CODE_LENGTH && pin.length >= MIN_PIN;
