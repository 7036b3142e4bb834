import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { facts } from '#/core/text';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { registroLogStats, registroSummary } from '#/rules/records/books';
import type { RegistroBook } from '#/rules/records/record';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { dimensions, spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./RegistrosScreen').then((m) => m.RegistrosScreen));

/** Today's entries in a book, or else its total. */
function lineOf(book: RegistroBook, currency: string, today = dayKey()): string {
  const write = (amount: number) => fmtMoney(amount, currency);
  const ofToday = book.entries.filter(({ date }) => date === today);
  const sum = ofToday.reduce((all, { amount = 0 }) => all + amount, 0);
  if (ofToday.length) {
    const said = t('registros.widget.today', { count: ofToday.length });
    return book.type === 'log' ? said : facts(said, `${sum > 0 ? '+' : ''}${write(sum)}`);
  }
  if (book.type === 'log') {
    const { count } = registroLogStats(book);
    return count
      ? facts(t('registros.meetings', { count }), t('registros.widget.noneToday'))
      : t('registros.noEntries');
  }
  const { total, count } = registroSummary(book);
  return count
    ? facts(`${write(total)} ${t('registros.summary.thisMonth')}`, t('registros.widget.noneToday'))
    : t('registros.empty.book');
}

/** The first record book: its balance and today's entries. */
export function RegistrosWidget() {
  const { registros, budget } = useApp();
  const today = useToday();
  const [book, ...others] = registros;
  const currency = currencySymbol(book?.currency || budget.currency);
  return (
    <WidgetShell
      iconName="book"
      color={SECTION_ACCENTS.economia.light}
      title={t('registros.title')}
      subtitle={t('registros.widget.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      {({ expand }) =>
        book ? (
          <View>
            <View style={styles.row}>
              <Words as="h4" lines={1} style={styles.name}>
                {book.name || t('registros.untitled')}
              </Words>
              {others.length ? <Words tone="tertiary">{`+${others.length}`}</Words> : null}
              {book.type === 'money' ? (
                <Words as="h3" lines={1} style={styles.sum}>
                  {fmtMoney(registroSummary(book, { period: 'all' }).balance, currency)}
                </Words>
              ) : null}
            </View>
            <Words tone="secondary" lines={1}>
              {lineOf(book, currency, today)}
            </Words>
          </View>
        ) : (
          <Tappable accessibilityLabel={t('registros.widget.empty')} onPress={expand} style={styles.first}>
            <Words tone="secondary">{t('registros.widget.empty')}</Words>
          </Tappable>
        )
      }
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  first: { minHeight: dimensions.touchMin, justifyContent: 'center', marginVertical: -spacing.sm },
  name: { flexShrink: 1 },
  sum: { marginLeft: 'auto' },
});
