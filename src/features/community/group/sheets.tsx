/*
 * Holds the sheets and menus through which members of a group invite others, choose what they
 * share, set a status and send small things to each other. Most of them take the loaded group as a
 * look, send one change to a community service, show a toast or a message if it is refused, and
 * reload the look so that the page shows the result. Typed text is cleared only after the server
 * has accepted it, so a failure leaves it in the field. The card deck is the exception, as it
 * sends nothing and keeps its state on the screen.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { encode } from 'uqr';
import { addDays, at, dayKey } from '#/core/days';
import { cut } from '#/core/text';
import { DECK_CATEGORIES } from '#/data/community/deck';
import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { settings } from '#/platform/settings';
import { shareText } from '#/platform/shareText';
import { qrTextOf } from '#/rules/community/codes';
import { deckCard, questionOf } from '#/rules/community/deck';
import { MOMENT_LENGTH, momentSuggestions, PLAIN_MOMENT } from '#/rules/community/moments';
import {
  gratitudeForMe,
  gratitudeOf,
  moodToday,
  type QuestionGateState,
  questionGate,
  STATUS_KINDS,
  statusNow,
} from '#/rules/community/pulse';
import {
  CONSENT_KEYS,
  type CommunityConsent,
  type CommunityGroup,
  type CommunityMembership,
  type ConsentKey,
} from '#/rules/community/record';
import { type Answer, createSendingId } from '#/services/community/call';
import { setMemberMeta, setMyStatus } from '#/services/community/groups';
import { createItem, saveCheckin } from '#/services/community/items';
import { postMoment } from '#/services/community/moments';
import { problemText } from '#/services/community/problem';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { noteInGroup } from '#/state/actions/groups';
import { useApp, useAppNow } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { PillChoice } from '#/ui/choices/PillChoice';
import { TextField } from '#/ui/fields/TextField';
import { Toggle } from '#/ui/fields/Toggle';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { useLine } from '#/ui/forms/useLine';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useCanRemind } from '#/ui/useCanRemind';
import type { GroupLook } from '#/ui/useGroup';
import { useToday } from '#/ui/useToday';
import { groupTitle } from '../titles';
import { STATUS_MINUTES, STATUS_SIGNS } from './status';

type Sheet = { visible: boolean; onClose: () => void };

/**
 * A missing error is accepted as well, and problemText decides on the words. Callers write "return
 * failed(...)" to show the toast and leave in one step.
 */
const failed = (error: string | null | undefined) =>
  showToast({ title: t('community.error.title'), message: problemText(error), tone: 'error' });

// ---------- invitations ----------

/** The squares of a QR code as one path. */
function qrPath(text: string): { path: string; size: number } {
  // No border is asked for, so size counts just the squares of the code and serves directly as the
  // view box. The light margin around it comes from the padding of the white paper style.
  const { data, size } = encode(text, { border: 0 });
  // Each dark square becomes a closed one-by-one path at its column and row. A row 0 that is dark
  // in columns 0 and 2 gives "M0 0h1v1h-1zM2 0h1v1h-1z". Light squares add nothing, and the single
  // path spares the screen one element per square.
  const squares = data.flatMap((row, y) =>
    row.flatMap((isDark, x) => (isDark ? [`M${x} ${y}h1v1h-1z`] : [])),
  );
  return { path: squares.join(''), size };
}

/** The screen that an invitation opens: for groups, or for a couple's money. */
type Door = 'Community' | 'CoupleFinance';

/** The text of an invitation: the code, with a link if there is a public website. */
function invitationOf(group: CommunityGroup, door: Door): string {
  const code = group.join_code;
  // Slashes at the end are removed because one is added when the link is built; otherwise the link
  // would contain two in a row.
  const site = settings.updatePageUrl.replace(/\/+$/, '');
  const text =
    door === 'CoupleFinance'
      ? t('couple.waiting.text', { code })
      : t('community.invite.text', { name: groupTitle(group), code });
  // The door is written into the link as its path, so its spelling matters outside this module:
  // renaming a value of Door changes the links that are sent. Without a site the code in the text
  // is all that the receiver gets.
  return site ? `${text}\n${site}/${door}?code=${code}` : text;
}

