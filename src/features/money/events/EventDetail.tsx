/*
 * Shows one event with its costs, the monthly saving and the people who pay. EventDetail holds
 * what is open and works out the saving once; the sections below it get the event, a money writer
 * and callbacks, and report taps upwards. Changes go through the actions in the app state and
 * return as a new `event` prop, so amounts aren't copied into local state. The sheets sit at the
 * end of the screen and open when their state is set. One AI proposal is shared by the two places
 * that offer it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, parseDay } from '#/core/days';
import { countWord } from '#/i18n/countWord';
import { listed } from '#/i18n/listed';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { monthNames } from '#/i18n/time';
import { EVENT_SPLITS, type EventBudget, type EventItem, type EventPerson } from '#/rules/money/record';
import { eventCollected, eventSaving, eventSplit, eventTotal } from '#/rules/money/withOthers/eventBudget';
import { eventDoc } from '#/rules/money/withOthers/eventPrint';
import { buildDocHtml } from '#/rules/records/printed';
import { chooseOption } from '#/services/optionSheet';
import { printHtml } from '#/services/print';
import { showToast } from '#/services/toast';
import { proposeEventItems, splitEventBy } from '#/state/actions/events';
import { useAppNow } from '#/state/app';
import { dimensions, spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useBackHandler } from '#/ui/screen/backHandler';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { useIsLong } from '#/ui/text/textWidth';
import { Strong, Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ContributionSheet, EventSheet, eventName, ItemSheet, itemName, NewPersonSheet } from './EventSheets';
import { Layers } from './Layers';
import { PersonLight } from './Stack';

/** "18 de julio", with the year if it isn't this one. */
export function eventDay(dateISO: string): string {
  // An event without a date has '' here, which gives '' back. The callers that join it with other
  // text filter that out, so no loose separator remains.
  const day = parseDay(dateISO);
  if (!day) return '';
  // getMonth counts from 0, which fits the index of the list of names: July is 6.
  const month = monthNames('long')[day.getMonth()];
  const [number, year] = [day.getDate(), day.getFullYear()];
  return year === new Date().getFullYear()
    ? pick(`${number} de ${month}`, `${month} ${number}`)
    : pick(`${number} de ${month} de ${year}`, `${month} ${number}, ${year}`);
}

/**
 * Writes an amount in the currency of the event. The sections receive it ready made, so none of
 * them has to pass the currency for plain text.
 */
type Write = (amount: number) => string;
/**
 * One person's entry in the split, with their share, what they paid and what they owe. It is
 * derived from eventSplit, so a change there shows up here as a type error.
 */
type Share = ReturnType<typeof eventSplit>['shares'][number];

/** How much of their share a person has paid, from 0 to 1. Whoever owes nothing and gives something has paid all. */
const paidPart = ({ share, paid }: Share) => (share > 0 ? Math.min(1, paid / share) : paid > 0 ? 1 : 0);

/** Lets the AI propose what the event will cost. */
function useProposal(event: EventBudget) {
  // The state is handed to the action as an argument; this hook draws nothing from it.
  const app = useAppNow();
  const { once, busy } = useOnce();
  const propose = async () => {
    // Imported on demand, so the prompt code is loaded when somebody first asks for a proposal and
    // not with the screen.
    const { aiEventPlan } = await import('#/services/ai/prompts/eventPlan');
    // The planner gets a copy whose target budget is null; the event itself stays unchanged. If
    // this call fails, the lines below don't run, so the items stay as they were and no success is
    // announced.
    const plan = await aiEventPlan({ ...event, targetBudget: null });
    proposeEventItems(app, event.id, plan);
    showToast({
      tone: 'success',
      title: t('eventBudget.ai.ready'),
      message: t('eventBudget.ai.readyWhy'),
    });
  };
  // Both buttons use this one function and this one `busy`, so they show the loading state
  // together, whichever was pressed.
  return { busy, propose: () => once(propose) };
}

type Proposal = ReturnType<typeof useProposal>;

