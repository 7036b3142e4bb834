import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { readDate } from '#/core/days';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { countWord } from '#/i18n/countWord';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { fmtTimeLocale, shortDay } from '#/i18n/time';
import type { MailFind } from '#/rules/money/mail/routing';
import { noAiText } from '#/services/ai/needAI';
import { canConnectMail } from '#/services/mail/accounts';
// Also needed in the separate window in which the sign-in page returns to this address.
import '#/services/mail/signIn';
import { lastMailSync } from '#/services/mail/purchases';
import { chooseOption } from '#/services/optionSheet';
import { takeMail } from '#/state/actions/mail';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { radius, spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';
import { ReviewRow } from '../review/ReviewRow';
import { useReview } from '../review/useReview';
import { Closed, Front, IN_ENVELOPE } from './Envelope';
import { useMail } from './useMail';

/** The height above the letter. A short letter still reaches down into the envelope. */
const BESIDES = 280;

const PINK = '#D14B8F';
/** The colours of the ticks, depending on where a purchase is added. */
const TICKS = {
  budget: { size: 36, color: PINK, icon: 'cart' },
  income: { size: 36, color: PINK, icon: 'arrow-down' },
  bill: { size: 36, color: '#7C5BD1', icon: 'calendar' },
  debt: { size: 36, color: '#E0533F', icon: 'card' },
} as const;

const tickOf = ({ target, flow }: MailFind) => {
  if (target.kind === 'budget') return TICKS[flow === 'in' ? 'income' : 'budget'];
  return TICKS[target.kind === 'bill' ? 'bill' : 'debt'];
};

/** Purchases and payments found in the user's e-mails, shown as a letter to look through. */
export function EmailSyncScreen(_: ScreenProps<'EmailSync'>) {
  const mail = useMail();
  const { accounts, read, busy } = mail;
  return accounts?.length && read.finds.length && !busy ? <Found mail={mail} /> : <Waiting mail={mail} />;
}

type Mail = ReturnType<typeof useMail>;

/** The connected accounts. A tap opens the options to add or remove one. */
function Accounts({ mail }: { mail: Mail }) {
  const accounts = mail.accounts ?? [];
  if (!accounts.length) return null;
  const [only] = accounts;
  const label =
    accounts.length === 1
      ? t('mail.readOnly', { address: only! })
      : t('mail.accounts', { count: accounts.length });
  async function change() {
    const chosen = await chooseOption({
      title: t('mail.accountsTitle'),
      options: [
        { value: '', label: t('mail.another'), icon: 'add', tone: 'primary' },
        ...accounts.map((address) => ({
          value: address,
          label: t('mail.remove', { address }),
          icon: 'close-circle-outline',
        })),
      ],
    });
    if (chosen === '') await mail.connect();
    else if (chosen) await mail.disconnect(chosen);
  }
  return (
    <Tappable accessibilityLabel={label} onPress={() => void change()} style={styles.accounts}>
      <Words as="bodySmall" tone="secondary">
        {label}
      </Words>
      <Icon name="chevron-down" size={14} />
    </Tappable>
  );
}

/** The text and the button while there are no purchases to show. */
function sayWaiting({ accounts, read, hasRead, problem, busy }: Mail, last: string | null, canRead: boolean) {
  if (!canConnectMail) return { title: t('mail.soon'), words: t('mail.soonWhy') };
  if (!accounts) return { title: '', words: '' };
  if (!accounts.length && !canRead) return { title: t('mail.lead'), words: noAiText(), action: undefined };
  if (!accounts.length) return { title: t('mail.lead'), words: t('mail.leadWhy'), action: 'connect' };
  if (busy) return { title: t('mail.reading'), words: '' };
  if (problem) return { title: t('mail.failed'), words: problem, action: 'again' };
  if (read.locked.length)
    return {
      title: t('mail.locked', { address: read.locked[0]! }),
      words: t('mail.lockedWhy'),
      action: 'signIn',
    };
  const when = readDate(last);
  return {
    title: hasRead ? t('mail.none') : '',
    words: when ? t('mail.last', { when: `${shortDay(when)}, ${fmtTimeLocale(when)}` }) : '',
    action: 'again',
  };
}

function Waiting({ mail }: { mail: Mail }) {
  const { once, busy } = useOnce();
  const { title, words, action } = sayWaiting(mail, useStored(lastMailSync), useHasAI());
  const isIn = Boolean(mail.accounts?.length);
  return (
    <Screen
      accent={PINK}
      title={t('mail.title')}
      subtitle={t('mail.subtitle')}
      footer={
        <Closed>
          {canConnectMail ? (
            <Words as="bodySmall" center>
              {t('mail.private')}
            </Words>
          ) : null}
          {action ? (
            <PrimaryButton
              size="lg"
              tone="white"
              fullWidth
              loading={busy && action === 'again'}
              leadingIcon={action === 'connect' ? 'add' : action === 'again' ? 'sync' : 'log-in-outline'}
              title={t(`mail.${action as 'connect'}`)}
              onPress={() => (action === 'again' ? once(mail.sync) : void mail.connect())}
            />
          ) : null}
        </Closed>
      }
    >
      <View style={styles.sky} />
      <InColumn>
        <View style={styles.words} aria-live="polite">
          <Words as="displayMedium">{title}</Words>
          {words ? (
            <Words as="bodyLarge" tone="secondary">
              {words}
            </Words>
          ) : null}
          {isIn ? <Accounts mail={mail} /> : null}
        </View>
      </InColumn>
    </Screen>
  );
}

function Found({ mail }: { mail: Mail }) {
  const app = useApp();
  const { surface } = useColors();
  const { height } = useWindowDimensions();
  const { once } = useOnce();
  const { finds, count: read } = mail.read;
  const { lines, chosen, out, isIn, onToggle, onCategory, categoryOf } = useReview(finds);
  const { currency } = app.budget;

  function aboutOf(line: MailFind): string {
    const { target, flow, day, known, isForeign } = line;
    const date = day && shortDay(day);
    if (isForeign) return facts(date, t('statement.foreign'));
    if (known) return facts(date, t('mail.known'));
    switch (target.kind) {
      case 'bill':
        return t('mail.bill', { day: date });
      case 'owed':
        return t(`mail.${target.isMore ? 'owedMore' : 'owed'}`, { name: target.debtName });
      case 'repaid':
      case 'returned':
        return t(`mail.${target.kind}`, { name: target.debtName });
      default:
        if (flow === 'in') return t('mail.refund');
        return facts(flow === 'out' ? categoryOf(line) : t('statement.flow.transfer'), date);
    }
  }

  // Purchases that are already in the budget needn't be shown again. Other unticked ones appear again the next time.
  const known = out.filter((line) => line.known);
  const count = chosen.length;
  const take = () =>
    mail.settle([...chosen, ...known], count ? t('mail.taken', { count }) : t('mail.knownGone'), () =>
      takeMail(app, chosen),
    );
  return (
    <Screen
      accent={PINK}
      title={t('mail.title')}
      subtitle={t('mail.subtitle')}
      right={<RoundButton icon="sync" label={t('mail.again')} onPress={() => void mail.sync()} />}
      footer={
        <Front>
          <PrimaryButton
            size="lg"
            tone="white"
            fullWidth
            leadingIcon="checkmark"
            disabled={!count && !known.length}
            title={known.length && !count ? t('mail.dropKnown') : t('mail.take', { count })}
            onPress={() => once(take)}
          />
        </Front>
      }
    >
      <View style={styles.sky} />
      <InColumn>
        <View style={styles.words}>
          <Words as="displayMedium">
            {t('mail.found', {
              count: lines.length,
              word: countWord(lines.length),
              emails: t('mail.emails', { count: read }),
            })}
          </Words>
          <Accounts mail={mail} />
        </View>
      </InColumn>
      <View style={[styles.letter, { backgroundColor: surface, minHeight: height - BESIDES }]}>
        {lines.map((line) => {
          const { id, description, amount, flow, target, isForeign } = line;
          const isIncome = target.kind === 'budget' && flow === 'in';
          const written = fmtMoney(amount, isForeign ? line.currency : currency);
          return (
            <ReviewRow
              key={id}
              id={id}
              name={description}
              about={isIn(line) ? aboutOf(line) : facts(written, aboutOf(line))}
              amount={isIncome ? `+${written}` : written}
              isIncome={isIncome}
              isIn={isIn(line)}
              onToggle={isForeign ? undefined : onToggle}
              onPress={target.kind === 'budget' && flow === 'out' && !isForeign ? onCategory : undefined}
              tick={tickOf(line)}
              instead={
                <PillButton
                  title={t('mail.discard')}
                  label={t('mail.discardName', { name: description })}
                  onPress={() => mail.settle([line], t('mail.discarded', { name: description }))}
                />
              }
            />
          );
        })}
        <Words as="bodySmall" tone="secondary" center style={styles.end}>
          {t('mail.kept')}
        </Words>
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  sky: { height: 28 },
  words: { gap: 8 },
  accounts: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6, minHeight: 32 },
  letter: {
    marginHorizontal: 8,
    borderTopLeftRadius: radius.xl,
    borderTopRightRadius: radius.xl,
    paddingTop: spacing.sm,
    paddingBottom: IN_ENVELOPE,
    marginBottom: -64,
  },
  end: { paddingTop: spacing.md, paddingHorizontal: 60 },
});
