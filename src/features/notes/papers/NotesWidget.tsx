/*
 * Lets a short note be written from a widget. The text lives in a draft until the button hands it
 * to addQuickNote, and then the draft is cleared. Under the field stand up to two notes from the
 * app state, and the expanded widget shows the full notes screen.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { noteExcerpt } from '#/rules/notes/notes';
import { addQuickNote } from '#/state/actions/notes';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { createCode } from '#/ui/code';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const COLOR = SECTION_ACCENTS.herramientas.light;

/**
 * The import sits inside a function, so loading this widget doesn't by itself load the notes
 * screen.
 */
const screen = createCode(() => import('./NotesScreen').then((m) => m.NotesScreen));

function Latest() {
  const { notes } = useAppLater();
  const { ink } = useAccentColours();
  // Takes the first two notes in the order the state holds them, without sorting. A note with no
  // title shows its body, and one whose excerpt is empty shows the untitled label.
  return notes.slice(0, 2).map((note) => (
    <View key={note.id} style={styles.row}>
      <Icon name={note.pinned ? 'bookmark' : 'document-text-outline'} size={16} color={ink} />
      <Words lines={1} style={styles.words}>
        {noteExcerpt(note.title || note.body) || t('notes.untitled')}
      </Words>
    </View>
  ));
}

/** Adds a typed or dictated note without leaving the home. */
export function NotesWidget() {
  const app = useAppLater();
  const { draft, change, clear } = useDraft({ text: '' }, 'note:widget', {
    keptFor: Number.POSITIVE_INFINITY,
  });
  // Doesn't check the text itself: the button is disabled while the draft is blank. The note must
  // be added before the draft is cleared, because the draft holds the text.
  const save = () => {
    addQuickNote(app, draft.text);
    clear();
  };
  return (
    <WidgetShell
      iconName="create-outline"
      color={COLOR}
      title={t('notes.title')}
      subtitle={t('notes.widget.hint')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <TextField
        grows
        value={draft.text}
        onChangeText={(text) => change({ text })}
        placeholder={t('notes.widget.placeholder')}
        accessibilityLabel={t('notes.widget.hint')}
      />
      <Latest />
      <PrimaryButton fullWidth title={t('notes.widget.save')} disabled={!draft.text.trim()} onPress={save} />
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
});
