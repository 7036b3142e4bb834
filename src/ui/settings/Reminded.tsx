import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import type { Asked } from '#/rules/mood/lately';
import { remindedOf } from '#/rules/today/remindedOf';
import { answerAbout, endAsking } from '#/state/actions/news';
import { useAppLater, useAppNow } from '#/state/app';
import { hardAt } from '#/state/dayAt';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useOpenings } from '#/ui/sheets/useOpenings';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { SwitchRow } from './SettingRow';

/** Opens what the user is reminded of. The line itself tells nobody who looks over their shoulder what has happened. */
export function RemindedLine({ shown, plain }: { shown: Asked; plain?: boolean }) {
  const app = useAppLater();
  const today = useToday();
  const [isOpen, setOpen] = useState(false);
  const things = useMemo(
    () => (shown === 'never' ? [] : remindedOf(app, today, hardAt({ state: app }))),
    [app, today, shown],
  );
  const silent = things.filter(({ isSilent }) => isSilent);
  return (
    <>
      {(shown === 'always' ? things : silent).length > 0 && (
        <Panel plain={plain}>
          <Thing
            icon="notifications-outline"
            title={t('today.reminded.title')}
            note={
              silent.length ? t('today.reminded.silent', { count: silent.length }) : t('today.reminded.why')
            }
            onPress={() => setOpen(true)}
          />
        </Panel>
      )}
      <RemindedSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

const HEIGHT = 640;

/** All that the user is reminded of in these weeks, and what is silent by what they have written. A switch settles it. */
function RemindedSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useAppNow();
  const end = () => {
    endAsking(app);
    onClose();
  };
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('today.reminded.title')}
      snapPoints={[HEIGHT]}
      footer={<PrimaryButton fullWidth title={t('common.done')} onPress={end} />}
    >
      <Words tone="secondary" style={styles.why}>
        {t('today.reminded.why')}
      </Words>
      <Things key={useOpenings(visible)} />
    </BottomSheet>
  );
}

/** They keep their places while the sheet is open, so that a slip can be put right. */
function Things() {
  const app = useAppNow();
  const today = useToday();
  const [things] = useState(() => remindedOf(app, today, hardAt({ state: app })));
  const [answers, setAnswers] = useState<Readonly<Record<string, boolean>>>({});
  const answer = (title: string, isWanted: boolean) => {
    setAnswers({ ...answers, [title]: isWanted });
    answerAbout(app, title, isWanted);
  };
  return (
    <View style={styles.rows}>
      {things.map(({ title, day, isBirthday, isPet, isSilent, isPaused, isOfThem }) => {
        // The evening call with somebody who has left comes back after the hard days, unless it is switched off here. Whatever
        // else waits for better days is switched on here to come back at once.
        const comesBack = Boolean(isPaused && isOfThem);
        const pause = isPaused && answers[title] === undefined && (comesBack ? 'comesBack' : 'paused');
        const when = pause ? t(`today.reminded.${pause}`) : day ? dayName(day, today) : undefined;
        const kind = isBirthday ? 'birthday' : isPet && 'pet';
        const name = kind ? t(`today.reminded.${kind}`, { name: title }) : title;
        return (
          <SwitchRow
            key={title}
            title={name}
            note={when}
            label={t('today.reminded.remind', { name })}
            value={answers[title] ?? (!isSilent || comesBack)}
            onChange={(isWanted) => answer(title, isWanted)}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  why: { marginBottom: spacing.sm },
  /** The words of the rows stand below the title. */
  rows: { marginHorizontal: -spacing.cardPad },
});
