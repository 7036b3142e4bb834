import { StyleSheet } from 'react-native';
import { t } from '#/i18n/t';
import { type AiReport, REPORT_REASONS, reportAIContent } from '#/services/assistant/talk';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** A small button for reporting a bad answer of the AI. The report is only stored on this device. */
export function ReportAIButton({ source, snippet }: Pick<AiReport, 'source' | 'snippet'>) {
  const { textSecondary } = useColors();
  async function report() {
    const reason = await chooseOption({
      title: t('assistantChat.report.title'),
      message: t('assistantChat.report.why'),
      icon: 'flag-outline',
      cancelLabel: t('common.cancel'),
      options: REPORT_REASONS.map((value) => ({ value, label: t(`assistantChat.report.${value}`) })),
    });
    if (!reason) return;
    await reportAIContent({ source, reason, snippet });
    showToast({
      tone: 'success',
      title: t('assistantChat.report.thanks'),
      message: t('assistantChat.report.kept'),
    });
  }
  return (
    <ScalePressable
      accessibilityLabel={t('assistantChat.report.label')}
      hitSlop={12}
      onPress={() => void report()}
      style={styles.row}
    >
      <Icon name="flag-outline" size={14} color={textSecondary} />
      <Words as="bodySmall" tone="secondary">
        {t('assistantChat.report.name')}
      </Words>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: spacing.xs },
});
