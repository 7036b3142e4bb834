import { useRef } from 'react';
import { StyleSheet, type TextInput } from 'react-native';
import { t } from '#/i18n/t';
import type { FlashDeck } from '#/rules/work/record';
import { addCard } from '#/state/actions/study';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { SideBySide } from '#/ui/buttons/SideBySide';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';

const NOTHING = { q: '', a: '' };

/** Adds flashcards one after the other. Unsaved text is kept when the sheet is closed, for each deck its own. */
export function CardSheet({ deckId, onClose }: { deckId: string | null; onClose: () => void }) {
  const { flashDecks } = useApp();
  const deck = flashDecks.find(({ id }) => id === deckId);
  const shown = useKept(deck);
  return shown && <CardsOf key={shown.id} deck={shown} visible={deck !== undefined} onClose={onClose} />;
}

function CardsOf({ deck, visible, onClose }: { deck: FlashDeck; visible: boolean; onClose: () => void }) {
  const app = useAppNow();
  const { draft: typed, change, clear } = useDraft(NOTHING, `flashcard:${deck.id}`);
  const front = useRef<TextInput>(null);
  const add = () => {
    if (!typed.q.trim()) return front.current?.focus();
    addCard(app, deck.id, typed.q, typed.a);
    clear();
    front.current?.focus();
  };
  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t('study.deck.addCard')}
      subtitle={t('study.deck.inDeck', { count: deck.cards.length })}
      footer={
        <SideBySide>
          <PrimaryButton variant="outline" title={t('common.done')} onPress={onClose} />
          <PrimaryButton
            leadingIcon="add"
            title={t('common.add')}
            disabled={!typed.q.trim()}
            onPress={add}
            style={styles.add}
          />
        </SideBySide>
      }
    >
      <TextField
        multiline
        autoFocus
        inputRef={front}
        label={t('study.deck.front')}
        placeholder={t('study.deck.frontPlaceholder')}
        value={typed.q}
        onChangeText={(q) => change({ q })}
      />
      <TextField
        multiline
        label={t('study.deck.back')}
        placeholder={t('study.deck.backPlaceholder')}
        value={typed.a}
        onChangeText={(a) => change({ a })}
      />
      <Words as="bodySmall" tone="secondary" lines={2} style={styles.hint}>
        {t('study.deck.severalHint')}
      </Words>
    </PageSheet>
  );
}

const styles = StyleSheet.create({
  add: { flex: 1 },
  hint: { paddingHorizontal: spacing.cardPad },
});
