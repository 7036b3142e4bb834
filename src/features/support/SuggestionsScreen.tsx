import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readDate } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { isRecord, listOr, oneOf } from '#/core/read';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t, tx } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { Suggestion } from '#/rules/profile/record';
import { navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ChipRow, ChoiceChip } from '#/ui/choices/choices';
import { TextField } from '#/ui/fields/TextField';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Card } from '#/ui/surfaces/Card';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { CATEGORIES, type Category } from './send';
import { type Delivery, useSupport } from './useSupport';

const MOST_SHOWN = 100;

const ICONS: Record<Category, string> = {
  idea: 'bulb-outline',
  bug: 'bug-outline',
  module: 'add-circle-outline',
  other: 'chatbubbles-outline',
};

const NOTES = { sent: 'suggestions.thanks', mailed: 'suggestions.mailed', kept: 'suggestions.kept' } as const;

/** Where the user writes to the app's support: an idea, an error, something that is missing. */
export function SuggestionsScreen(_: ScreenProps<'Suggestions'>) {
  const { suggestions } = useApp();
  const kept = useMemo(
    () =>
      listOr<Suggestion>(suggestions)
        .filter((item) => isRecord(item) && typeof item.text === 'string')
        .slice(0, MOST_SHOWN),
    [suggestions],
  );

  return (
    <Screen title={t('suggestions.title')} subtitle={t('suggestions.subtitle')}>
      <Form />
      <Remark icon="chatbubbles" name={t('suggestions.chat.title')} onPress={() => navigate('TicketChat')}>
        {t('suggestions.chat.offer')}
      </Remark>
      <Remark icon="bulb-outline">{t('suggestions.intro')}</Remark>
      {kept.length > 0 ? (
        <>
          <Heading>{t('suggestions.yourSuggestions')}</Heading>
          <Panel>
            {kept.map((item, at) => (
              <SuggestionCard key={item.id ?? item.createdAt ?? at} item={item} />
            ))}
          </Panel>
        </>
      ) : (
        <InColumn>
          <Words tone="secondary" center>
            {t('suggestions.empty')}
          </Words>
        </InColumn>
      )}
    </Screen>
  );
}

function Form() {
  const colors = useColors();
  const { suggest } = useSupport();
  const [text, setText] = useState('');
  const [category, setCategory] = useState<Category>('idea');
  const [isSending, setSending] = useState(false);
  const [outcome, setOutcome] = useState<Delivery | null>(null);
  const words = text.trim();

  async function send() {
    if (!words || isSending) return;
    setSending(true);
    setOutcome(null);
    const became = await suggest(words, category).catch((): Delivery => 'kept');
    setText('');
    setCategory('idea');
    setOutcome(became);
    setSending(false);
  }
  const type = (typed: string) => {
    setText(typed);
    setOutcome(null);
  };

  return (
    <Card style={styles.form}>
      <Words as="h4">{t('suggestions.categoryLabel')}</Words>
      <CategoryChips value={category} onPick={setCategory} />
      <Words as="h4">{t('suggestions.textLabel')}</Words>
      <TextField
        multiline
        value={text}
        onChangeText={type}
        placeholder={t('suggestions.placeholder')}
        accessibilityLabel={t('suggestions.textLabel')}
      />
      <PrimaryButton
        fullWidth
        title={t('suggestions.submit')}
        leadingIcon="paper-plane-outline"
        disabled={!words}
        loading={isSending}
        onPress={send}
      />
      {outcome ? (
        <View style={styles.outcome} aria-live="polite">
          <Icon
            name={outcome === 'sent' ? 'checkmark-circle' : 'bookmark'}
            size={18}
            color={outcome === 'sent' ? colors.success : colors.textSecondary}
          />
          <Words as="bodySmall" style={styles.said}>
            {t(NOTES[outcome])}
          </Words>
        </View>
      ) : (
        <Words as="caption" tone="tertiary">
          {t('suggestions.privacyNote')}
        </Words>
      )}
    </Card>
  );
}

export const CategoryChips = ({
  value,
  onPick,
}: {
  value: Category;
  onPick: (category: Category) => void;
}) => (
  <ChipRow>
    {CATEGORIES.map((category) => (
      <ChoiceChip
        key={category}
        icon={ICONS[category]}
        label={tx(`suggestions.categories.${category}`)}
        selected={category === value}
        onPress={() => onPick(category)}
      />
    ))}
  </ChipRow>
);

const DAY = { day: 'numeric', month: 'short', year: 'numeric' } as const;

/** A message that was written before. One that the server doesn't have can be sent again. */
export function SuggestionCard({ item }: { item: Suggestion }) {
  const { send } = useSupport();
  const [isSending, setSending] = useState(false);
  const category = oneOf(item.category, CATEGORIES, 'idea');
  const date = item.createdAt ? readDate(item.createdAt) : null;
  const about = [
    item.ticketNo != null
      ? t('suggestions.ticket', { number: item.ticketNo })
      : tx(`suggestions.categories.${category}`),
    date && writeDate(date, DAY),
    item.unsent && t('suggestions.unsent'),
  ];
  const again = async () => {
    setSending(true);
    await send(item).catch(noteFailure);
    setSending(false);
  };

  return (
    <Thing icon={ICONS[category]} title={item.text} note={facts(...about)}>
      {item.unsent && (
        <View style={{ alignSelf: 'flex-start', marginTop: spacing.sm }}>
          <PillButton
            icon={isSending ? 'hourglass-outline' : 'refresh'}
            title={t('suggestions.sendAgain')}
            onPress={isSending ? undefined : again}
          />
        </View>
      )}
    </Thing>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.md },
  outcome: { flexDirection: 'row', gap: spacing.sm },
  said: { flex: 1 },
});
