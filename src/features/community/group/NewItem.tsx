import { useRef } from 'react';
import { PROTOCOLS } from '#/data/fasting/protocols';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type ChallengeTemplate, challengesFor, templateOf } from '#/rules/community/challenges';
import type { CommunityItem } from '#/rules/community/record';
import { atLeast1 } from '#/rules/community/together';
import { ownCurrency } from '#/rules/money/currency';
import { type Answer, createSendingId } from '#/services/community/call';
import {
  changeItem,
  createItem,
  fetchItems,
  type NewItem as Made,
  TOGETHER,
} from '#/services/community/items';
import { liveGroup } from '#/services/community/live';
import { problemText } from '#/services/community/problem';
import { GOAL_MILESTONES, startChallenge } from '#/services/community/quickStart';
import { navigate, openAwaited, visitNow } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { type AppState, useAppNow } from '#/state/app';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { symbolOf } from '../money';
import { itemTitle } from '../titles';
import { ITEM_ICONS } from './Activities';

/** The activities that can be started on the group's screen. */
export type NewKind = 'goal' | 'plan' | 'trip' | 'party' | 'challenge' | 'fast_circle';
type Choice = NewKind | 'reunion' | 'myPlan' | 'savedPlan' | 'archived';

const CHOICES: readonly (readonly [Choice, icon: string])[] = [
  ['goal', 'flag-outline'],
  ['challenge', 'trophy-outline'],
  ['plan', 'list-outline'],
  ['trip', 'airplane-outline'],
  ['party', 'wine-outline'],
  ['fast_circle', 'moon-outline'],
  ['reunion', 'heart-circle-outline'],
  ['myPlan', 'flash-outline'],
  ['savedPlan', 'albums-outline'],
  ['archived', 'archive-outline'],
];

/** Fasting isn't offered to those who must not fast. */
export const chooseKind = ({ limits: { mustNotFast } }: AppState): Promise<Choice | null> =>
  chooseOption({
    title: t('community.add.title'),
    options: CHOICES.filter(([value]) => !(mustNotFast && value === 'fast_circle')).map(([value, icon]) => ({
      value,
      icon,
      label: t(`community.add.${value}`),
    })),
  });

/** Opens an activity that is being made or brought back, once the group was read with it. */
export async function opened(
  groupId: string,
  sent: Promise<Answer<{ item: CommunityItem }>>,
  isAwaited = () => true,
): Promise<boolean> {
  const visit = visitNow();
  const answer = await sent;
  if (answer.ok) {
    await liveGroup(groupId).reload();
    openAwaited(isAwaited() && visit === visitNow(), itemTitle(answer.item), () =>
      navigate('CommunityItem', { groupId, itemId: answer.item.id }),
    );
  } else showToast({ title: t('community.error.title'), message: problemText(answer.error), tone: 'error' });
  return answer.ok;
}

/** Puts something archived back on everybody's list. */
export async function bringBack(groupId: string): Promise<void> {
  const { ok, error, items } = await fetchItems(groupId, { types: TOGETHER, status: ['archived'] });
  if (!ok || !items.length) {
    showToast(
      ok
        ? { message: t('community.items.noneArchived'), tone: 'info' }
        : { message: problemText(error), tone: 'error' },
    );
    return;
  }
  const item = await chooseOption({
    title: t('community.items.bringBack'),
    options: items.map((value) => ({ value, label: itemTitle(value), icon: ITEM_ICONS[value.type] })),
  });
  if (item) await opened(groupId, changeItem(item, { status: 'active' }));
}

type Draft = { title: string; number: number | null; template: string; protocol: string };

const OWN = 'own';
const START = { title: '', number: null, protocol: '16:8' };
const USUAL = 'steps';

