import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const COLOR = SECTION_ACCENTS.herramientas.light;

const screen = createCode(() => import('./SmartCaptureScreen').then((m) => m.SmartCaptureScreen));

/** Opens the camera, and shows the last photo that was read. */
export function CaptureWidget() {
  const { visionScans } = useAppLater();
  const latest = textOr(visionScans[0]?.title);
  return (
    <WidgetShell
      iconName="sparkles-outline"
      color={COLOR}
      title={t('smartCapture.title')}
      subtitle={t('smartCapture.widget.note')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <Words tone="secondary" lines={latest ? 1 : undefined}>
        {latest || t('smartCapture.widget.text')}
      </Words>
    </WidgetShell>
  );
}
