import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type ChatLine, placesOf } from '#/rules/assistant/chat';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { UndoButton } from '#/ui/buttons/UndoButton';
import { Proposal } from '#/ui/talk/Proposal';
import { ReportAIButton } from '#/ui/talk/ReportAIButton';
import { Answer, Bubble } from '#/ui/talk/Talk';
import { RichText } from '#/ui/text/RichText';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { ToShare } from './ToShare';
import type { Chat } from './useChat';

type Props = { line: ChatLine; isRunning: boolean } & Pick<
  Chat,
  'confirm' | 'canTakeBack' | 'takeBack' | 'discard'
>;

/** The changes the assistant proposes. After the user's answer: which were made, and which failed. */
function Card({ line, isRunning, confirm, canTakeBack, takeBack, discard }: Props) {
  const { deeds = [], outcome } = line;
  // Proposals are only valid on the same day, because they may contain "hoy" or "mañana".
  const isOver = useToday() !== dayKey(new Date(line.at)) && !outcome;
  if (outcome === 'discarded' || isOver) {
    return (
      <Words as="bodySmall" tone="secondary" style={styles.after}>
        {t(isOver ? 'assistantChat.over' : 'assistantChat.discarded')}
      </Words>
    );
  }
  const rows = deeds.map(({ title, note, off }, at) => ({
    key: String(at),
    title,
    note,
    off: off && !outcome,
  }));
  const shown = outcome ? rows.filter((_, at) => outcome.done.includes(at)) : rows;
  const failed = outcome?.failed.flatMap((at) => deeds[at]?.title ?? []) ?? [];
  return (
    <>
      {shown.length > 0 && (
        <Proposal
          title={outcome ? t('assistantChat.done') : undefined}
          deeds={shown}
          busy={isRunning}
          done={Boolean(outcome)}
          onConfirm={(keys) => void confirm(line, keys)}
          onDiscard={() => discard(line)}
        />
      )}
      {outcome && canTakeBack(line) ? (
        <View style={[styles.chips, styles.after]}>
          <UndoButton onPress={() => takeBack(line)} />
        </View>
      ) : null}
      {outcome?.toBuy && <ToShare lines={outcome.toBuy} />}
      {failed.length > 0 && (
        <Words tone="danger" aria-live="polite" style={styles.after}>
          {t('assistantChat.failed', { names: failed.join(' · ') })}
        </Words>
      )}
    </>
  );
}

/** A message of the conversation. */
export const Line = memo(function Line(props: Props) {
  const { line } = props;
  const { isDark } = useColors();
  const { ink } = useAccentColours();
  if (line.who === 'you') return <Bubble>{line.text}</Bubble>;
  const sources = placesOf(line.areas ?? []).map((place) => ({
    name: pickText(place),
    icon: place.icon,
    color: SECTION_ACCENTS[place.section][isDark ? 'dark' : 'light'],
  }));
  const chips = (line.chips ?? []).filter(({ route }) => routeVisible(route));
  return (
    <>
      <Answer sources={sources}>
        {line.text || !line.deeds ? (
          <RichText text={line.text || '…'} as="bodyLarge" accent={ink} />
        ) : undefined}
        {line.dropped ? (
          <Words as="h4">
            {line.deeds ? t('assistantChat.cantDoSome', { count: line.dropped }) : t('assistantChat.cantDo')}
          </Words>
        ) : null}
        {chips.length > 0 && (
          <View style={styles.chips}>
            {chips.map(({ label, route, icon }) => (
              <PrimaryButton
                key={route + label}
                size="sm"
                variant="secondary"
                leadingIcon={icon}
                title={label}
                onPress={() => open(route)}
              />
            ))}
          </View>
        )}
        {!line.deeds && !line.areas && <ReportAIButton source="assistant" snippet={line.text} />}
      </Answer>
      {line.deeds && <Card {...props} />}
    </>
  );
});

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  after: { paddingHorizontal: spacing.cardPad },
});
