/*
 * Shows the monthly total of all subscriptions on a card, and the full screen when the card is
 * expanded. The number of subscriptions decides both the subtitle and the content, so with none
 * the card shows a hint instead of a zero.
 */
import { View } from 'react-native';
import { t } from '#/i18n/t';
import { monthlyOfAll } from '#/rules/money/subscriptions/subscriptions';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { createCode } from '#/ui/code';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

/**
 * The import is dynamic, so the screen's code isn't part of what the widget itself imports. It is
 * created once, outside the component, so rendering again doesn't make a new one.
 */
const screen = createCode(() => import('./SubscriptionsScreen').then((m) => m.SubscriptionsScreen));

const COLOR = SECTION_ACCENTS.economia.light;

/** What all subscriptions cost in a month. */
export function SubscriptionsWidget() {
  const { subscriptions, budget } = useApp();
  const count = subscriptions.length;
  return (
    <WidgetShell
      iconName="repeat-outline"
      color={COLOR}
      title={t('subscriptions.title')}
      subtitle={count ? t('subscriptions.widget.active', { count }) : t('subscriptions.widget.none')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {count ? (
        <View>
          <Words as="caption" tone="secondary">
            {t('subscriptions.widget.perMonth')}
          </Words>
          <BigMoney
            size="numericHuge"
            whole
            amount={monthlyOfAll(subscriptions)}
            currency={budget.currency}
          />
        </View>
      ) : (
        <Words tone="secondary">{t('subscriptions.widget.hint')}</Words>
      )}
    </WidgetShell>
  );
}
