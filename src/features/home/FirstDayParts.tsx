/*
 * Holds the parts of the home page for the first day: the question for the mood and a first glass
 * of water to log. Both read the app's state and change it through actions, so an answer comes
 * back to them as new state rather than being kept here. FirstMood keeps only whether its faces
 * are open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { dayInWords } from '#/rules/home/dayInWords';
import { moodOn } from '#/rules/mood/day';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { setMood } from '#/state/actions/mood';
import { drinkWater } from '#/state/actions/water';
import { useApp, useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { MoodFace } from '#/ui/people/MoodFace';
import { MoodFaces } from '#/ui/people/MoodFaces';
import { useOnce } from '#/ui/secondTap';
import { FlatPanel, Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { MoodCard } from './blocks/MoodCard';
import { useBoard } from './useBoard';

export { Meadow } from './Meadow';

/** The question for today's mood. After the answer it becomes a row in which the mood can be changed. */
export function FirstMood() {
  // All hooks stand above the two early returns, because React needs the same hooks in the same
  // order at every render.
  const app = useApp();
  const today = useToday();
  const { ink } = useAccentColours();
  const { inSight, isAuto } = useBoard();
  const [isChanging, setChanging] = useState(false);
  // Without a mood for today this is undefined, which leads to the question below. With one, the
  // row appears instead.
  const score = moodOn(app.mood, today)?.score;
  // The widget asks for the mood as well, and on a home that was arranged by hand so does the block of today's energy.
  if (!isAuto || inSight.includes('mood')) return null;
  if (!score) return <MoodCard isCounted={false} />;
  return (
    <FlatPanel>
      <Thing
        leading={<MoodFace score={score} size={28} />}
        done
        title={t(`wellness.feeling.m${score as 1}`)}
        expanded={isChanging}
        onPress={() => setChanging(!isChanging)}
        trailing={
          <Words as="caption" color={ink}>
            {t('home.mood.change')}
          </Words>
        }
      />
      {isChanging && (
        <Inset>
          <MoodFaces
            label={t('home.mood.ask')}
            score={score}
            onScore={(next) => {
              // The score itself isn't kept in the component: it goes to the app's state and
              // returns through moodOn. Choosing a face also closes the faces, while a tap on the
              // row closes them without a change.
              setMood(app, next);
              setChanging(false);
            }}
          />
        </Inset>
      )}
    </FlatPanel>
  );
}

/** The one task suggested on the first day. */
export function FirstThing() {
  const app = useAppLater();
  const { once } = useOnce();
  // The note is worded from the checklist filtered by the profile, so it doesn't mention tasks
  // that the filter took out.
  const items = filterChecklistByInterest(app.todayItems, app.profile);
  return (
    <Panel>
      <Thing
        icon="water"
        title={t('home.begin.glass')}
        note={dayInWords(items, { limits: app.limits })}
        trailing={
          <View style={styles.action}>
            <PrimaryButton title={t('home.begin.log')} onPress={() => once(() => drinkWater(app))} />
          </View>
        }
      />
    </Panel>
  );
}

const styles = StyleSheet.create({ action: { marginLeft: spacing.xs } });