export async function invite(group: CommunityGroup, door: Door = 'Community'): Promise<void> {
  // A share that fails is treated like one that was dismissed, so nothing is thrown at the caller.
  // A toast appears only when the text was copied, because the user would otherwise see no sign of
  // it.
  const answer = await shareText(invitationOf(group, door)).catch(() => 'dismissed');
  if (answer === 'copied') showToast({ message: t('community.invite.copied'), tone: 'success' });
}

export function CodeSheet({ group, door, ...sheet }: Sheet & { group: CommunityGroup | null; door?: Door }) {
  // The sheet also renders without a group or a code. Something is still encoded on the next line,
  // but the square is left out, a dash takes the place of the code, and without a group the button
  // is disabled.
  const code = group?.join_code;
  const { path, size } = qrPath(qrTextOf(code ?? ''));
  return (
    <BottomSheet {...sheet} title={t('community.qr.title')} snapPoints={[560]}>
      <View style={styles.middle}>
        {code ? (
          <View style={styles.paper}>
            <Svg
              width={210}
              height={210}
              viewBox={`0 0 ${size} ${size}`}
              aria-label={t('community.qr.title')}
            >
              <Path d={path} fill="#0B1220" />
            </Svg>
          </View>
        ) : null}
        <Words as="displayMedium" selectable style={styles.code}>
          {code ?? '—'}
        </Words>
        <Words tone="secondary" center>
          {t('community.qr.hint')}
        </Words>
        <PrimaryButton
          fullWidth
          size="lg"
          leadingIcon="share-social-outline"
          title={t('community.qr.share')}
          disabled={!group}
          onPress={() => group && void invite(group, door)}
        />
      </View>
    </BottomSheet>
  );
}

// ---------- what the user shares ----------

const CONSENT_ICONS: Record<ConsentKey, IconName> = {
  effort: 'flash-outline',
  streak: 'flame-outline',
  milestones: 'trophy-outline',
  moodTrend: 'trending-up-outline',
  lifeScore: 'pulse-outline',
  cheers: 'happy-outline',
  location: 'location-outline',
};

/**
 * Each switch is sent as soon as it is tapped, while the city waits until its field is left or
 * submitted. The city field appears only while location is switched on, and it follows the value
 * just tapped, not the one confirmed by the server.
 */
export function ConsentSheet({
  consent,
  change,
  mine,
  onCity,
  ...sheet
}: Sheet & {
  consent: CommunityConsent;
  change: (next: CommunityConsent) => Promise<Answer>;
  mine: CommunityMembership | undefined;
  onCity: () => void;
}) {
  const { ink } = useAccentColours();
  /** The value just selected. It is shown at once, and reset if the server refuses the change. */
  const [wanted, setWanted] = useState<CommunityConsent | null>(null);
  // Null means that the field hasn't been touched, so the stored city is shown. An emptied field
  // is a different case: it counts as a change and is sent if a city was stored.
  const [city, setCity] = useState<string | null>(null);
  const shown = wanted ?? consent;
  const toggle = async (key: ConsentKey) => {
    // Built from what is shown, not from the stored consent. If effort is tapped and then streak
    // before the first answer arrives, the second request carries both changes; built from
    // consent, it would take back the first.
    const next = { ...shown, [key]: !shown[key] };
    setWanted(next);
    // Once this is reset the switches show consent again, so change has to bring consent up to
    // date before it resolves, or a switch would jump back for a moment. The comparison is by
    // identity, as each tap makes a new object.
    const answer = await change(next);
    // Another switch may have been tapped meanwhile.
    setWanted((latest) => (latest === next ? null : latest));
    if (!answer.ok) failed(answer.error);
  };
  const saveCity = async () => {
    // Leaving the field without a real change sends nothing. With "Lima" stored, typing "Lima " is
    // no change, since the spaces are trimmed before comparing. Without a membership there is no
    // group id to send to.
    if (city === null || !mine || city.trim() === (mine.city ?? '')) return;
    const answer = await setMemberMeta(mine.group_id, { city: city.trim() });
    if (answer.ok) onCity();
    else failed(answer.error);
  };
  return (
    <BottomSheet {...sheet} title={t('community.consent.title')} snapPoints={[680]}>
      <Words tone="secondary">{t('community.consent.why')}</Words>
      <View style={styles.rows}>
        {CONSENT_KEYS.map((key) => (
          <View key={key} style={styles.row}>
            <Icon name={CONSENT_ICONS[key]} size={20} color={ink} style={styles.icon} />
            <View style={styles.grow}>
              <Words as="h4">{t(`community.consent.${key}`)}</Words>
              <Words as="bodySmall" tone="secondary">
                {t(`community.consent.about.${key}`)}
              </Words>
            </View>
            <Toggle
              value={shown[key]}
              onChange={() => void toggle(key)}
              label={t(`community.consent.${key}`)}
            />
          </View>
        ))}
        {shown.location && (
          <TextField
            label={t('community.consent.city')}
            value={city ?? mine?.city ?? ''}
            onChangeText={setCity}
            onBlur={() => void saveCity()}
            onSubmitEditing={() => void saveCity()}
            maxLength={80}
          />
        )}
      </View>
    </BottomSheet>
  );
}

