import { uid } from '#/core/ids';
import { withoutId, withPatch } from '#/core/lists';
import { type EventBudget, type EventItem, type EventPerson, readEventBudget } from '#/rules/money/record';
import { type ProposedItem, withProposal } from '#/rules/money/withOthers/eventBudget';
import type { Live } from '../store';

// What a party, a trip or a move costs, who pays for it, and what they have put in. None of it touches the month's budget.

type Change = (event: EventBudget) => Partial<EventBudget>;

const change = (app: Live, id: string, patch: Change): void =>
  app.setEvents((events) => withPatch<EventBudget>(events, id, patch));

export type EventForm = Pick<EventBudget, 'type' | 'title' | 'dateISO' | 'guests' | 'currency'>;

/** Answers the id. */
export function saveEvent(app: Live, id: string | null, form: EventForm): string {
  if (id) {
    change(app, id, () => form);
    return id;
  }
  const event = readEventBudget({ ...form, id: uid() })!;
  app.setEvents((events) => [...events, event]);
  return event.id;
}

export const removeEvent = (app: Live, id: string): void => app.setEvents((events) => withoutId(events, id));

/** An item that the user has written or edited: no proposal replaces it any more. */
export function saveEventItem(
  app: Live,
  id: string,
  key: string | null,
  { label, amount }: { label: string; amount: number },
): void {
  const item: EventItem = { key: key ?? uid(), label: { es: label, en: label }, amount };
  change(app, id, ({ items }) => ({
    items: items.some((known) => known.key === key)
      ? items.map((known) => {
          if (known.key !== key) return known;
          // A name that was not touched keeps its other language.
          const isSame = known.label.es === label || known.label.en === label;
          return { ...item, label: isSame ? known.label : item.label };
        })
      : [...items, item],
  }));
}

export const removeEventItem = (app: Live, id: string, key: string): void =>
  change(app, id, ({ items }) => ({ items: items.filter((item) => item.key !== key) }));

export const proposeEventItems = (app: Live, id: string, proposal: readonly ProposedItem[]): void =>
  change(app, id, ({ items }) => ({ items: withProposal(items, proposal) }));

/** A person as the form has them; their fixed share stands beside them. Answers their id. */
export function saveEventPerson(
  app: Live,
  id: string,
  personId: string | null,
  { name, income, share }: Pick<EventPerson, 'name' | 'income'> & { share: number },
): string {
  const person = { id: personId ?? uid(), name, income };
  change(app, id, ({ people, shares }) => ({
    people: personId
      ? people.map((known) => (known.id === personId ? { ...known, ...person } : known))
      : [...people, person],
    shares: { ...shares, [person.id]: share },
  }));
  return person.id;
}

/** What they gave goes with them. */
export const removeEventPerson = (app: Live, id: string, personId: string): void =>
  change(app, id, ({ people, contributions, shares: { [personId]: _, ...shares } }) => ({
    shares,
    people: people.filter((person) => person.id !== personId),
    contributions: contributions.filter((one) => one.personId !== personId),
  }));

export const contributeToEvent = (app: Live, id: string, personId: string, amount: number): void =>
  change(app, id, ({ contributions }) => ({ contributions: [...contributions, { personId, amount }] }));

/** What a person has given, as they say it was: one entry in place of theirs. */
export const correctContribution = (app: Live, id: string, personId: string, amount: number): void =>
  change(app, id, ({ contributions }) => ({
    contributions: [
      ...contributions.filter((one) => one.personId !== personId),
      ...(amount > 0 ? [{ personId, amount }] : []),
    ],
  }));

export const splitEventBy = (app: Live, id: string, splitMode: EventBudget['splitMode']): void =>
  change(app, id, () => ({ splitMode }));
