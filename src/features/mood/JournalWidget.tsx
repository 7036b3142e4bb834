import { t } from '#/i18n/t';
import { hasContent, pageOn } from '#/rules/mood/journal';
import { addToJournal } from '#/state/actions/journal';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { createCode } from '#/ui/code';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./JournalScreen').then((m) => m.JournalScreen));

const COLOR = SECTION_ACCENTS.bienestar.light;

/** Adds a line to today's page without opening the journal. */
export function JournalWidget() {
  const app = useApp();
  const today = useToday();
  const { draft, change, clear } = useDraft({ line: '' }, 'journal:line');
  const page = pageOn(app.journal, today);
  const add = () => {
    if (!draft.line.trim()) return;
    addToJournal(app, draft.line, today);
    clear();
  };
  return (
    <WidgetShell
      iconName="book-outline"
      color={COLOR}
      title={t('journal.title')}
      subtitle={t(page && hasContent(page) ? 'journal.widget.started' : 'journal.widget.ask')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <TextField
        grows
        accessibilityLabel={t('journal.note')}
        placeholder={t('journal.widget.placeholder')}
        value={draft.line}
        onChangeText={(line) => change({ line })}
      />
      <PrimaryButton variant="secondary" title={t('journal.widget.add')} onPress={add} />
    </WidgetShell>
  );
}