/** The budget of one event: its costs as a stack that fills up, what to save each month, and who has contributed. */
export function EventDetail({ event, onBack }: { event: EventBudget; onBack: () => void }) {
  // Gives the device's back action the same effect as the arrow of the screen: back to the list.
  useBackHandler(onBack);
  const today = useToday();
  const [isEditing, setEditing] = useState(false);
  // Null keeps the sheet closed, 'new' opens an empty form, and an item opens that item for
  // editing. The giver below works the same way, with 'ask' for a contribution whose person isn't
  // known yet.
  const [item, setItem] = useState<EventItem | 'new' | null>(null);
  const [giver, setGiver] = useState<EventPerson | 'ask' | null>(null);
  const [isAdding, setAdding] = useState(false);
  // Set by the part of the drawing that stands for the rest of the costs. The full list then stays
  // open below until the screen is left.
  const [isAll, setAll] = useState(false);
  const proposal = useProposal(event);

  const write = (amount: number) => fmtMoney(amount, event.currency);
  // Guests can be null. The subtitle filters that out together with an empty day, so the comma
  // appears when both are there.
  const { items, people, guests, dateISO } = event;
  // Worked out once and passed down, so that the amount in the costs and the one in the saving
  // section can't differ.
  const saving = eventSaving(event, today);
  return (
    <Screen
      title={eventName(event)}
      subtitle={[eventDay(dateISO), guests && t('eventBudget.guests', { count: guests })]
        .filter(Boolean)
        .join(', ')}
      onBack={onBack}
      right={
        <RoundButton
          icon="ellipsis-horizontal"
          label={t('eventBudget.edit')}
          onPress={() => setEditing(true)}
        />
      }
    >
      <Costs
        event={event}
        missing={saving.missing}
        proposal={proposal}
        write={write}
        onItem={setItem}
        onRest={() => setAll(true)}
        onContribute={() => (people.length ? setGiver('ask') : setAdding(true))}
      />
      {isAll ? (
        <Panel>
          {items.map((one) => (
            <Thing
              key={one.key}
              title={itemName(one)}
              trailing={<Words as="numeric">{write(one.amount)}</Words>}
              onPress={() => setItem(one)}
            />
          ))}
        </Panel>
      ) : null}
      <Saving event={event} saving={saving} write={write} onDate={() => setEditing(true)} />
      <People event={event} write={write} onPerson={setGiver} onAdd={() => setAdding(true)} />
      {items.length ? <PlanAndPaper event={event} proposal={proposal} today={today} /> : null}

      <EventSheet of={isEditing ? event : null} onClose={() => setEditing(false)} onSaved={() => {}} />
      <ItemSheet event={event} of={item} onClose={() => setItem(null)} />
      <NewPersonSheet event={event} visible={isAdding} onClose={() => setAdding(false)} />
      <ContributionSheet event={event} of={giver} onClose={() => setGiver(null)} />
    </Screen>
  );
}

