import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { pickTextFile } from '#/platform/textFile';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { followLanguage } from './actions/language';
import { applyImport, exportAllData, parseImport, shareExport } from './dataFile';
import { running } from './running';

/** Export and import of the user's data as a file, with their dialogs and toasts. */

/** Told when the work begins and when it has ended: ten years take a moment. */
type Busy = (isBusy: boolean) => void;

const reasonOf = (error: unknown, otherwise: string) =>
  error instanceof Error && error.message ? error.message : otherwise;

export async function saveDataFile(busy: Busy = () => undefined): Promise<void> {
  busy(true);
  try {
    const { uri, missing } = await exportAllData();
    await shareExport(uri);
    if (!missing.length) return;
    const message = t('exportData.incompleteMessage', { names: missing.join(', ') });
    showToast({ tone: 'warn', title: t('exportData.incomplete'), message });
  } catch (error) {
    const message = reasonOf(error, t('exportData.saveFailedMessage'));
    showToast({ tone: 'error', title: t('exportData.saveFailed'), message });
  } finally {
    busy(false);
  }
}

/** Answers whether the data of a file are here now. */
export async function loadDataFile(busy: Busy = () => undefined): Promise<boolean> {
  const refuse = (message: string) => {
    showToast({ tone: 'error', title: t('exportData.loadFailed'), message });
    return false;
  };
  try {
    const text = await pickTextFile();
    if (text === null) return false;
    const check = parseImport(text);
    if (!check.ok) return refuse(check.error);
    const isSure = await chooseOption({
      icon: 'download-outline',
      title: t('exportData.confirmTitle'),
      message: t('exportData.confirmMessage'),
      options: [
        { label: t('exportData.confirm'), icon: 'download-outline', tone: 'destructive', value: true },
      ],
    });
    if (!isSure) return false;
    busy(true);
    const count = await applyImport(check.envelope);
    if (!count) return refuse(t('exportData.errorNoData'));
    await followLanguage(running).catch(noteFailure);
    showToast({
      tone: 'success',
      title: t('exportData.loaded'),
      message: t('exportData.loadedMessage', { count }),
    });
    return true;
  } catch (error) {
    return refuse(reasonOf(error, t('exportData.loadFailedMessage')));
  } finally {
    busy(false);
  }
}
