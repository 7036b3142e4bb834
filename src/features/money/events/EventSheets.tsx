/*
 * Holds the forms for an event, its costs, its people and their contributions. Each one describes
 * its fields to RecordSheet, fills a draft from the record, and turns the draft back into a record
 * through an action when it is saved. Drafts use null for an empty field where the records use 0
 * or '', so both directions have to convert. Deleting closes the sheet first and then goes through
 * withUndo. The two forms for people share their fields, their draft and their way of saving.
 */
import { StyleSheet, View } from 'react-native';
import { EVENT_ICONS } from '#/data/money/events';
import { CURRENCIES, currencySymbol, fmtMoney } from '#/i18n/money';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import {
  EVENT_KINDS,
  type EventBudget,
  type EventItem,
  type EventKind,
  type EventPerson,
} from '#/rules/money/record';
import { eventSplit } from '#/rules/money/withOthers/eventBudget';
import {
  contributeToEvent,
  correctContribution,
  removeEvent,
  removeEventItem,
  removeEventPerson,
  saveEvent,
  saveEventItem,
  saveEventPerson,
} from '#/state/actions/events';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { ChoiceRow } from '#/ui/settings/ChoiceRow';
import { useKept } from '#/ui/useKept';

/**
 * The stored title may be empty, and the fallback is translated when it is shown, so it follows
 * the language and isn't saved as a name.
 */
export const eventName = ({ title }: EventBudget): string => title || t('eventBudget.unnamed');
export const itemName = ({ label }: EventItem): string => pickText(label) || t('eventBudget.item');

type EventDraft = {
  title: string;
  type: EventKind;
  /**
   * Null while no day is chosen; the record stores '' for that.
   */
  dateISO: string | null;
  guests: number | null;
  /** The currency symbol: a trip may be paid in another currency. */
  currency: string;
};

/** The form of an event: its kind, name, date and number of guests. */
export function EventSheet({
  of,
  onClose,
  onSaved,
}: {
  of: EventBudget | 'new' | null;
  onClose: () => void;
  onSaved: (id: string) => void;
}) {
  const app = useAppNow();
  const { budget } = useApp();
  // Closing sets `of` to null at once. What the form shows is therefore read through useKept,
  // while `visible` reads `of` directly; keep these two apart.
  const shown = useKept(of);
  const event = shown && shown !== 'new' ? shown : null;
  const fields: RecordField<EventDraft>[] = [
    {
      key: 'title',
      kind: 'title',
      label: t('eventBudget.form.title'),
      placeholder: t('eventBudget.form.placeholder'),
      // A message marks the field as wrong, null accepts it. A title of spaces counts as missing,
      // which fits the trimming on save.
      problem: ({ title }) => (title.trim() ? null : t('eventBudget.form.missingTitle')),
    },
    {
      key: 'type',
      kind: 'choice',
      label: t('eventBudget.form.type'),
      options: EVENT_KINDS.map((key) => ({
        key,
        label: t(`eventBudget.kind.${key}`),
        icon: EVENT_ICONS[key],
      })),
    },
    {
      key: 'dateISO',
      kind: 'day',
      clearable: true,
      icon: 'calendar-outline',
      label: t('eventBudget.form.date'),
    },
    { key: 'guests', kind: 'number', icon: 'people-outline', label: t('eventBudget.form.guests') },
  ];
  fields.push({
    key: 'currency',
    kind: 'own',
    label: t('eventBudget.form.currency'),
    // The options use the symbol as their key. The initial value goes through currencySymbol for
    // that reason, as a currency code would match none of them.
    render: (value, change) => (
      <View style={styles.setting}>
        <ChoiceRow
          icon="cash-outline"
          title={t('eventBudget.form.currency')}
          options={CURRENCIES.map(({ symbol, name, nameEN }) => ({ key: symbol, label: pick(name, nameEN) }))}
          value={value as string}
          onChange={change}
        />
      </View>
    ),
  });
  // The event is passed in, so the message and the removal still refer to the right one after the
  // sheet has closed.
  const remove = (gone: EventBudget) => {
    onClose();
    withUndo(app, t('eventBudget.removed', { name: eventName(gone) }), () => removeEvent(app, gone.id));
  };
  return (
    <RecordSheet<EventDraft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={{
        title: event?.title ?? '',
        type: event?.type ?? 'party',
        dateISO: event?.dateISO || null,
        guests: event?.guests ?? null,
        currency: currencySymbol(event?.currency ?? budget.currency),
      }}
      draftName="eventBudget"
      edited={event?.id}
      action={t(event ? 'common.save' : 'eventBudget.create')}
      onSave={({ title, type, dateISO, guests, currency }) => {
        // Turns the draft into what the record stores: no day becomes '', 12.4 guests become 12,
        // and 0 guests count as not given.
        const form = {
          title: title.trim(),
          currency,
          type,
          dateISO: dateISO ?? '',
          guests: guests ? Math.round(guests) : null,
        };
        // A null id creates an event, an existing one changes it. The id that comes back lets the
        // list open the new event; the detail screen has it open already and ignores it.
        onSaved(saveEvent(app, event?.id ?? null, form));
      }}
      onDelete={event ? () => remove(event) : undefined}
    />
  );
}

