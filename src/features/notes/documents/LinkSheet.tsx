import { useState } from 'react';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { readLink } from './reading';

/** Asks for the address of a web page. It stays in the field until the page was read. */
export function LinkSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { draft, change, clear } = useDraft({ url: '' }, 'document:link');
  const [isBusy, setBusy] = useState(false);
  const read = async () => {
    setBusy(true);
    const isRead = await readLink(draft.url);
    setBusy(false);
    if (!isRead) return;
    clear();
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('documents.url.title')}>
      <TextField
        value={draft.url}
        onChangeText={(url) => change({ url })}
        placeholder={t('documents.url.placeholder')}
        accessibilityLabel={t('documents.url.placeholder')}
        icon="link-outline"
        inputMode="url"
        autoCapitalize="none"
        autoCorrect={false}
        autoFocus
        onSubmitEditing={() => void read()}
        style={{ marginBottom: spacing.md }}
      />
      <AIButton
        size="lg"
        title={t('documents.url.go')}
        loading={isBusy}
        disabled={!draft.url.trim()}
        onPress={() => void read()}
      />
    </BottomSheet>
  );
}