/** Sets the user's status for the next hours. */
export async function chooseStatus(look: GroupLook): Promise<void> {
  const { group, members, userId, reload } = look;
  if (!group) return;
  // The present status matters only for the menu: the row that removes it is offered just when
  // there is one to remove.
  const now = statusNow(members.find(({ user_id }) => user_id === userId));
  const chosen = await chooseOption<string>({
    title: t('community.status.title'),
    message: t('community.status.why'),
    options: [
      ...STATUS_KINDS.map((kind) => ({
        value: kind as string,
        label: `${STATUS_SIGNS[kind]}  ${t(`community.status.${kind}`)}`,
      })),
      ...(now ? [{ value: '', label: t('community.status.none') }] : []),
    ],
  });
  // Null means that the menu was dismissed, and must be told apart from the row for no status,
  // whose value is also falsy. A test such as "if (!chosen)" would make it impossible to remove a
  // status.
  if (chosen === null) return;
  const minutes = STATUS_MINUTES[chosen as keyof typeof STATUS_MINUTES];
  // The row for no status is turned into null here, and its lookup in STATUS_MINUTES gives
  // undefined. A real status takes its duration from that table: "busy" is sent with 240 minutes.
  const answer = await setMyStatus(group.id, chosen || null, minutes);
  if (!answer.ok) failed(answer.error);
  // Runs after a refusal too, so the page shows what the server really holds.
  await reload();
}

// ---------- messages, questions and meetings ----------

/** A new message: typed, or one of today's achievements. */
export function MomentSheet({ look, ...sheet }: Sheet & { look: GroupLook }) {
  const app = useApp();
  const today = useToday();
  const sending = useRef(createSendingId('moment')).current;
  // The group's id is part of the name, which keeps the words begun for one group apart from those
  // for another.
  const [text, setText] = useLine(`moment ${look.group?.id}`);
  // The achievement last tapped. Its title is the exact text that was put into the field, because
  // the next line searches for it there to decide whether the message still tells of it.
  const [idea, setIdea] = useState<{ emoji: string; source: string; title: string } | null>(null);
  // Whoever deletes its words tells something else.
  const chosen = idea && text.includes(idea.title) ? idea : null;
  const { once, busy } = useOnce();
  const ideas = momentSuggestions(app.activityLog, today, { en: isEN() });
  const post = async () => {
    if (!look.group) return;
    const id = await sending.of([look.group.id, text]);
    // Words that were merely typed get the plain emoji and no source. The source of an achievement
    // is its key among the suggestions.
    const moment = { id, text, emoji: chosen?.emoji ?? PLAIN_MOMENT, source: chosen?.source };
    const answer = await postMoment(look.group.id, moment);
    if (!answer.ok) return failed(answer.error);
    // All of this happens only after the server has accepted the message. Up to here the text and
    // the idea are untouched, so after an error the user can press the button again.
    noteInGroup(app, 'moment', id);
    sending.done();
    vibrate(10);
    setText('');
    setIdea(null);
    sheet.onClose();
    await look.reload();
  };
  return (
    <BottomSheet
      {...sheet}
      title={t('community.moments.tell')}
      footer={
        <PrimaryButton
          fullWidth
          size="lg"
          title={t('community.moments.share')}
          loading={busy}
          disabled={!text.trim()}
          onPress={() => once(post)}
          style={styles.foot}
        />
      }
    >
      <TextField
        grows
        value={text}
        onChangeText={setText}
        maxLength={MOMENT_LENGTH}
        placeholder={t('community.moments.placeholder')}
        accessibilityLabel={t('community.moments.placeholder')}
        prefix={chosen?.emoji}
      />
      {ideas.length > 0 && (
        <View style={styles.ideas}>
          {ideas.map(({ key, emoji, title, refTitle }) => (
            <PillButton
              key={key}
              title={`${emoji} ${refTitle || pickText(title)}`}
              onPress={() => {
                // With a reference title the line reads like "Habit done: Reading"; without one it
                // is the title alone.
                const told = refTitle ? `${pickText(title)}: ${refTitle}` : pickText(title);
                // A second tap on the same achievement would otherwise write its line twice.
                if (text.includes(told)) return;
                // The achievement goes on a line of its own below what was typed: "Hi " and "Habit
                // done: Reading" become "Hi", a line break, and "Habit done: Reading". The filter
                // drops an empty text, so that no blank line comes first. The cut is needed
                // because maxLength on the field limits typing, not a value set from code.
                setText(cut([text.trim(), told].filter(Boolean).join('\n'), MOMENT_LENGTH));
                // If the cut above took away part of this title, the text no longer contains it,
                // and the message goes out as a plain one.
                setIdea({ emoji, source: key, title: told });
              }}
            />
          ))}
        </View>
      )}
    </BottomSheet>
  );
}

