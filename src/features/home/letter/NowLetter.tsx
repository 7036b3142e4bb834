import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { noteFailure } from '#/core/failure';
import { textOr } from '#/core/read';
import { moduleOf } from '#/data/modules';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { resolveTempUnit } from '#/i18n/temperature';
import { greeting } from '#/i18n/time';
import { whenSettled } from '#/platform/idle';
import { delightText, explainWhy, letterWords } from '#/rules/home/letterWords';
import type { NextBestAction } from '#/rules/home/nextActions';
import { type Orchestration, offersEase, saysOverlap } from '#/rules/home/orchestration';
import { useAppNow } from '#/state/app';
import { useAccent } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Actions, Letter } from '#/ui/surfaces/Letter';
import { Inset } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { easeOfferedIn, isOverlapTold } from './told';
import { useLetter } from './useLetter';
import { askForWarmWords, warmWordsFor } from './warmWords';

const DELIGHT_ICONS = { celebrate: 'sparkles', anticipate: 'time', timeOfDay: 'sunny-outline' } as const;

/** The text of the suggestion: written by the AI if it has done so since the last visit, otherwise by the app. */
function useWords(letter: Orchestration | null) {
  const { user, personalization } = useAppNow();
  const { tempUnit } = personalization;
  const lang = getLang();
  const { primary = null, signals } = letter ?? {};
  const currency = signals?.finance.currency ?? '';
  // biome-ignore lint/correctness/useExhaustiveDependencies: written again in another language
  const own = useMemo(() => primary && letterWords(primary, currency), [primary, currency, lang]);
  const name = textOr(user.name);
  const partOfDay = signals?.time.partOfDay ?? '';
  useEffect(() => {
    if (primary && own)
      return whenSettled(() => {
        const subject = { words: own, name, partOfDay };
        askForWarmWords(primary, subject, resolveTempUnit(tempUnit)).catch(noteFailure);
      });
  }, [primary, own, name, partOfDay, tempUnit]);
  // A text that arrives now is only used from the next visit on.
  return useMemo(() => (primary && warmWordsFor(primary)) ?? own, [primary, own]);
}

/**
 * The card at the top: the most useful thing to do now and the reason for it, and in the morning a summary of the day.
 */
export function NowLetter({ visit }: { visit: Date }) {
  const { letter, act, close } = useLetter(visit);
  const { user } = useAppNow();
  const words = useWords(letter);
  useEffect(() => {
    isOverlapTold.set(letter !== null && saysOverlap(letter));
    return () => isOverlapTold.set(false);
  }, [letter]);
  useEffect(() => {
    if (letter && offersEase(letter)) easeOfferedIn.set(visit);
  }, [letter, visit]);
  if (!letter) return null;
  const { primary, secondary, brief, delight, signals } = letter;
  const { currency } = signals.finance;

  // What the letter says of the fast isn't said above it as well.
  const glad = delight?.id === 'fasting' && primary?.domain === 'fasting' ? null : delight;
  const news = glad && glad.kind !== 'timeOfDay' ? glad : null;
  const isFeast = glad?.intensity === 'full';

  if (brief) {
    const name = textOr(user.name);
    return (
      <Letter
        icon="sunny-outline"
        eyebrow={t('home.brief.eyebrow')}
        sentence={`${[greeting(visit), name].filter(Boolean).join(', ')}. ${brief}`}
        onClose={close}
      >
        {news && <Thing icon={DELIGHT_ICONS[news.kind]} title={delightText(news)} trailing={null} />}
        {primary && words && (
          <Inset>
            <Words as="h3">{words.headline}</Words>
            <Words tone="secondary">{words.why}</Words>
            <Actions>
              <Answers action={primary} cta={words.cta} currency={currency} onAct={act} />
            </Actions>
          </Inset>
        )}
      </Letter>
    );
  }

  if (!primary || !words) {
    return news ? (
      <Letter icon={DELIGHT_ICONS[news.kind]} feast={isFeast} sentence={delightText(news)} onClose={close} />
    ) : null;
  }
  return (
    <Letter
      icon={glad ? DELIGHT_ICONS[glad.kind] : 'time-outline'}
      note={glad ? delightText(glad) : t('home.letter.now')}
      feast={isFeast}
      sentence={words.headline}
      text={words.why}
      actions={<Answers action={primary} cta={words.cta} currency={currency} onAct={act} />}
      onClose={close}
    >
      {secondary.map((action) => {
        const { headline, why } = letterWords(action, currency);
        const icon = `${moduleOf(action.route)?.icon ?? 'sparkles'}-outline`;
        return <Thing key={action.id} icon={icon} title={headline} note={why} onPress={() => act(action)} />;
      })}
    </Letter>
  );
}

/** The buttons that do it, or explain why it is suggested. */
function Answers({
  action,
  cta,
  currency,
  onAct,
}: {
  action: NextBestAction;
  cta: string;
  currency: string;
  onAct: (action: NextBestAction) => void;
}) {
  const { accent } = useAccent();
  const [asked, setAsked] = useState(false);
  const reason = explainWhy(action, currency);
  return (
    <>
      <PrimaryButton title={cta} leadingIcon={moduleOf(action.route)?.icon} onPress={() => onAct(action)} />
      {reason ? (
        <PrimaryButton
          variant="ghost"
          tint={accent}
          title={t('home.letter.why')}
          aria-expanded={asked}
          onPress={() => setAsked(!asked)}
        />
      ) : null}
      {asked && (
        <Words tone="secondary" aria-live="polite" style={styles.reason}>
          {reason}
        </Words>
      )}
    </>
  );
}

/** The explanation has its own line below the buttons. */
const styles = StyleSheet.create({ reason: { width: '100%' } });
