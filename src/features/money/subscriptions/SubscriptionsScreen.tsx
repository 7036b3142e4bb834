/*
 * Shows the whole subscriptions page: the cost and garland on top, then the coming charges,
 * overlaps, the full list and various findings. The screen holds two pieces of state, the
 * subscription being edited and the one being cancelled, and each opens its own sheet; the
 * sections only report taps that set them. One list sorted by yearly cost feeds both the garland
 * and the rows, so a tap on a bulb can be turned into a scroll position. Nothing but the title bar
 * and closed sheets appears until the subscriptions are loaded.
 */
import { useMemo, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { addDays, type DayKey, parseDay } from '#/core/days';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { t, weekdays } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { total } from '#/rules/money/amount';
import type { Subscription } from '#/rules/money/record';
import { nextRenewal } from '#/rules/money/subscriptions/renewal';
import {
  isUnused,
  monthlyOfAll,
  overlapsOf,
  serviceKind,
  type Upcoming,
  upcoming,
  yearly,
  yearlyOfAll,
} from '#/rules/money/subscriptions/subscriptions';
import { markUsed } from '#/state/actions/wealth';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Beside } from '#/ui/text/Beside';
import { BigMoney } from '#/ui/text/BigMoney';
import { Heading } from '#/ui/text/Heading';
import { isTextLarge } from '#/ui/text/textGrowth';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { SmallBulb } from './Bulb';
import { CancelSheet } from './CancelSheet';
import { FromStatements, Overlaps, Suggested, WorthALook } from './Findings';
import { BareCable, Garland } from './Garland';
import { SubscriptionSheet } from './SubscriptionSheet';
import { everyOf, nameOf, payOf, useOf } from './words';

/**
 * The least height of a row, which showRow also uses to estimate where a row is. Rows that grow
 * taller, for example with large text, make that estimate fall short.
 */
const ROW = 62;

