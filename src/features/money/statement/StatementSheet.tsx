import { memo, useMemo, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { facts } from '#/core/text';
import { categoryLook } from '#/data/money/categories';
import { fmtMoney } from '#/i18n/money';
import { pickText } from '#/i18n/pick';
import { months, t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { catDisplayLabel, findCategory, resolveBudgetCategory } from '#/rules/money/category';
import { findingsOf } from '#/rules/money/statement/findings';
import { type MatchedLine, matchLines } from '#/rules/money/statement/match';
import { merchantName } from '#/rules/money/statement/merchant';
import { lastAmountByKey } from '#/rules/money/statementInsights';
import { importModeForPeriod, statementPeriod, tellsAMonth } from '#/rules/money/summary';
import { saveMerchantRule } from '#/services/merchantRules';
import { chooseOption } from '#/services/optionSheet';
import { bookStatement, learnFromStatement } from '#/state/actions/statement';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { PillChoice } from '#/ui/choices/PillChoice';
import { Tick } from '#/ui/choices/Tick';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { type ReadStatement, useStatement } from './useStatement';

/** Brings a bank's statement into the budget. Nothing is written before the user has looked through it. */
export function StatementSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const statement = useStatement();
  const pasted = useDraft({ text: '' }, 'money-statement');
  return statement.read ? (
    <Review
      read={statement.read}
      visible={visible}
      onBack={statement.again}
      onClose={onClose}
      onTaken={pasted.clear}
    />
  ) : (
    <Source statement={statement} pasted={pasted} visible={visible} onClose={onClose} />
  );
}

function Source({
  statement: { problem, isReading, fromPdf, fromText },
  pasted: { draft, change },
  visible,
  onClose,
}: {
  statement: ReturnType<typeof useStatement>;
  pasted: Pick<ReturnType<typeof useDraft<{ text: string }>>, 'draft' | 'change'>;
  visible: boolean;
  onClose: () => void;
}) {
  const { once } = useOnce();
  return (
    <PageSheet visible={visible} onClose={onClose} title={t('budget.statement.title')}>
      <Remark icon="document-text-outline">{t('budget.statement.intro')}</Remark>
      {problem ? (
        <InColumn>
          <Words tone="danger" aria-live="polite">
            {problem}
          </Words>
        </InColumn>
      ) : null}
      {isReading ? (
        <View style={styles.reading}>
          <ActivityIndicator />
          <Words tone="secondary">{t('budget.statement.reading')}</Words>
        </View>
      ) : (
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="document-outline"
          title={t('budget.statement.pdf')}
          onPress={() => once(fromPdf)}
        />
      )}
      <Heading>{t('budget.statement.paste')}</Heading>
      <TextField
        multiline
        dictation={false}
        accessibilityLabel={t('budget.statement.rows')}
        placeholder={t('budget.statement.example')}
        value={draft.text}
        onChangeText={(text) => change({ text })}
      />
      <PrimaryButton
        variant="outline"
        fullWidth
        leadingIcon="list"
        title={t('budget.statement.readRows')}
        disabled={!draft.text.trim()}
        onPress={() => once(() => fromText(draft.text))}
      />
      <InColumn>
        <Words as="bodySmall" tone="secondary">
          {t('budget.statement.private')}
        </Words>
      </InColumn>
    </PageSheet>
  );
}

/** How many rows are added at a time. */
const PAGE = 60;

function Review({
  read,
  visible,
  onBack,
  onClose,
  onTaken,
}: {
  read: ReadStatement;
  visible: boolean;
  onBack: () => void;
  onClose: () => void;
  /** Called when the rows are in the budget, so that the pasted text can be deleted. */
  onTaken: () => void;
}) {
  const app = useApp();
  const { budget, accounts, subscriptions, statementInsights } = app;
  const { currency } = budget;
  const { once } = useOnce();
  const [accountId, setAccount] = useState(
    () => accounts.find(({ last4 }) => last4 && last4 === read.last4)?.id ?? null,
  );
  const [changed, setChanged] = useState<Record<string, { category?: string; include?: boolean }>>({});
  const [shown, setShown] = useState(PAGE);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the budget as it was when the statement came
  const matched = useMemo(() => matchLines(read.lines, budget, accountId), [read, accountId]);
  const found = useMemo(
    () => findingsOf(read.lines, { subscriptions, lastAmounts: lastAmountByKey(statementInsights) }),
    [read, subscriptions, statementInsights],
  );
  const lines = matched.map((line) => ({ ...line, category: changed[line.id]?.category ?? line.category }));
  // Rows that seem to be in the budget already are left out, unless the user ticks them.
  const isIn = ({ id, known }: MatchedLine) => changed[id]?.include ?? known === null;
  const chosen = lines.filter((line) => isIn(line) && line.known !== 'exact');
  const skipped = lines.filter(({ known }) => known === 'exact').length;
  const totalOf = (flow: string) =>
    fmtMoney(sum(chosen.filter((line) => line.flow === flow).map(({ amount }) => amount)), currency);
  const change = (id: string, part: { category?: string; include?: boolean }) =>
    setChanged((all) => ({ ...all, [id]: { ...all[id], ...part } }));

  async function take() {
    if (!chosen.length) return onClose();
    const days = chosen.map(({ day }) => ({ date: day }));
    const isPast = importModeForPeriod(days) === 'analyze';
    // A few days leave the limits as they are, so nothing is said of them.
    const few = tellsAMonth(days) ? '' : 'Few';
    const ended = statementPeriod(days)?.endKey;
    const month = ended ? months()[Number(ended.slice(5)) - 1] : t('budget.statement.lastMonth');
    const learn = { label: t('budget.statement.learn'), icon: 'analytics-outline', value: 'learn' };
    const book = { label: t('budget.statement.book'), icon: 'list', value: 'book' };
    const [first, second] = isPast ? [learn, book] : [book, learn];
    const way = await chooseOption({
      title: isPast ? t('budget.statement.ofMonth', { month }) : t('budget.statement.bookThese'),
      message: t(`budget.statement.${isPast ? 'learnFirst' : 'bookFirst'}${few}`),
      icon: 'document-text-outline',
      options: [{ ...first, tone: 'primary' }, second],
    });
    if (!way) return;
    const statement = { lines: chosen, alerts: found.alerts, accountId };
    onClose();
    onBack();
    onTaken();
    const count = chosen.length;
    if (way === 'book')
      withUndo(app, t('budget.statement.booked', { count }), () => bookStatement(app, statement));
    else
      withUndo(app, t(`budget.statement.learned${few}`, { count }), () => learnFromStatement(app, statement));
  }

  async function categorise(line: MatchedLine) {
    const category = await chooseOption({
      title: line.description,
      options: budget.categories.map((one) => ({
        label: catDisplayLabel(one),
        icon: categoryLook(one.key).icon,
        value: one.key,
      })),
    });
    if (!category) return;
    change(line.id, { category });
    void saveMerchantRule(merchantName(line.description), category);
  }

  return (
    <PageSheet
      visible={visible}
      onClose={onBack}
      title={t('budget.statement.found', { count: lines.length })}
      subtitle={t('budget.statement.sums', { spent: totalOf('out'), earned: totalOf('in') })}
      footer={
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="checkmark"
          title={t('budget.statement.take', { count: chosen.length })}
          onPress={() => once(take)}
        />
      }
    >
      {read.missing ? (
        <Remark icon="alert-circle-outline">
          {t('budget.statement.missing', { amount: fmtMoney(Math.abs(round(read.missing, 2)), currency) })}
        </Remark>
      ) : null}
      {skipped ? (
        <Remark icon="checkmark-done-outline">{t('budget.statement.skipped', { count: skipped })}</Remark>
      ) : null}
      {found.alerts.slice(0, 3).map((alert) => (
        <Remark key={`${alert.type} ${alert.key}`} icon="repeat">
          {pickText({ es: alert.message_es, en: alert.message_en })}
        </Remark>
      ))}
      {accounts.length ? (
        <InColumn>
          <Words as="h4" style={styles.question}>
            {t('budget.statement.account')}
          </Words>
          <PillChoice
            label={t('budget.statement.account')}
            value={accountId}
            onChange={(id) => setAccount(id === accountId ? null : id)}
            options={accounts.map(({ id, name, last4 }) => ({ key: id, label: facts(name, last4) }))}
          />
        </InColumn>
      ) : null}
      <Panel plain>
        {lines.slice(0, shown).map((line) => {
          const key = resolveBudgetCategory(budget.categories, line.category);
          return (
            <Row
              key={line.id}
              line={line}
              isIn={isIn(line) && line.known !== 'exact'}
              category={catDisplayLabel(findCategory(budget.categories, key)) || key}
              amount={fmtMoney(line.amount, currency)}
              onToggle={() => change(line.id, { include: !isIn(line) })}
              onCategory={() => void categorise(line)}
            />
          );
        })}
      </Panel>
      {lines.length > shown ? (
        <PrimaryButton
          variant="ghost"
          title={t('budget.statement.more', { count: lines.length - shown })}
          onPress={() => setShown(shown + PAGE)}
        />
      ) : null}
    </PageSheet>
  );
}

type RowProps = {
  line: MatchedLine;
  isIn: boolean;
  category: string;
  amount: string;
  onToggle: () => void;
  onCategory: () => void;
};

const isSame = (before: RowProps, after: RowProps) =>
  before.isIn === after.isIn &&
  before.category === after.category &&
  before.line.flow === after.line.flow &&
  before.line.known === after.line.known;

/** Memoised: a tick draws only its own row again. */
const Row = memo(function Row({ line, isIn, category, amount, onToggle, onCategory }: RowProps) {
  const { ink } = useAccentColours();
  const { description, day, flow, known } = line;
  const name = merchantName(description) || t('budget.statement.nameless');
  const about = flow === 'out' ? category : t(`budget.statement.flow.${flow}`);
  const tone = isIn ? undefined : 'secondary';
  return (
    <View style={styles.row}>
      <Tick done={isIn} label={name} onPress={known === 'exact' ? undefined : onToggle} />
      <Tappable
        onPress={flow === 'out' ? onCategory : undefined}
        accessibilityLabel={facts(name, about, amount)}
        style={styles.words}
      >
        <Words as="h4" lines={1} tone={tone}>
          {name}
        </Words>
        <Words as="bodySmall" tone="secondary">
          {facts(day && formatDate(day), about, known && t(`budget.statement.known.${known}`))}
        </Words>
      </Tappable>
      <Words as="h4" tone={tone} color={isIn && flow === 'in' ? ink : undefined}>
        {flow === 'in' ? `+${amount}` : amount}
      </Words>
    </View>
  );
}, isSame);

const styles = StyleSheet.create({
  question: { marginBottom: spacing.sm },
  reading: { alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.lg },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 60,
    paddingHorizontal: spacing.cardPad,
  },
  words: { flex: 1, paddingVertical: spacing.sm },
});