/**
 * The label is plain text in the form, though the record may hold one that depends on the
 * language; pickText chooses which text is edited.
 */
type ItemDraft = { amount: number | null; label: string };

export function ItemSheet({
  event,
  of,
  onClose,
}: {
  event: EventBudget;
  /**
   * The same three states as in the event form: closed, empty, or filled with an existing item.
   */
  of: EventItem | 'new' | null;
  onClose: () => void;
}) {
  const app = useAppNow();
  const shown = useKept(of);
  const item = shown && shown !== 'new' ? shown : null;
  const fields: RecordField<ItemDraft>[] = [
    {
      key: 'label',
      kind: 'title',
      label: t('eventBudget.form.itemName'),
      placeholder: t('eventBudget.item'),
      // The amount has no such check. A cost can be noted by name first, and an empty amount is
      // saved as 0.
      problem: ({ label }) => (label.trim() ? null : t('eventBudget.form.missingName')),
    },
    {
      key: 'amount',
      kind: 'number',
      thousands: true,
      icon: 'pricetag-outline',
      unit: currencySymbol(event.currency),
      label: t('eventBudget.form.itemAmount'),
    },
  ];
  // Items are identified by their key within the event, so the removal needs both ids.
  const remove = (gone: EventItem) => {
    onClose();
    withUndo(app, t('eventBudget.removed', { name: itemName(gone) }), () =>
      removeEventItem(app, event.id, gone.key),
    );
  };
  return (
    <RecordSheet<ItemDraft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={{ label: item ? pickText(item.label) : '', amount: item?.amount || null }}
      draftName={`eventItem-${event.id}`}
      edited={item?.key}
      action={t(item ? 'common.save' : 'eventBudget.addItem')}
      onSave={({ label, amount }) =>
        saveEventItem(app, event.id, item?.key ?? null, { label: label.trim(), amount: amount ?? 0 })
      }
      onDelete={item ? () => remove(item) : undefined}
    />
  );
}

/**
 * What both forms for a person edit. Income matters for a split by income, the share for one set
 * by hand.
 */
type PersonDraft = { name: string; income: number | null; share: number | null };

/**
 * Shared by the form for a new person and the one for a contribution. Their drafts differ, so both
 * cast the result to their own field type.
 */
const ownFields = (event: EventBudget): RecordField<PersonDraft & { amount?: number | null }>[] => {
  const unit = currencySymbol(event.currency);
  return [
    {
      key: 'income',
      kind: 'number',
      thousands: true,
      icon: 'cash-outline',
      unit,
      label: t('eventBudget.form.income'),
      // Asked for when the event is split by income. Under the other modes the field is hidden,
      // which keeps the form short.
      when: () => event.splitMode === 'income',
    },
    {
      key: 'share',
      kind: 'number',
      thousands: true,
      icon: 'pie-chart-outline',
      unit,
      label: t('eventBudget.form.share'),
      when: () => event.splitMode === 'manual',
    },
  ];
};

/**
 * A stored 0 becomes null, so the field appears empty and not with a 0 to delete. The share is
 * kept on the event under the person's id, not on the person, so a new person has none.
 */
const draftOf = (event: EventBudget, person?: EventPerson | null): PersonDraft => ({
  name: person?.name ?? '',
  income: person?.income || null,
  share: (person && event.shares[person.id]) || null,
});

/**
 * The way back from draftOf: null becomes 0 again. Income and share are both passed, even if the
 * split uses neither, so a hidden value taken from the record isn't lost by saving a name.
 */
const save = (app: AppState, event: EventBudget, id: string | null, { name, income, share }: PersonDraft) =>
  saveEventPerson(app, event.id, id, { name: name.trim(), income: income ?? 0, share: share ?? 0 });

/** Adds a person who contributes. */
export function NewPersonSheet({
  event,
  visible,
  onClose,
}: {
  event: EventBudget;
  visible: boolean;
  onClose: () => void;
}) {
  const app = useAppNow();
  return (
    <RecordSheet<PersonDraft>
      visible={visible}
      onClose={onClose}
      fields={[
        {
          key: 'name',
          kind: 'title',
          label: t('eventBudget.form.name'),
          placeholder: t('eventBudget.form.personPlaceholder'),
          problem: ({ name }) => (name.trim() ? null : t('eventBudget.form.missingName')),
        },
        ...(ownFields(event) as RecordField<PersonDraft>[]),
      ]}
      initial={draftOf(event)}
      draftName={`eventPerson-${event.id}`}
      action={t('eventBudget.addPerson')}
      onSave={(draft) => {
        // Null in place of an id makes this a new person.
        save(app, event, null, draft);
      }}
    />
  );
}

