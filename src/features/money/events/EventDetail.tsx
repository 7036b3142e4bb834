import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { sum } from '#/core/stats';
import { countWord } from '#/i18n/countWord';
import { listed } from '#/i18n/listed';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { monthNames } from '#/i18n/time';
import { eventCollected, eventSaving, eventSplit, eventTotal } from '#/rules/money/eventBudget';
import { eventDoc } from '#/rules/money/eventPrint';
import { EVENT_SPLITS, type EventBudget, type EventItem, type EventPerson } from '#/rules/money/record';
import { buildDocHtml } from '#/rules/records/printed';
import { chooseOption } from '#/services/optionSheet';
import { printHtml } from '#/services/print';
import { showToast } from '#/services/toast';
import { proposeEventItems, splitEventBy } from '#/state/actions/events';
import { running } from '#/state/running';
import { dimensions, spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useBackHandler } from '#/ui/screen/backHandler';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Strong, Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ContributionSheet, EventSheet, eventName, ItemSheet, itemName, NewPersonSheet } from './EventSheets';
import { ABOVE, layersOf, PersonLight, Stack } from './Stack';

/** "18 de julio", with the year if it isn't this one. */
export function eventDay(dateISO: string): string {
  const day = parseDay(dateISO);
  if (!day) return '';
  const month = monthNames('long')[day.getMonth()];
  const [number, year] = [day.getDate(), day.getFullYear()];
  return year === new Date().getFullYear()
    ? pick(`${number} de ${month}`, `${month} ${number}`)
    : pick(`${number} de ${month} de ${year}`, `${month} ${number}, ${year}`);
}

/** With more items than this, the cheapest share one layer. */
const MOST_LAYERS = 6;
/** The minimum distance between two lines of text, even if their layers are thinner. */
const LINE = 22;

type Line = { key: string; name: string; amount: number; isGuessed: boolean; item: EventItem | null };

/** One line per item, the cheapest on top. */
function linesOf(items: readonly EventItem[]): Line[] {
  const lines = [...items]
    .sort((a, b) => a.amount - b.amount)
    .map(
      (item): Line => ({
        key: item.key,
        name: itemName(item),
        amount: item.amount,
        item,
        isGuessed: item.estimated === true,
      }),
    );
  if (lines.length <= MOST_LAYERS) return lines;
  const small = lines.slice(0, lines.length - MOST_LAYERS + 1);
  const rest = {
    key: 'rest',
    name: t('eventBudget.others', { count: small.length }),
    item: null,
    amount: sum(small.map(({ amount }) => amount)),
    isGuessed: false,
  };
  return [rest, ...lines.slice(small.length)];
}