/** All subscriptions: their yearly cost, the next charges, and which ones could be cancelled. */
export function SubscriptionsScreen({ route, embedded = false }: ScreenProps<'Subscriptions'>) {
  const { subscriptions, budget, activeDays } = useApp();
  const { currency } = budget;
  // Without this check, the invitation for people without subscriptions could show up while the
  // stored ones are still being read.
  const isRead = useLoaded('subscriptions');
  const today = useToday();
  // The route's parameter only sets the initial state, so the form opens with the screen and
  // doesn't come back after it is closed.
  const [edited, setEdited] = useState<Partial<Subscription> | 'new' | null>(
    route?.params?.add ? 'new' : null,
  );
  const [leaving, setLeaving] = useState<Subscription | null>(null);
  const page = useRef<ScrollView>(null);
  // A ref is enough, because the value is only read on a tap and a change needs no new rendering.
  const listTop = useRef(0);
  // Sorts a copy, since sort works in place and would otherwise reorder the array in the app's
  // state.
  const dearestFirst = useMemo(
    () => [...subscriptions].sort((a, b) => yearly(b) - yearly(a)),
    [subscriptions],
  );
  const overlaps = useMemo(() => overlapsOf(subscriptions), [subscriptions]);
  const add = () => setEdited('new');

  // The fork is the kind of the first overlap that contains the subscription, whether as the one
  // to keep or as one to drop. Bulbs of the same kind then hang from one point; without an overlap
  // it is undefined and the bulb gets its own cord.
  const lights = dearestFirst.map((one) => ({
    id: one.id,
    name: nameOf(one),
    annual: yearly(one),
    icon: serviceKind(one.name).icon,
    isOff: isUnused(one, activeDays),
    fork: overlaps.find(({ keep, drop }) => keep.id === one.id || drop.some(({ id }) => id === one.id))?.kind,
  }));
  const showRow = (id: string) => {
    // The shared bulb of a long garland carries the id of its dearest member. With ten
    // subscriptions that is index 7, the eighth row.
    const at = dearestFirst.findIndex((one) => one.id === id);
    // An expanded widget can't scroll to the row, so the form opens instead.
    if (embedded) setEdited(dearestFirst[at]!);
    // Stops two rows early, so that the row isn't right at the upper edge. For index 7 the target
    // is the top of the list plus 7 × 62 − 124, which is 310.
    page.current?.scrollTo({ y: listTop.current + at * ROW - 2 * ROW, animated: true });
  };

  return (
    <Screen
      ref={page}
      embedded={embedded}
      title={t('subscriptions.title')}
      right={<RoundButton icon="add" label={t('subscriptions.add')} onPress={add} />}
    >
      {!isRead ? null : subscriptions.length ? (
        <Hill embedded={embedded}>
          <View>
            <Words as="h4">{t('subscriptions.year')}</Words>
            <View style={styles.year}>
              <BigMoney amount={yearlyOfAll(subscriptions)} currency={currency} />
              <Words as="bodyLarge" tone="secondary">
                {t('subscriptions.month', { amount: fmtWhole(monthlyOfAll(subscriptions), currency) })}
              </Words>
            </View>
          </View>
          <Garland lights={lights} currency={currency} embedded={embedded} onPress={showRow} />
        </Hill>
      ) : (
        <Hill embedded={embedded}>
          <Words as="displayMedium">{t('subscriptions.noneYet')}</Words>
          <Words tone="secondary">{t('subscriptions.noneYetWhy')}</Words>
          <BareCable embedded={embedded} />
          <PrimaryButton tone="white" leadingIcon="add" title={t('subscriptions.add')} onPress={add} />
        </Hill>
      )}
      {isRead ? (
        <>
          <Soon subscriptions={subscriptions} currency={currency} today={today} onCancel={setLeaving} />
          <Overlaps overlaps={overlaps} onCancel={setLeaving} />
          {subscriptions.length ? (
            <View
              style={styles.all}
              onLayout={({ nativeEvent }) => {
                // Sections above the list can appear or change height, and onLayout then reports
                // the new position.
                listTop.current = nativeEvent.layout.y;
              }}
            >
              <Heading right={t('subscriptions.all.perYear')}>{t('subscriptions.all.title')}</Heading>
              <Panel>
                {dearestFirst.map((one) => (
                  <Row
                    key={one.id}
                    of={one}
                    currency={currency}
                    today={today}
                    onPress={() => setEdited(one)}
                  />
                ))}
              </Panel>
            </View>
          ) : null}
          <FromStatements />
          <WorthALook />
          <Suggested onAdd={setEdited} />
          {subscriptions.length ? (
            <PrimaryButton
              variant="secondary"
              fullWidth
              leadingIcon="add"
              title={t('subscriptions.add')}
              onPress={add}
            />
          ) : null}
          <InColumn>
            <Words as="bodySmall" tone="secondary">
              {t('subscriptions.note')}
            </Words>
          </InColumn>
        </>
      ) : null}
      <SubscriptionSheet of={edited} onClose={() => setEdited(null)} onCancel={setLeaving} />
      <CancelSheet of={leaving} onClose={() => setLeaving(null)} />
    </Screen>
  );
}

/** The charges of the next seven days. If there are none, the next one. */
function Soon({
  subscriptions,
  currency,
  today,
  onCancel,
}: {
  subscriptions: readonly Subscription[];
  currency: string;
  today: DayKey;
  onCancel: (subscription: Subscription) => void;
}) {
  const all = upcoming(subscriptions, today);
  // There is no lower limit, so trials that ended before today stay in the list. If today is the
  // 10th, charges up to the 16th are included and one on the 17th isn't.
  const week = all.filter(({ day }) => day < addDays(today, 7));
  // Taking the first entry as the next charge relies on upcoming returning them in order of their
  // days.
  const shown = week.length ? week : all.slice(0, 1);
  if (!shown.length) return null;
  // Adds the amounts as they are charged, not converted to months, and includes those of trials.
  // It is only shown for two or more entries, as a single one already states its amount.
  const sum = total(shown.map(({ subscription }) => subscription.amount));
  return (
    <>
      <Heading right={shown.length > 1 ? fmtMoney(sum, currency) : undefined}>
        {t(`subscriptions.soon.${week.length ? 'title' : 'next'}`)}
      </Heading>
      <Panel>
        {shown.map((one) => (
          <Charge
            key={one.subscription.id}
            charge={one}
            currency={currency}
            today={today}
            isFar={!week.length}
            onCancel={() => onCancel(one.subscription)}
          />
        ))}
      </Panel>
    </>
  );
}