function fieldsOf(
  kind: NewKind,
  unit: string,
  challenges: readonly ChallengeTemplate[],
): RecordField<Draft>[] {
  const title: RecordField<Draft> = {
    key: 'title',
    kind: 'title',
    label: t(`community.items.${kind}`),
    placeholder: t(`community.add.example.${kind}`),
    missing: t('community.add.missing'),
  };
  const number = (label: string, more: Partial<RecordField<Draft>> = {}) =>
    ({ key: 'number', kind: 'number', label, unit, thousands: true, ...more }) as RecordField<Draft>;
  switch (kind) {
    case 'goal':
      return [title, number(t('community.add.target'), { missing: t('community.add.amountMissing') })];
    case 'trip':
      return [title, number(t('community.add.budget'), { missing: t('community.add.amountMissing') })];
    case 'challenge':
      return [
        {
          key: 'template',
          kind: 'choice',
          label: t('community.add.which'),
          options: [
            ...challenges.map((one) => ({ key: one.key, label: `${one.emoji} ${pickText(one.title)}` })),
            { key: OWN, label: t('community.add.own') },
          ],
        },
        {
          ...title,
          kind: 'text',
          icon: 'create-outline',
          when: ({ template }) => template === OWN,
        } as RecordField<Draft>,
        number(t('community.add.days'), {
          unit: t('community.add.daysUnit'),
          thousands: false,
          when: ({ template }: Draft) => template === OWN,
        } as Partial<RecordField<Draft>>),
      ];
    case 'fast_circle':
      return [
        {
          key: 'protocol',
          kind: 'choice',
          label: t('community.add.fast'),
          options: PROTOCOLS.filter(({ fastHours }) => fastHours !== null).map(({ id, fastHours }) => ({
            key: id,
            label: `${id} · ${t('community.hours', { hours: fastHours })}`,
          })),
        },
      ];
    default:
      return [title];
  }
}

function madeOf(kind: NewKind, { title, number, protocol }: Draft, currency: string): Made {
  const name = title.trim();
  switch (kind) {
    case 'goal':
      return {
        type: kind,
        title: name,
        payload: { target: atLeast1(number, 10), milestones: GOAL_MILESTONES, currency },
      };
    case 'trip':
      return { type: kind, title: name, payload: { budgetTarget: atLeast1(number, 100), currency } };
    case 'plan':
      return { type: kind, title: name, payload: { sections: [{ id: 's1', heading: name, items: [] }] } };
    case 'fast_circle': {
      const hours = PROTOCOLS.find(({ id }) => id === protocol)?.fastHours ?? 16;
      return { type: kind, title: t('community.fastCircle.title'), payload: { hours, protocol } };
    }
    default:
      return { type: kind, title: name, payload: {} };
  }
}

/** The form for a new activity. The input stays until it was saved on the server. */
export function NewItem({
  kind,
  groupId,
  onClose,
  onMade,
}: {
  kind: NewKind | null;
  groupId: string;
  onClose: () => void;
  /** Reads the group again. The new activity could otherwise not be shown yet. */
  onMade: () => Promise<void>;
}) {
  const { budget, limits } = useAppNow();
  const sending = useRef(createSendingId('item')).current;
  const shown = useRef<NewKind>('goal');
  if (kind) shown.current = kind;
  const isOpen = useRef(false);
  isOpen.current = kind !== null;
  const currency = ownCurrency(budget);
  const challenges = challengesFor(limits);
  const first = challenges.find(({ key }) => key === USUAL) ?? challenges[0];
  const save = async (draft: Draft) => {
    const id = await sending.of([groupId, shown.current, draft]);
    const template = shown.current === 'challenge' ? templateOf(draft.template) : undefined;
    const visit = visitNow();
    const answer =
      shown.current === 'challenge'
        ? await startChallenge(
            groupId,
            template
              ? { ...template, id, title: pickText(template.title), template: template.key }
              : { id, title: draft.title, minPerMember: draft.number },
          )
        : await createItem(groupId, { ...madeOf(shown.current, draft, currency), id });
    if (!answer.ok) return problemText(answer.error);
    sending.done();
    await onMade();
    openAwaited(isOpen.current && visit === visitNow(), itemTitle(answer.item), () =>
      navigate('CommunityItem', { groupId, itemId: answer.item.id }),
    );
    return null;
  };
  return (
    <RecordSheet<Draft>
      visible={kind !== null}
      onClose={onClose}
      initial={{ ...START, template: first?.key ?? OWN }}
      draftName={`${shown.current}-${groupId}`}
      fields={fieldsOf(shown.current, symbolOf(currency), challenges)}
      action={t('community.add.create')}
      follows={({ template }) =>
        shown.current === 'challenge' && template !== OWN
          ? `⚡ ${pickText(templateOf(template)?.desc ?? { es: '' })}`
          : null
      }
      onSave={save}
    />
  );
}