/**
 * The card follows from the category, the number of draws and the day, so the same three values
 * are all that is needed to show it again.
 */
export function DeckSheet(sheet: Sheet) {
  const { soft, ink } = useAccentColours();
  const today = useToday();
  // Relies on the deck having at least one category; with an empty list, reading the key would
  // throw.
  const [category, setCategory] = useState(DECK_CATEGORIES[0]!.key);
  const [draws, setDraws] = useState(0);
  return (
    <BottomSheet {...sheet} title={t('community.deck.title')} snapPoints={[620]}>
      <PillChoice
        label={t('community.deck.title')}
        value={category}
        onChange={(key) => {
          setCategory(key);
          // The count belongs to one category. Without the reset, three draws in the first
          // category would make the next one open at its fourth position instead of its start.
          setDraws(0);
        }}
        options={DECK_CATEGORIES.map(({ key, icon }) => ({
          key,
          icon,
          label: t(`community.deck.cat.${key as 'light'}`),
        }))}
      />
      <View style={[styles.card, { backgroundColor: soft }]}>
        <Words as="displayMedium" center color={ink} aria-live="polite">
          {pickText(deckCard(category, draws, today))}
        </Words>
      </View>
      <PrimaryButton
        fullWidth
        size="lg"
        leadingIcon="shuffle-outline"
        title={t('community.deck.draw')}
        onPress={() => setDraws((now) => now + 1)}
      />
    </BottomSheet>
  );
}

type ReunionDraft = { place: string; day: string };

/**
 * The form itself, with its draft, is left to RecordSheet. The save function answers with a text
 * when the meeting can't be saved and with null when it is, so a new way to fail should return
 * words as well. The suggested day is a week from today.
 */