function Charge({
  charge: { subscription, day, isTrial },
  currency,
  today,
  isFar,
  onCancel,
}: {
  charge: Upcoming<Subscription>;
  currency: string;
  today: DayKey;
  isFar: boolean;
  onCancel: () => void;
}) {
  const date = parseDay(day)!;
  const amount = fmtMoney(subscription.amount, currency);
  const name = nameOf(subscription);
  // A trial that ends today isn't over yet; it is from the following day on.
  const isOver = isTrial && day < today;
  // Within a week the weekday is clear enough. A later charge shows the short date without its
  // number, which already stands above: "12 Mar" would leave "Mar". A trial has a button for
  // cancelling in place of the amount, so its amount moves into the line below the name.
  return (
    <View style={styles.charge}>
      <View style={styles.day}>
        <Words as="numericLarge">{date.getDate()}</Words>
        <Words as="caption" tone="secondary">
          {isFar ? shortDay(date).replace(/\s*\d+\s*/, '') : weekdays('short')[date.getDay()]}
        </Words>
      </View>
      <View style={styles.words}>
        <Words as="h4">{name}</Words>
        <Words as="bodySmall" tone={isOver ? 'danger' : 'secondary'}>
          {!isTrial
            ? everyOf(subscription)
            : isOver
              ? t('subscriptions.soon.trialOver', { amount })
              : subscription.amount
                ? t('subscriptions.soon.trial', { amount })
                : t('subscriptions.soon.trialFree')}
        </Words>
      </View>
      {isTrial ? (
        <PillButton
          filled
          title={t('subscriptions.soon.cancel')}
          label={t('subscriptions.overlap.howName', { name })}
          onPress={onCancel}
        />
      ) : (
        <Words as="h4">{amount}</Words>
      )}
    </View>
  );
}

/** A subscription in the list. A tap on its bulb notes that it was used today. */
function Row({
  of,
  currency,
  today,
  onPress,
}: {
  of: Subscription;
  currency: string;
  today: DayKey;
  onPress: () => void;
}) {
  const app = useApp();
  const { dangerInk, divider } = useColors();
  // The same test as for the garland, so a subscription is lit or hollow in both places alike.
  const isOff = isUnused(of, app.activeDays);
  const name = nameOf(of);
  // Without its day nobody is told of a charge, and nothing is set aside for it.
  const use = facts(
    useOf(of, app.activeDays, today),
    !nextRenewal(of, today) && t('subscriptions.all.noDay'),
  );
  const pay = payOf(of, currency);
  // Two separate touch areas share the row: the bulb records a use straight away, while everything
  // beside it opens the form.
  return (
    <View style={styles.row}>
      <ScalePressable
        haptic={10}
        accessibilityLabel={t('subscriptions.all.use', { name })}
        onPress={() => markUsed(app, of.id)}
        style={styles.bulb}
      >
        <SmallBulb icon={serviceKind(of.name).icon} isOff={isOff} />
      </ScalePressable>
      <Tappable onPress={onPress} ripple={divider} style={styles.service}>
        <Beside
          end={
            <View style={isTextLarge() ? undefined : styles.cost}>
              <Words as="h4">{fmtMoney(yearly(of), currency)}</Words>
              <Words as="bodySmall" tone="secondary">
                {pay}
              </Words>
            </View>
          }
        >
          <Words as="h4">{name}</Words>
          {use ? (
            <Words as="bodySmall" tone="secondary">
              {isOff ? <Strong color={dangerInk}>{use}</Strong> : use}
            </Words>
          ) : null}
        </Beside>
      </Tappable>
    </View>
  );
}

/**
 * The row itself has no padding; the bulb and the text carry it, so their touch areas reach the
 * edges of the panel. The least heights use ROW, which keeps them in step with the scrolling in
 * showRow.
 */
const styles = StyleSheet.create({
  year: { flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', columnGap: 8 },
  all: { gap: spacing.md },
  charge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: ROW,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 6,
  },
  day: { minWidth: 44 },
  words: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: ROW },
  bulb: { paddingLeft: spacing.cardPad, paddingRight: 6, paddingVertical: 6 },
  service: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: ROW,
    paddingVertical: 6,
    paddingLeft: 6,
    paddingRight: spacing.cardPad,
  },
  cost: { alignItems: 'flex-end' },
});
