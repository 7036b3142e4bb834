import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { settings } from '#/platform/settings';
import { shareText } from '#/platform/shareText';
import { getTemplateTypes } from '#/rules/household/cleaningCatalog';
import { cleaningPlanHtml } from '#/rules/household/printedPlan';
import { createSharedPlan, endSharedPlan } from '#/services/household/sharedPlan';
import { chooseOption } from '#/services/optionSheet';
import { printHtml } from '#/services/print';
import { showToast } from '#/services/toast';
import { addTemplate } from '#/state/actions/household';
import type { AppState } from '#/state/running';
import { withUndo } from '#/state/undo';

/** Lets the user choose a ready-made plan, and adds the chores that aren't in the list yet. */
export async function chooseTemplate(app: AppState): Promise<void> {
  const kind = await chooseOption({
    title: t('cleaning.template.title'),
    message: t('cleaning.template.message'),
    icon: 'albums-outline',
    options: getTemplateTypes().map(({ key, name }) => ({ label: pickText(name), value: key })),
  });
  if (!kind) return;
  let added = 0;
  withUndo(
    app,
    () => (added ? t('cleaning.template.added', { count: added }) : t('cleaning.template.none')),
    () => {
      added = addTemplate(app, kind);
    },
  );
}

/** Shares the link to the cleaning plan. The link stays the same, but the chores are updated first. */
export async function sharePlan(app: AppState): Promise<void> {
  const shared = await createSharedPlan(app.cleaning);
  if (!shared.ok) {
    showToast({
      tone: 'error',
      title: t('cleaning.share.errorTitle'),
      message: t(shared.error === 'no-backend' ? 'cleaning.share.noBackend' : 'cleaning.share.errorMsg'),
    });
    return;
  }
  const how = await shareText(t('cleaning.share.message', { url: shared.url })).catch(() => 'dismissed');
  if (how === 'copied')
    showToast({ message: t('cleaning.share.copied'), tone: 'success', icon: 'copy-outline' });
}

export async function stopSharing(): Promise<void> {
  const isSure = await chooseOption({
    title: t('cleaning.share.stopTitle'),
    message: t('cleaning.share.stopMsg'),
    options: [{ label: t('cleaning.more.stop'), tone: 'destructive', value: true }],
  });
  if (!isSure) return;
  const isEnded = await endSharedPlan();
  showToast({
    tone: isEnded ? 'success' : 'error',
    message: t(isEnded ? 'cleaning.share.stopped' : 'cleaning.share.stopFailed'),
  });
}

export async function printPlan(app: AppState): Promise<void> {
  const { ok } = await printHtml(cleaningPlanHtml(app.cleaning, settings.updatePageUrl), {
    fileName: t('cleaning.print.file'),
    dialogTitle: t('cleaning.print.share'),
  });
  if (!ok) showToast({ tone: 'error', message: t('cleaning.print.failed') });
}