export function ReunionSheet({ look, ...sheet }: Sheet & { look: GroupLook }) {
  const sending = useRef(createSendingId('reunion')).current;
  const { canRemind } = useCanRemind();
  const save = async ({ place, day }: ReunionDraft) => {
    // Noon leaves room on both sides when the time is written as UTC below. For a user two hours
    // ahead of UTC, noon becomes 10:00 of the same day, whereas midnight would become 22:00 of the
    // day before.
    const when = at(day, '12:00');
    // The days are compared as text, which works as long as day keys sort in the order of their
    // dates. Today itself is accepted; a day that can't be read, or one before today, is answered
    // with a message and nothing is sent.
    if (!when || day < dayKey()) return t('community.reunion.badDate');
    const item = {
      type: 'reunion',
      title: t('community.reunion.itemTitle'),
      payload: { dateISO: when.toISOString(), place: cut(place.trim(), 80) },
    } as const;
    const groupId = look.group?.id ?? '';
    // The id is computed from the group and the item before the id is added, so the same place and
    // day give the same input on a repeated attempt.
    const made = await createItem(groupId, { ...item, id: await sending.of([groupId, item]) });
    if (!made.ok) return problemText(made.error);
    sending.done();
    vibrate(10);
    await look.reload();
    return null;
  };
  return (
    <RecordSheet<ReunionDraft>
      {...sheet}
      draftName={`reunion ${look.group?.id}`}
      initial={{ place: '', day: addDays(dayKey(), 7) }}
      fields={[
        {
          key: 'place',
          kind: 'title',
          label: t('community.reunion.where'),
          placeholder: t('community.reunion.example'),
        },
        { key: 'day', kind: 'day', icon: 'calendar-outline', label: t('community.reunion.when') },
      ]}
      action={t('community.reunion.save')}
      follows={() => (canRemind ? t('community.reunion.note') : null)}
      onSave={save}
    />
  );
}

/**
 * The emoji itself is what is saved and compared, not a position in this list. If one is replaced,
 * a mood saved earlier with the old one is no longer marked as selected.
 */
const MOODS = ['😄', '🙂', '😐', '😔', '😤'];

/** What everybody has answered to a question: the user's own answer first. */
const Answers = ({ gate, nameOf }: { gate: QuestionGateState; nameOf: (id: string) => string }) => (
  <View style={styles.answers}>
    <Words>
      {t('community.you')}: {gate.myAnswer}
    </Words>
    {gate.partnerAnswers.map(({ userId: id, answer: said }) => (
      <Words key={id} tone="secondary">
        {nameOf(id)}: {said}
      </Words>
    ))}
  </View>
);

