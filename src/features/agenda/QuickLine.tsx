import { useRef } from 'react';
import { fold, typedSince } from '#/core/text';
import { t } from '#/i18n/t';
import { movedEvent, toldMove } from '#/rules/agenda/move';
import { eachText, whenText } from '#/rules/agenda/often';
import { ownCategory } from '#/rules/agenda/titles';
import { isOneSeries } from '#/rules/agenda/typedEvent';
import { readMedicineCourse } from '#/rules/notes/saidCourse';
import { aiParseEvent, type ParsedAgendaEvent } from '#/services/ai/prompts/day';
import { addEvents, moveEvent } from '#/state/actions/agenda';
import { type AppState, useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { useSentence } from '#/ui/forms/useSentence';
import { openCourse } from '#/ui/health/openCourse';
import { savedNote, useRemindersOff } from '#/ui/mayRemind';
import { Composer } from '#/ui/talk/Composer';
import { useMayAskUnasked } from '#/ui/useHasAI';
import { useNewest } from '#/ui/useNewest';
import { draftOf, type Editing, type EventDraft, fromLine } from './event/draft';

function draftOfParsed(
  { title, category, date, placedBy, durationMin, priority, childName, location }: ParsedAgendaEvent,
  { children, pets }: Pick<AppState, 'children' | 'pets'>,
): EventDraft {
  const child = childName && children.find(({ name }) => fold(name) === fold(childName));
  return draftOf({
    title,
    category: ownCategory({ title, category, durationMin }, pets),
    date: date ?? '',
    placedBy,
    durationMin,
    priority,
    location: location ?? '',
    childId: child ? child.id : null,
  });
}

/**
 * A text field for new events: "dentista mañana a las 5". A single event opens in its form, several are added at once.
 * The app reads the text itself. The AI, which may find more events in it, is only asked by those who have said yes to it.
 */
export function QuickLine({ onEvent }: { onEvent: (editing: Editing) => void }) {
  const app = useApp();
  const { text: line, setText, saidAt } = useSentence('agenda-line');
  const newest = useRef(line);
  newest.current = line;
  const mayAsk = useMayAskUnasked();
  const nobodyReminds = useRemindersOff();
  const { busy, ask } = useNewest();

  const send = async () => {
    const said = line.trim();
    if (!said || busy) return;
    const now = saidAt();
    const move = toldMove(said, app.agenda, now);
    if (move) {
      const moved = movedEvent(move);
      setText(move.rest ?? '');
      const note = t('quickAdd.saved', { title: moved.title, when: whenText(moved) });
      return withUndo(app, note, () => moveEvent(app, move.event, moved.date));
    }
    const course = readMedicineCourse(said, now);
    if (course) {
      setText('');
      return openCourse(course, app.pets);
    }
    const told = mayAsk ? await ask(() => aiParseEvent(said, now)) : { answer: [] };
    if (!told) return;
    const parsed = (told.answer ?? []).map((event) => draftOfParsed(event, app));
    const own = fromLine(said, app.pets, now);
    const [first] = own;
    const events = parsed.length > own.length && !isOneSeries(first!, parsed) ? parsed : own;
    const onSaved = () => setText(typedSince(line, newest.current));
    if (events.length > 1) {
      onSaved();
      const saved = t('quickAdd.savedMany', { events: eachText(events) });
      withUndo(app, savedNote(saved, nobodyReminds), () => addEvents(app, events));
      return;
    }
    // Until the form is saved the sentence stays, so that closing it loses nothing.
    const draft = parsed.length === 1 ? { ...parsed[0]!, recur: first!.recur } : first!;
    onEvent({ draft, onSaved });
  };

  return (
    <Composer
      sendLater
      text={line}
      onText={setText}
      busy={busy}
      placeholder={t('agenda.quickAdd.placeholder')}
      onSend={() => void send()}
    />
  );
}