/**
 * `amount` is what is added now; `given` below replaces the total so far. Both can be filled in at
 * once.
 */
type GiftDraft = PersonDraft & {
  amount: number | null;
  personId: string;
  /** All that the person has given so far, to correct it. */
  given: number | null;
};

/** Notes what a person contributes. If no person is given, the form asks who it is. */
export function ContributionSheet({
  event,
  of,
  onClose,
}: {
  event: EventBudget;
  of: EventPerson | 'ask' | null;
  onClose: () => void;
}) {
  const app = useAppNow();
  const shown = useKept(of);
  const person = shown && shown !== 'ask' ? shown : null;
  // Preselects somebody when the form has to ask. With a single person the choice isn't shown at
  // all, so this is also what makes that person the giver.
  const first = person ?? event.people[0];
  const write = (amount: number) => fmtMoney(amount, event.currency);
  const { shares } = eventSplit(event);
  // Stays 0 while the person is unknown, as no share matches an undefined id.
  const given = shares.find((one) => one.person.id === person?.id)?.paid ?? 0;
  const fields: RecordField<GiftDraft>[] = [
    {
      key: 'amount',
      kind: 'amount',
      unit: currencySymbol(event.currency),
      label: t('eventBudget.form.amount'),
      // For a known person the amount may stay empty, because the same form also changes the name
      // and corrects the total.
      problem: ({ amount }) => (amount || person ? null : t('eventBudget.form.missingAmount')),
    },
    ...(person
      ? ([
          {
            key: 'name',
            kind: 'text',
            icon: 'person-outline',
            label: t('eventBudget.form.name'),
            problem: ({ name }) => (name.trim() ? null : t('eventBudget.form.missingName')),
          },
          {
            key: 'given',
            kind: 'number',
            thousands: true,
            icon: 'checkmark-circle-outline',
            unit: currencySymbol(event.currency),
            label: t('eventBudget.form.given'),
            // Without earlier contributions there is nothing to correct.
            when: () => given > 0,
          },
          ...ownFields(event),
        ] as RecordField<GiftDraft>[])
      : []),
  ];
  const remove = (gone: EventPerson) => {
    onClose();
    withUndo(app, t('eventBudget.removed', { name: gone.name }), () =>
      removeEventPerson(app, event.id, gone.id),
    );
  };
  return (
    <RecordSheet<GiftDraft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      intro={(draft, change) =>
        !person && event.people.length > 1 ? (
          <PillChoice
            label={t('eventBudget.form.who')}
            options={event.people.map(({ id, name }) => ({ key: id, label: name }))}
            value={draft.personId}
            onChange={(personId) => change({ personId })}
          />
        ) : null
      }
      initial={{ ...draftOf(event, person), amount: null, personId: first?.id ?? '', given: given || null }}
      follows={({ personId }) => {
        // Looks up whoever is chosen at the moment, so the line changes with the choice. With 50
        // still owed of a share of 200 it names both amounts; at 0 it says that the person has
        // paid up.
        const one = shares.find((known) => known.person.id === personId);
        if (!one) return null;
        const told = { share: write(one.share), amount: write(one.owes) };
        return t(one.owes > 0 ? 'eventBudget.form.owes' : 'eventBudget.form.paidUp', told);
      }}
      action={({ amount }) => t(amount || !person ? 'eventBudget.contribute' : 'common.save')}
      onSave={(draft) => {
        // The personal fields are saved first and outside withUndo, so a change of name alone is
        // kept even though the function returns early below.
        if (person) save(app, event, person.id, draft);
        const { amount, personId } = draft;
        const corrected = draft.given ?? 0;
        // An emptied field counts as a correction to 0. With 100 given before, 80 typed as the
        // total and 50 added, this is true and the message says 130.
        const isCorrected = person !== null && corrected !== given;
        if (!amount && !isCorrected) return;
        const { name = '' } = event.people.find(({ id }) => id === personId) ?? {};
        const told = isCorrected
          ? t('eventBudget.corrected', { amount: write(corrected + (amount ?? 0)), name })
          : t('eventBudget.given', { amount: write(amount ?? 0), name });
        // The correction runs before the new amount, in the order of the sum in the message: first
        // 80, then 50 on top. Both sit in one callback, so they go through withUndo as a single
        // step.
        withUndo(app, told, () => {
          if (isCorrected) correctContribution(app, event.id, personId, corrected);
          if (amount) contributeToEvent(app, event.id, personId, amount);
        });
      }}
      onDelete={person ? () => remove(person) : undefined}
    />
  );
}

/** The sheet has margins already, so a settings row must not add its own. */
const styles = StyleSheet.create({ setting: { marginHorizontal: -spacing.cardPad } });
