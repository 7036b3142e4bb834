/*
 * Shows a switch for each thing that somebody may or may not want to be reminded of, and saves
 * every answer at once. useThings keeps a list that grows while the card is there, and the answers
 * given here are laid over it. Things that were silent from the start are folded away behind one
 * line, the others are asked about directly. Titles identify things throughout, in the answers, in
 * the comparison and as keys. The button at the end hides the card and calls endAsking.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { type Standing, toSettle } from '#/rules/today/toSettle';
import { answerAbout, endAsking } from '#/state/actions/news';
import { useAppLater, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/** More questions at once would be a task. */
const MOST = 5;

/** The things to ask about. What was answered stays in its place, so that a slip can be put right. */
function useThings(answers: ReadonlyMap<string, boolean>): readonly Standing[] {
  const app = useAppLater();
  const today = useToday();
  const found = useMemo(() => toSettle(app, today), [app, today]);
  const [known, setKnown] = useState(found);
  // Something may turn up later, when more records arrive. It goes to the end, so rows already on
  // the screen don't jump.
  const added = found.filter(({ title }) => !known.some((one) => one.title === title));
  // Setting state while rendering makes React render again straight away. It stops there, because
  // the added titles are then known and `added` is empty.
  if (added.length) setKnown([...known, ...added]);
  // An answer may take a thing out of `found`, yet its row stays. What vanishes without an answer
  // is dropped.
  return known.filter(({ title }) => answers.has(title) || found.some((one) => one.title === title));
}

/** Asks after a loss what somebody still wants to be reminded of. */
export function ToSettleCard() {
  const app = useAppNow();
  const today = useToday();
  const { ink } = useAccentColours();
  const [answers, setAnswers] = useState<ReadonlyMap<string, boolean>>(new Map());
  const [isOpen, setOpen] = useState(false);
  const [isDone, setDone] = useState(false);
  const things = useThings(answers);
  // Has to come after all hooks, which must run in the same order on every render.
  if (isDone || !things.length) return null;
  const answer = (title: string, isWanted: boolean) => {
    // A new Map, since React wouldn't notice a change inside the old one.
    setAnswers(new Map(answers).set(title, isWanted));
    answerAbout(app, title, isWanted);
  };
  const end = () => {
    setDone(true);
    endAsking(app);
  };
  // The answer given here comes first; without one, the switch is on unless the thing was silent.
  const isWanted = ({ title, isSilent }: Standing) => answers.get(title) ?? !isSilent;
  const row = (thing: Standing) => {
    const { title, day, isBirthday } = thing;
    const name = isBirthday ? t('today.settle.birthday', { name: title }) : title;
    return (
      <SwitchRow
        key={title}
        title={name}
        note={day ? dayName(day, today) : undefined}
        label={t('today.settle.remind', { name })}
        value={isWanted(thing)}
        onChange={(value) => answer(title, value)}
      />
    );
  };
  // Sorted by how a thing was when first found, not by its answer, so a row doesn't change groups
  // under the finger.
  const silent = things.filter(({ isSilent }) => isSilent);
  // With three silent things of which one was switched on, the line says 2. At 0 its icon changes
  // as well.
  const stillSilent = silent.filter((thing) => !isWanted(thing)).length;
  // Of seven things the first five are shown. Answered ones keep their place, so answering doesn't
  // bring up the sixth.
  const asked = things.filter(({ isSilent }) => !isSilent).slice(0, MOST);
  return (
    <View style={styles.card}>
      <Panel>
        {asked.length > 0 && (
          <Inset style={styles.question}>
            <Words as="h3">{t('today.settle.title')}</Words>
            <Words as="bodySmall" tone="secondary">
              {t('today.settle.why')}
            </Words>
          </Inset>
        )}
        {asked.map(row)}
        {silent.length > 0 && (
          <Thing
            icon={stillSilent ? 'notifications-off-outline' : 'notifications-outline'}
            title={t('today.settle.silent', { count: stillSilent })}
            trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={ink} />}
            expanded={isOpen}
            onPress={() => setOpen(!isOpen)}
          />
        )}
        {isOpen && silent.map(row)}
        {(isOpen || asked.length > 0) && (
          <Inset>
            <PrimaryButton size="sm" variant="secondary" title={t('common.done')} onPress={end} />
          </Inset>
        )}
      </Panel>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: spacing.md },
  question: { gap: spacing.xs },
});