/** The budget of one event: its costs as a stack that fills up, what to save each month, and who has contributed. */
export function EventDetail({ event, onBack }: { event: EventBudget; onBack: () => void }) {
  useBackHandler(onBack);
  const nowMs = parseDay(useToday())!.getTime();
  const [isEditing, setEditing] = useState(false);
  const [item, setItem] = useState<EventItem | 'new' | null>(null);
  const [giver, setGiver] = useState<EventPerson | 'ask' | null>(null);
  const [isAdding, setAdding] = useState(false);
  const [isAll, setAll] = useState(false);
  const { once, busy } = useOnce();
  const printing = useOnce();

  const write = (amount: number) => fmtMoney(amount, event.currency);
  const { items, people, guests, dateISO } = event;
  const total = eventTotal(event);
  const collected = eventCollected(event);
  const saving = eventSaving(event, { nowMs });
  const { shares, fellBack } = eventSplit(event);
  const lightOf = ({ share, paid }: (typeof shares)[number]) =>
    share > 0 ? Math.min(1, paid / share) : paid > 0 ? 1 : 0;

  const propose = async () => {
    const { aiEventPlan } = await import('#/services/ai/prompts/eventPlan');
    const plan = await aiEventPlan({ ...event, targetBudget: null });
    proposeEventItems(running.state, event.id, plan);
    showToast({
      tone: 'success',
      title: t('eventBudget.ai.ready'),
      message: t('eventBudget.ai.readyWhy'),
    });
  };
  const print = async () => {
    const file = { fileName: t('eventBudget.print.fileName'), dialogTitle: t('eventBudget.print.dialog') };
    const { ok } = await printHtml(buildDocHtml(eventDoc(event, { nowMs })), file);
    if (!ok)
      showToast({
        tone: 'warn',
        title: t('eventBudget.print.failed'),
        message: t('eventBudget.print.again'),
      });
  };
  const askSplit = async () => {
    const mode = await chooseOption({
      title: t('eventBudget.split.title'),
      options: EVENT_SPLITS.map((value) => ({ value, label: t(`eventBudget.split.${value}`) })),
    });
    if (mode) splitEventBy(running.state, event.id, mode);
  };
  const guessed = items.filter(({ estimated }) => estimated).map((one) => itemName(one).toLowerCase());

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
      <Hill>
        {items.length ? (
          <>
            <View>
              <Words as="h4">
                {saving.missing > 0
                  ? t('eventBudget.missing', { total: write(total) })
                  : t('eventBudget.complete')}
              </Words>
              <BigMoney amount={saving.missing || total} currency={event.currency} />
            </View>
            <Layers
              event={event}
              lines={linesOf(items)}
              share={total > 0 ? collected / total : 0}
              people={shares.map(lightOf)}
              label={t('eventBudget.drawing', { collected: write(collected), total: write(total) })}
              write={write}
              onItem={setItem}
              onRest={() => setAll(true)}
            />
          </>
        ) : (
          <View style={styles.none}>
            <Words as="displayMedium">{t('eventBudget.noItems')}</Words>
            <Words tone="secondary">{t('eventBudget.noItemsWhy')}</Words>
          </View>
        )}
        <View style={styles.buttons}>
          {items.length ? (
            <PrimaryButton
              tone="white"
              leadingIcon="add"
              title={t('eventBudget.contribute')}
              onPress={() => (people.length ? setGiver('ask') : setAdding(true))}
            />
          ) : (
            <PrimaryButton
              tone="white"
              leadingIcon="sparkles"
              loading={busy}
              title={t(busy ? 'eventBudget.ai.making' : 'eventBudget.ai.make')}
              onPress={() => once(propose)}
            />
          )}
          <PrimaryButton
            variant="secondary"
            leadingIcon="add"
            accessibilityLabel={t('eventBudget.addItem')}
            title={t('eventBudget.item')}
            onPress={() => setItem('new')}
          />
        </View>
      </Hill>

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

      <Heading
        right={
          people.length > 1 ? (
            <PillButton
              icon="swap-horizontal"
              title={t(`eventBudget.split.${event.splitMode}`)}
              onPress={askSplit}
            />
          ) : undefined
        }
      >
        {people.length > 1
          ? t('eventBudget.between', { people: countWord(people.length) })
          : t('eventBudget.alone')}
      </Heading>
      {people.length === 0 || fellBack ? (
        <InColumn>
          <Words tone={fellBack ? 'warning' : 'secondary'}>
            {t(fellBack ? 'eventBudget.split.fellBack' : 'eventBudget.nobody')}
          </Words>
        </InColumn>
      ) : null}
      <Panel>
        {shares.map((one) => (
          <Thing
            key={one.person.id}
            leading={<PersonLight kind={event.type} light={lightOf(one)} />}
            title={one.person.name}
            note={
              one.paid > 0 ? t('eventBudget.gave', { amount: write(one.paid) }) : t('eventBudget.gaveNothing')
            }
            trailing={
              <Words as="h4" tone={one.owes > 0 ? 'danger' : 'success'}>
                {one.owes > 0 ? t('eventBudget.owes', { amount: write(one.owes) }) : t('eventBudget.settled')}
              </Words>
            }
            onPress={() => setGiver(one.person)}
          />
        ))}
        <Thing
          icon="add"
          title={t('eventBudget.addPerson')}
          trailing={null}
          onPress={() => setAdding(true)}
        />
      </Panel>

      {guessed.length ? <Remark>{t('eventBudget.ai.guessed', { items: namesOf(guessed) })}</Remark> : null}
      {items.length ? (
        <InColumn>
          <PrimaryButton
            variant="secondary"
            fullWidth
            loading={busy}
            title={t(busy ? 'eventBudget.ai.making' : 'eventBudget.ai.make')}
            onPress={() => once(propose)}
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
      ) : null}

      <EventSheet of={isEditing ? event : null} onClose={() => setEditing(false)} onSaved={() => {}} />
      <ItemSheet event={event} of={item} onClose={() => setItem(null)} />
      <NewPersonSheet event={event} visible={isAdding} onClose={() => setAdding(false)} />
      <ContributionSheet event={event} of={giver} onClose={() => setGiver(null)} />
    </Screen>
  );
}

/** Up to three names are listed; more are only counted. */
const namesOf = (names: readonly string[]): string =>
  names.length > 3 ? t('eventBudget.items', { count: names.length }) : listed(names);

type Write = (amount: number) => string;

/** The stack of costs with a line of text beside each layer. A tap on either edits the item. */
function Layers({
  event: { type },
  lines,
  share,
  people,
  label,
  write,
  onItem,
  onRest,
}: {
  event: EventBudget;
  lines: readonly Line[];
  share: number;
  people: readonly number[];
  label: string;
  write: Write;
  onItem: (item: EventItem) => void;
  onRest: () => void;
}) {
  const layers = layersOf(lines.map(({ amount }) => amount));
  // Each text is centred beside its layer, starting from the bottom; if the one below leaves no room, it moves up.
  let floor = Number.POSITIVE_INFINITY;
  const tops = layers
    .map(({ start, size }) => start + size / 2 - LINE / 2)
    .reverse()
    .map((top) => {
      floor = Math.min(top, floor - LINE);
      return floor;
    })
    .reverse();
  return (
    <View style={styles.layers}>
      <View style={styles.lines}>
        {lines.map(({ key, name, amount, isGuessed, item }, at) => (
          <ScalePressable
            key={key}
            haptic={8}
            dim={0.7}
            accessibilityLabel={`${name}, ${write(amount)}`}
            onPress={() => (item ? onItem(item) : onRest())}
            hitSlop={{ top: 4, bottom: 4 }}
            style={[styles.line, { top: ABOVE + (tops[at] ?? 0) }]}
          >
            <View style={styles.named}>
              <Words as="bodySmall" lines={1} style={styles.name}>
                {name}
              </Words>
              {isGuessed ? <Icon name="sparkles" size={13} color="#FFFFFF" /> : null}
            </View>
            <Words as="h4">{write(amount)}</Words>
          </ScalePressable>
        ))}
      </View>
      <Stack kind={type} layers={layers} share={share} people={people} label={label} />
    </View>
  );
}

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

const styles = StyleSheet.create({
  none: { gap: spacing.xs },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.md },
  layers: { flexDirection: 'row', gap: spacing.sm, marginTop: -56 },
  lines: { flex: 1 },
  line: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: LINE,
  },
  named: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1 },
  saving: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm, minHeight: dimensions.touchMin },
});