/** What is still missing, above the stack of costs. Without costs the AI can propose them. */
function Costs({
  event,
  missing,
  proposal: { busy, propose },
  write,
  onItem,
  onRest,
  onContribute,
}: {
  event: EventBudget;
  /**
   * Comes from eventSaving in the parent; the total and the collected amount are worked out here
   * from the event.
   */
  missing: number;
  proposal: Proposal;
  write: Write;
  onItem: (item: EventItem | 'new') => void;
  onRest: () => void;
  /**
   * The parent decides what this opens: the contribution form if there are people, otherwise the
   * form for a new person, since a contribution needs somebody to belong to.
   */
  onContribute: () => void;
}) {
  const total = eventTotal(event);
  const collected = eventCollected(event);
  // Decides between two faces of the section. With items it shows the amount, the drawing and the
  // button to contribute. Without them there is nothing to fill up, so the same place offers an AI
  // proposal. Adding an item by hand is possible in both. When nothing is missing, the large
  // number falls back from 0 to the total: a finished event of 800 shows 800.
  const isPlanned = event.items.length > 0;
  return (
    <Hill>
      {isPlanned ? (
        <>
          <View>
            <Words as="h4">
              {missing > 0 ? t('eventBudget.missing', { total: write(total) }) : t('eventBudget.complete')}
            </Words>
            <BigMoney amount={missing || total} currency={event.currency} />
          </View>
          <Layers
            event={event}
            share={total > 0 ? collected / total : 0}
            people={eventSplit(event).shares.map(paidPart)}
            label={t('eventBudget.drawing', { collected: write(collected), total: write(total) })}
            write={write}
            onItem={onItem}
            onRest={onRest}
          />
        </>
      ) : (
        <View style={styles.none}>
          <Words as="displayMedium">{t('eventBudget.noItems')}</Words>
          <Words tone="secondary">{t('eventBudget.noItemsWhy')}</Words>
        </View>
      )}
      <View style={styles.buttons}>
        {isPlanned ? (
          <PrimaryButton
            tone="white"
            leadingIcon="add"
            title={t('eventBudget.contribute')}
            onPress={onContribute}
          />
        ) : (
          <PrimaryButton
            tone="white"
            leadingIcon="list-outline"
            loading={busy}
            title={t(busy ? 'eventBudget.ai.making' : 'eventBudget.ai.make')}
            onPress={propose}
          />
        )}
        <PrimaryButton
          variant="secondary"
          leadingIcon="add"
          accessibilityLabel={t('eventBudget.addItem')}
          title={t('eventBudget.item')}
          onPress={() => onItem('new')}
        />
      </View>
    </Hill>
  );
}

/** Who takes part, what each has given and what each still owes. */
function People({
  event,
  write,
  onPerson,
  onAdd,
}: {
  event: EventBudget;
  write: Write;
  /**
   * Takes a known person, so the contribution sheet opens with their own fields and not with the
   * question of who it is.
   */
  onPerson: (person: EventPerson) => void;
  onAdd: () => void;
}) {
  const app = useAppNow();
  const { people, splitMode, type } = event;
  // `fellBack` tells that the chosen way of splitting couldn't be used. The note above the panel
  // then turns into a warning, so the shares shown aren't mistaken for the chosen split.
  const { shares, fellBack } = eventSplit(event);
  const askSplit = async () => {
    const mode = await chooseOption({
      title: t('eventBudget.split.title'),
      options: EVENT_SPLITS.map((value) => ({ value, label: t(`eventBudget.split.${value}`) })),
    });
    // Without a chosen mode the split stays as it is.
    if (mode) splitEventBy(app, event.id, mode);
  };
  // With one person or none there is nothing to divide, so the button for the split is left out
  // and the heading changes.
  const areSeveral = people.length > 1;
  const isLong = useIsLong();
  return (
    <>
      <Heading
        right={
          areSeveral ? (
            <PillButton
              icon="swap-horizontal"
              title={t(`eventBudget.split.${splitMode}`)}
              onPress={askSplit}
            />
          ) : undefined
        }
      >
        {areSeveral ? t('eventBudget.between', { people: countWord(people.length) }) : t('eventBudget.alone')}
      </Heading>
      {people.length === 0 || fellBack ? (
        <InColumn>
          <Words tone={fellBack ? 'warning' : 'secondary'}>
            {t(fellBack ? 'eventBudget.split.fellBack' : 'eventBudget.nobody')}
          </Words>
        </InColumn>
      ) : null}
      <Panel>
        {shares.map((one) => {
          // The text is made before the row because its width decides its place: a long one moves
          // from the end of the row to below the name. It is measured as 'h4', the style it is
          // drawn in; change both together.
          const owed =
            one.owes > 0 ? t('eventBudget.owes', { amount: write(one.owes) }) : t('eventBudget.settled');
          const state = (
            <Words as="h4" tone={one.owes > 0 ? 'danger' : 'success'}>
              {owed}
            </Words>
          );
          return (
            <Thing
              key={one.person.id}
              leading={<PersonLight kind={type} light={paidPart(one)} />}
              title={one.person.name}
              note={
                one.paid > 0
                  ? t('eventBudget.gave', { amount: write(one.paid) })
                  : t('eventBudget.gaveNothing')
              }
              trailing={isLong(owed, 'h4') ? null : state}
              onPress={() => onPerson(one.person)}
            >
              {isLong(owed, 'h4') ? state : null}
            </Thing>
          );
        })}
        <Thing icon="add" title={t('eventBudget.addPerson')} trailing={null} onPress={onAdd} />
      </Panel>
    </>
  );
}

