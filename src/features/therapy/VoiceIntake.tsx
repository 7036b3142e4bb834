import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { DURATION_OPTIONS, type Option, SYMPTOMS } from '#/data/therapy/questions';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { needsAmbulance, prepareForEmergencies } from '#/rules/mood/emergency';
import { regionWord } from '#/rules/therapy/names';
import { type Hints, type ParsedTherapyUtterance, parseTherapyUtterance } from '#/rules/therapy/utterance';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Emergency } from '#/ui/CrisisCheck';
import { useDictation } from '#/ui/fields/useDictation';
import { Breathe } from '#/ui/motion';
import { InColumn } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { EmergencyRow } from './Stop';

/** The dictation ends after this time without speech. */
const SILENCE_MS = 7000;

const labelIn = (options: readonly Option[], key: string | null): string | null => {
  const option = options.find((one) => one.key === key);
  return option ? pickText(option) : null;
};

const hasHints = ({ hints }: ParsedTherapyUtterance) => Object.values(hints).some((list) => list.length > 0);

/** What the app has understood, for checking. Where an emergency was heard, its number stands above already. */
function Understood({ parsed, isUrgent }: { parsed: ParsedTherapyUtterance; isUrgent: boolean }) {
  const rows = [
    [t('therapy.voice.regionsChip'), parsed.regions.map(regionWord).join(' · ')],
    [t('therapy.voice.symptomChip'), labelIn(SYMPTOMS, parsed.symptom)],
    [t('therapy.voice.durationChip'), labelIn(DURATION_OPTIONS, parsed.duration)],
    [t('therapy.voice.severityChip'), parsed.severity === null ? null : `${parsed.severity}/10`],
  ] as const;
  const { neuro, systemic } = parsed.hints;
  const mayBeUrgent =
    neuro.includes('no_control') ||
    ['chest_pain', 'short_breath', 'head_signs'].some((sign) => systemic.includes(sign));
  return (
    <>
      <Panel>
        {rows.map(([name, value]) => (
          <Thing
            key={name}
            title={name}
            trailing={
              <Words as="h4" tone={value ? undefined : 'secondary'} style={styles.value}>
                {value || '—'}
              </Words>
            }
          />
        ))}
        {mayBeUrgent && !isUrgent ? <EmergencyRow /> : null}
      </Panel>
      {hasHints(parsed) ? <Remark icon="alert-circle">{t('therapy.voice.hintLine')}</Remark> : null}
    </>
  );
}

/** Reads several answers from one spoken sentence. The questions are still asked one by one, but already filled in. */
export function VoiceIntake({
  onParsed,
  onCancel,
}: {
  onParsed: (parsed: ParsedTherapyUtterance) => void;
  /** Serious symptoms in the sentence are passed on, so that the app asks about them even if the user cancels. */
  onCancel: (hints?: Hints) => void;
}) {
  const [text, setText] = useState('');
  const [parsed, setParsed] = useState<ParsedTherapyUtterance | null>(null);
  const { isListening, toggle } = useDictation(text, setText, SILENCE_MS);
  const wasListening = useRef(false);
  useEffect(() => void prepareForEmergencies(), []);
  const { soft, ink } = useAccentColours();

  useEffect(() => {
    if (wasListening.current && !isListening) setParsed(parseTherapyUtterance(text));
    wasListening.current = isListening;
  }, [isListening, text]);

  const again = () => {
    setText('');
    setParsed(null);
  };
  const isUrgent = parsed !== null && needsAmbulance(text);
  const isEmpty = parsed !== null && !parsed.regions.length && !parsed.symptom && !hasHints(parsed);
  const phase = parsed ? 'review' : isListening ? 'listening' : 'idle';
  const heading = {
    idle: [t('therapy.voice.idleT'), t('therapy.voice.idleS')],
    listening: [t('therapy.voice.listeningT'), t('therapy.voice.listeningHint')],
    review: isUrgent
      ? [t('therapy.blocked.emergency'), t('therapy.voice.urgent')]
      : isEmpty
        ? [t('therapy.voice.nothingT'), t('therapy.voice.nothingS')]
        : [t('therapy.voice.reviewT'), t('therapy.voice.reviewS')],
  }[phase];
  return (
    <>
      <Hill>
        <Words as="h4">{t('therapy.voice.eyebrow')}</Words>
        <Words as="displayMedium">{heading[0]}</Words>
        <Words as="bodyLarge">{heading[1]}</Words>
        {phase === 'listening' ? (
          <View style={styles.listening}>
            <Breathe scaleTo={1.12} duration={900}>
              <View style={[styles.disc, { backgroundColor: soft }]}>
                <Icon name="mic" size={34} color={ink} />
              </View>
            </Breathe>
            {text ? (
              <ScrollView style={styles.said}>
                <Words as="bodyLarge" center aria-live="polite">
                  {text}
                </Words>
              </ScrollView>
            ) : null}
          </View>
        ) : null}
        {phase === 'review' ? null : (
          <PrimaryButton
            tone="white"
            size="lg"
            fullWidth
            leadingIcon={isListening ? 'stop' : 'mic'}
            title={t(isListening ? 'therapy.voice.stopBtn' : 'therapy.voice.startBtn')}
            onPress={() => void toggle()}
          />
        )}
        {parsed && !isEmpty ? (
          <PrimaryButton
            tone="white"
            size="lg"
            fullWidth
            title={t('therapy.voice.useBtn')}
            onPress={() => onParsed(parsed)}
          />
        ) : null}
      </Hill>
      {isUrgent ? <Emergency /> : null}
      {parsed && !isEmpty ? <Understood parsed={parsed} isUrgent={isUrgent} /> : null}
      <View style={styles.others}>
        {parsed ? (
          <PrimaryButton variant="outline" title={t('therapy.voice.retryBtn')} onPress={again} />
        ) : null}
        <PrimaryButton
          variant={parsed ? 'outline' : 'ghost'}
          title={t('therapy.voice.cancelBtn')}
          onPress={() => onCancel(parsed?.hints)}
        />
      </View>
      <InColumn>
        <Words as="bodySmall" tone="secondary" center>
          {t('therapy.voice.privacy')}
        </Words>
      </InColumn>
    </>
  );
}

const styles = StyleSheet.create({
  value: { textAlign: 'right', flexShrink: 1 },
  listening: { alignItems: 'center', gap: spacing.md },
  disc: {
    width: 84,
    height: 84,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  said: { maxHeight: 140, alignSelf: 'stretch' },
  others: { flexDirection: 'row', justifyContent: 'center', flexWrap: 'wrap', gap: spacing.sm },
});
