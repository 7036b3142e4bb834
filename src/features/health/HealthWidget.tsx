import { StyleSheet, View } from 'react-native';
import { lastDays } from '#/core/days';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { roughCount } from '#/rules/health/rough';
import { bodyToday } from '#/rules/home/body';
import { STEPS_GOAL as GOAL } from '#/rules/mood/pile';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { Ring } from '#/ui/charts/Progress';
import { createCode } from '#/ui/code';
import { Dashed } from '#/ui/surfaces/Panel';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./HealthScreen').then((m) => m.HealthScreen));

const COLOR = SECTION_ACCENTS.bienestar.light;

function Invitation() {
  return (
    <Dashed style={styles.invitation}>
      <Icon name="link-outline" size={20} />
      <Words tone="secondary">{t('health.widget.expand')}</Words>
    </Dashed>
  );
}

/** Who must not be urged to move reads how many steps it was, and nothing of those that are missing. */
const OnlySteps = ({ steps }: { steps: number }) => (
  <BigNumber unit={t('health.widget.steps')}>{figure(steps, 0)}</BigNumber>
);

function Steps({ steps, kcal }: { steps: number; kcal: number }) {
  return (
    <View style={styles.body}>
      <Ring share={steps / GOAL} size={74} thickness={8}>
        <Words as="h4" maxFontSizeMultiplier={1.1}>
          {steps < GOAL ? figure(steps) : roughCount(steps)}
        </Words>
        <Words as="caption" tone="secondary" maxFontSizeMultiplier={1.1}>
          {t('health.widget.steps')}
        </Words>
      </Ring>
      <View style={styles.words}>
        <Words as="h4">
          {steps < GOAL ? t('health.widget.left', { steps: GOAL - steps }) : t('health.widget.reached')}
        </Words>
        {kcal ? <Words tone="secondary">{t('health.widget.kcal', { kcal })}</Words> : null}
      </View>
    </View>
  );
}

/** Today's steps, counted by the phone. */
export function HealthWidget() {
  const app = useApp();
  const today = useToday();
  const { mustNotMoveMore } = app.limits;
  const { steps, activeKcal } = bodyToday(app, today);
  // Just after midnight, a phone that counts steps has none yet.
  const isKnown = steps + activeKcal > 0 || lastDays(today, 3).some((day) => app.healthDaily[day]?.steps);
  const goal = mustNotMoveMore ? undefined : t('health.widget.goal', { goal: GOAL });
  return (
    <WidgetShell
      iconName="walk-outline"
      color={COLOR}
      title={t('health.widget.title')}
      subtitle={isKnown ? goal : t('health.widget.connect')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {!isKnown ? (
        <Invitation />
      ) : mustNotMoveMore ? (
        <OnlySteps steps={steps} />
      ) : (
        <Steps steps={steps} kcal={activeKcal} />
      )}
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  body: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  words: { flex: 1 },
  invitation: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
});