/** Short daily interactions: the mood, the answer to a question, a thank-you. */
export function TodaySheet({
  look,
  nameOf,
  ...sheet
}: Sheet & { look: GroupLook; nameOf: (id: string) => string }) {
  const app = useAppNow();
  const { group, checkins, userId, reload } = look;
  // One day serves the whole sheet: the question, the entries that are read and the entries that
  // are saved. Taking the date again while saving could file an answer to one question under the
  // next day.
  const today = useDayOpened(sheet.visible);
  const { soft, accent } = useAccentColours();
  // The day is part of this name, so that words begun for one question don't appear under the
  // next. The thank-you below doesn't depend on a question, and its name leaves the day out.
  const [answer, setAnswer] = useLine(`answer ${group?.id} ${today}`);
  const [thanks, setThanks] = useLine(`thanks ${group?.id}`);
  const { once, busy } = useOnce();
  const question = questionOf(today);
  // While the user hasn't answered, the screen shows just how many others have. Their words
  // replace the text field once the gate says that the user has answered.
  const gate = questionGate(checkins, userId, today);
  const mood = userId ? moodToday(checkins, today)[userId] : undefined;
  // Who answered in the morning finds here what the others said in the evening.
  const yesterday = addDays(today, -1);
  const earlier = questionGate(checkins, userId, yesterday);
  // Covers yesterday as well, so a thank-you written late is still seen on the next day. One
  // person can therefore appear twice, which is why the list's key joins the sender and the day.
  const grateful = gratitudeForMe(checkins, userId, today, yesterday);
  // What the user has already written today. It is shown, and it is also put in front of a new
  // thank-you, because saving without it would send the new line alone.
  const thanked = gratitudeOf(checkins, userId, today);
  // Used by the mood, the question and the thank-you, which share one guard and one busy state, so
  // a tap on one can't start a save while another is running. The callback then clears a field; it
  // runs after a success and before the reload, and is skipped after an error, so that the text
  // survives.
  const save = (kind: 'question' | 'gratitude' | 'mood', value: object, then?: () => void) =>
    once(async () => {
      const saved = await saveCheckin(group?.id ?? '', today, kind, value);
      if (!saved.ok) return failed(saved.error);
      // The name joins group, day and kind, so a mood and an answer of the same day are noted
      // separately, while a second thank-you that day has the same name as the first.
      noteInGroup(app, 'answer', `${group?.id}:${today}:${kind}`);
      vibrate(10);
      then?.();
      await reload();
    });
  return (
    <BottomSheet {...sheet} title={t('community.today.title')} snapPoints={[760]}>
      <View style={styles.today}>
        <View style={styles.moods}>
          {MOODS.map((emoji) => (
            <ScalePressable
              key={emoji}
              accessibilityLabel={t('community.today.mood', { emoji })}
              aria-selected={mood === emoji}
              onPress={() => save('mood', { emoji })}
              style={[styles.mood, mood === emoji && { backgroundColor: soft, borderColor: accent }]}
            >
              <Words allowFontScaling={false} style={styles.face}>
                {emoji}
              </Words>
            </ScalePressable>
          ))}
        </View>
        <Words as="h3">{pickText(question)}</Words>
        {gate.iAnswered ? (
          <Answers gate={gate} nameOf={nameOf} />
        ) : (
          <>
            <Words as="bodySmall" tone="secondary">
              {gate.partnerAnsweredCount
                ? t('community.today.answered', { count: gate.partnerAnsweredCount })
                : t('community.today.first')}
            </Words>
            <TextField
              grows
              value={answer}
              onChangeText={setAnswer}
              maxLength={240}
              placeholder={t('community.today.answer')}
              accessibilityLabel={t('community.today.answer')}
            />
            <PrimaryButton
              title={t('community.today.send')}
              loading={busy}
              disabled={!answer.trim()}
              onPress={() => save('question', { answer: answer.trim() }, () => setAnswer(''))}
            />
          </>
        )}
        {earlier.partnerAnswers.length > 0 && (
          <>
            <Words as="h4" style={styles.next}>
              {t('community.today.yesterday', { question: pickText(questionOf(yesterday)) })}
            </Words>
            <Answers gate={earlier} nameOf={nameOf} />
          </>
        )}
        <Words as="h3" style={styles.next}>
          {t('community.today.thanks')}
        </Words>
        {grateful.map(({ from, text, dateKey }) => (
          <Words key={`${from}${dateKey}`} tone="secondary">
            {nameOf(from)}: {text}
          </Words>
        ))}
        {thanked ? (
          <Words>
            {t('community.you')}: {thanked}
          </Words>
        ) : null}
        <TextField
          grows
          value={thanks}
          onChangeText={setThanks}
          maxLength={240}
          placeholder={t('community.today.thanksPlaceholder')}
          accessibilityLabel={t('community.today.thanksPlaceholder')}
        />
        {thanks.trim() ? (
          <PrimaryButton
            variant="secondary"
            title={t('community.today.thank')}
            loading={busy}
            // There is one entry a day: a second thank-you is another line of it.
            onPress={() =>
              save('gratitude', { text: [thanked, thanks.trim()].filter(Boolean).join('\n') }, () =>
                setThanks(''),
              )
            }
          />
        ) : null}
      </View>
    </BottomSheet>
  );
}

/**
 * Some values depend on each other. The paper is white whatever the theme, since the dark squares
 * of the QR code need a light ground. A mood has a transparent border from the start, so selecting
 * it changes the colour without moving its neighbours, and its radius of 27 is half of 54, which
 * makes it a circle.
 */
const styles = StyleSheet.create({
  middle: { alignItems: 'center', gap: spacing.md },
  paper: { backgroundColor: '#FFFFFF', padding: spacing.md, borderRadius: radius.lg },
  code: { letterSpacing: 4 },
  rows: { gap: spacing.md, marginTop: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 48 },
  icon: { width: 24 },
  grow: { flex: 1 },
  foot: { marginTop: spacing.md },
  ideas: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.md },
  card: {
    minHeight: 220,
    borderRadius: radius.xl,
    padding: spacing.xl,
    marginVertical: spacing.lg,
    justifyContent: 'center',
  },
  today: { gap: spacing.md },
  moods: { flexDirection: 'row', justifyContent: 'space-between' },
  mood: {
    width: 54,
    height: 54,
    borderRadius: 27,
    borderWidth: 2,
    borderColor: 'transparent',
    alignItems: 'center',
    justifyContent: 'center',
  },
  face: { fontSize: 30, lineHeight: 38 },
  answers: { gap: 4 },
  next: { marginTop: spacing.lg },
});