/** What the AI has guessed, another proposal, and the budget on paper. */
function PlanAndPaper({
  event,
  proposal: { busy, propose },
  today,
}: {
  event: EventBudget;
  proposal: Proposal;
  today: DayKey;
}) {
  // Separate from the proposal's own `busy`, so that printing doesn't make the AI button look as
  // if it were loading, or the other way round.
  const printing = useOnce();
  const print = async () => {
    const file = { fileName: t('eventBudget.print.fileName'), dialogTitle: t('eventBudget.print.dialog') };
    // The document is built at the moment of the tap, from the current event. A result that isn't
    // ok leads to a warning that suggests trying again; success needs no message here.
    const { ok } = await printHtml(buildDocHtml(eventDoc(event, today)), file);
    if (!ok)
      showToast({
        tone: 'warn',
        title: t('eventBudget.print.failed'),
        message: t('eventBudget.print.again'),
      });
  };
  // Lower case, because the names land in the middle of a sentence. Items not marked as estimated
  // are left out, and without guesses the remark disappears.
  const guessed = event.items.filter(({ estimated }) => estimated).map((one) => itemName(one).toLowerCase());
  return (
    <>
      {guessed.length ? <Remark>{t('eventBudget.ai.guessed', { items: namesOf(guessed) })}</Remark> : null}
      <InColumn>
        <PrimaryButton
          variant="secondary"
          fullWidth
          loading={busy}
          title={t(busy ? 'eventBudget.ai.making' : 'eventBudget.ai.make')}
          onPress={propose}
        />
        <PrimaryButton
          variant="ghost"
          fullWidth
          leadingIcon="document-text-outline"
          title={t('eventBudget.print.make')}
          loading={printing.busy}
          onPress={() => printing.once(print)}
        />
      </InColumn>
    </>
  );
}

/** Up to three names are listed; more are only counted. */
const namesOf = (names: readonly string[]): string =>
  names.length > 3 ? t('eventBudget.items', { count: names.length }) : listed(names);

/** How much to save each month, or why that can't be told. */
function Saving({
  event: { dateISO, currency },
  saving: { monthly, missing, isLate },
  write,
  onDate,
}: {
  event: EventBudget;
  saving: ReturnType<typeof eventSaving>;
  write: Write;
  onDate: () => void;
}) {
  // The order of these checks matters. A paid event needs no advice, even if its day has passed. A
  // late one has no months left to spread the amount over, so it shows all that is missing. After
  // that, a null `monthly` means that there is no date, and the remark opens the form where one
  // can be set.
  if (missing <= 0) return null;
  if (isLate) {
    return (
      <InColumn>
        <Words tone="danger">{t('eventBudget.late', { amount: write(missing) })}</Words>
      </InColumn>
    );
  }
  if (monthly === null) {
    return (
      <Remark icon="calendar-outline" onPress={onDate}>
        {t('eventBudget.noDate')}
      </Remark>
    );
  }
  // From 100 up, the amount is rounded up, so that the months together don't fall short: 133.33
  // becomes 134. Smaller ones keep their decimals, as a whole unit would weigh more there: 12.5
  // stays 12.5.
  return (
    <InColumn>
      <View style={styles.saving}>
        <BigMoney
          size="numericHuge"
          amount={monthly >= 100 ? Math.ceil(monthly) : monthly}
          currency={currency}
        />
        <Words as="bodyLarge" tone="secondary">
          <Strong>{t('eventBudget.month')}</Strong>
          {` ${t('eventBudget.until', { day: eventDay(dateISO) })}`}
        </Words>
      </View>
    </InColumn>
  );
}

/**
 * The amount and its explanation share a baseline and wrap to a second line when they don't fit
 * side by side. The buttons wrap too, so that long translations keep their room.
 */
const styles = StyleSheet.create({
  none: { gap: spacing.xs },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.md },
  saving: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacing.sm,
    minHeight: dimensions.touchMin,
  },
});
