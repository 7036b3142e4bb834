import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type FlatList, Image, StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { oneOf } from '#/core/read';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { pickImageForVision, shrinkForVision } from '#/platform/images';
import { shareText } from '#/platform/shareText';
import { goBack } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { useStored } from '#/storage/stored';
import { radius, spacing, type Theme } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { Foot, ListScreen } from '#/ui/screen/Screen';
import { useSettled } from '#/ui/secondTap';
import { Answer, Bubble } from '#/ui/talk/Talk';
import { Icon } from '#/ui/text/Icon';
import { useColors, useThemedStyles } from '#/ui/theme';
import { StampChoice, Ticket } from './Stamps';
import { CATEGORIES, type Category, type TicketResult } from './send';
import { TICKET_SCRIPTS } from './ticketScripts';
import { nobodyReads, useSupport } from './useSupport';

type Line = { from: 'bot' | 'user'; text: string };
type Phase = 'cat' | 'ask' | 'image' | 'submitting' | 'done';
type Picture = { uri: string; base64: string };

/** The delay before the next question, so that it feels like a conversation. */
const THINKING_MS = 250;
const DATE = { day: 'numeric', month: 'long', year: 'numeric' } as const;

/** Selects a screenshot and reduces its size. If that fails, this shows a message. */
async function pickPicture(): Promise<Picture | null> {
  const failed = (message: string) => {
    showToast({ tone: 'error', title: t('suggestions.chat.notAttached'), message });
    return null;
  };
  try {
    const picked = await pickImageForVision({ quality: 0.6 });
    if (picked.canceled) {
      if (picked.denied) {
        showToast({
          tone: 'warn',
          title: t('suggestions.chat.noAccess'),
          message: t('suggestions.chat.noAccessWhy'),
        });
      }
      return null;
    }
    const base64 = await shrinkForVision(picked.uri);
    return base64 ? { uri: picked.uri, base64 } : failed(t('suggestions.chat.otherImage'));
  } catch (error) {
    noteFailure(error);
    return failed(t('suggestions.chat.tryAgain'));
  }
}

const NOTHING = { answers: [] as string[], text: '' };

/**
 * The state of the conversation: its messages, the current question, and the possible answers. What was answered is
 * stored as a draft until it has become a ticket, so it survives leaving the screen.
 */
function useTicketChat(preset: unknown) {
  const { keepTicket, openTicket } = useSupport();
  const [category, setCategory] = useState<Category | null>(() => oneOf(preset, CATEGORIES, null));
  const { draft, change, clear, keep } = useDraft(NOTHING, category ? `ticket-${category}` : undefined);
  /** The answers of the stored ticket, which are no longer a draft. */
  const [kept, setKept] = useState<{ id: string; answers: string[] } | null>(null);
  const [isThinking, setThinking] = useState(false);
  const [later, setLater] = useState<Line[]>([]);
  const [ending, setEnding] = useState<'submitting' | 'done' | null>(null);
  const [picture, setPicture] = useState<Picture | null>(null);
  const [result, setResult] = useState<TicketResult | null>(null);

  const script = category && TICKET_SCRIPTS[category];
  const questions = script?.questions ?? [];
  const answers = kept?.answers ?? draft.answers;
  const question = questions[answers.length];
  const phase: Phase = ending ?? (!category ? 'cat' : question ? 'ask' : 'image');

  const bot = (text: string): Line => ({ from: 'bot', text });
  const asked = script
    ? [
        bot(pickText(script.intro)),
        bot(pickText(script.questions[0])),
        ...answers.flatMap((answer, at): Line[] => {
          const next = questions[at + 1];
          return [
            { from: 'user', text: answer || t('suggestions.chat.nothingElse') },
            bot(next ? pickText(next) : t('suggestions.chat.askImage')),
          ];
        }),
      ]
    : [];
  const say = (line: Line) => setLater((said) => [...said, line]);

  return {
    category,
    lines: [...(isThinking ? asked.slice(0, -1) : asked), ...later],
    phase,
    /** Changes with each step, so that a double tap doesn't answer the next question too. */
    step: `${phase} ${answers.length}`,
    picture,
    ticketNo: result?.ok ? result.ticketNo : null,
    isSent: result?.ok === true,
    text: draft.text,
    setText: (text: string) => change({ text }),
    start: setCategory,
    mayBeEmpty: question?.optional === true,

    answer() {
      const answer = draft.text.trim();
      if (!question || (!answer && !question.optional)) return;
      change({ answers: [...answers, answer], text: '' });
      keep();
      setThinking(true);
      setTimeout(() => setThinking(false), THINKING_MS);
    },

    async attach() {
      const picked = await pickPicture();
      if (!picked) return;
      setPicture(picked);
      say({ from: 'user', text: t('suggestions.chat.attached') });
    },

    async submit() {
      if (!category) return;
      setEnding('submitting');
      const transcript = answers.flatMap((a, at) => (a ? [{ q: pickText(questions[at]!), a }] : []));
      const ticket = { category, transcript, imageBase64: picture?.base64 ?? null };
      const id = kept?.id ?? keepTicket(ticket);
      if (!kept) {
        setKept({ id, answers });
        clear();
      }
      const became = await openTicket(id, ticket);
      setResult(became);
      setEnding('done');
      say(
        bot(
          became.ok
            ? t('suggestions.chat.created', { number: became.ticketNo ?? '—' })
            : t(nobodyReads.peek() ? 'suggestions.nobody' : 'suggestions.chat.notSent'),
        ),
      );
    },

    share: () => shareText(answers.filter(Boolean).join('\n')).catch(noteFailure),
  };
}

type Chat = ReturnType<typeof useTicketChat>;

/** `scrollToEnd` doesn't count the margins of the list, and would leave the end of the ticket below the button. */
const BELOW_ALL = 100_000;

/** Asks a few questions and sends the answers as a ticket to the app's support. */
export function TicketChatScreen({ route }: ScreenProps<'TicketChat'>) {
  const chat = useTicketChat(route.params?.category);
  const list = useRef<FlatList<Line>>(null);
  const { lines, phase } = chat;

  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever is added is brought into view
  useEffect(() => {
    if (lines.length === 0) return;
    const timer = setTimeout(() => list.current?.scrollToOffset({ offset: BELOW_ALL }), 60);
    return () => clearTimeout(timer);
  }, [lines.length, phase]);

  return (
    <ListScreen<Line>
      ref={list}
      title={t('suggestions.chat.title')}
      sun="glow"
      data={lines}
      keyExtractor={(_, at) => String(at)}
      renderItem={({ item: { from, text } }) => (
        <View style={{ paddingTop: spacing.md }}>
          {from === 'user' ? <Bubble>{text}</Bubble> : <Answer>{text}</Answer>}
        </View>
      )}
      above={phase === 'cat' && <Choice onChoose={chat.start} />}
      ListFooterComponent={
        <>
          <Attached picture={chat.picture} />
          {phase === 'done' && chat.category && (
            <View style={{ paddingTop: spacing.lg }}>
              <Ticket
                category={chat.category}
                number={chat.ticketNo}
                note={chat.isSent ? writeDate(new Date(), DATE) : t('suggestions.unsent')}
              />
            </View>
          )}
        </>
      }
      footer={phase !== 'cat' && <Bar chat={chat} />}
    />
  );
}

function Choice({ onChoose }: { onChoose: (category: Category) => void }) {
  return (
    <View style={{ gap: spacing.md }}>
      <Answer>{t('suggestions.chat.about')}</Answer>
      <StampChoice value={null} onPick={onChoose} />
    </View>
  );
}

function Attached({ picture }: { picture: Picture | null }) {
  const styles = useThemedStyles(makeStyles);
  return picture && <Image source={{ uri: picture.uri }} style={styles.thumbnail} />;
}

/** The field or buttons of the current phase. */
function Bar({ chat }: { chat: Chat }) {
  const pointerEvents = useSettled(chat.step) ? 'auto' : 'none';
  return (
    <Foot>
      <View style={{ gap: spacing.sm, pointerEvents }}>
        {chat.phase === 'ask' && <Reply chat={chat} />}
        {chat.phase === 'image' && <Finish chat={chat} />}
        {chat.phase === 'submitting' && <Waiting />}
        {chat.phase === 'done' && <Done chat={chat} />}
      </View>
    </Foot>
  );
}

function Reply({ chat }: { chat: Chat }) {
  const styles = useThemedStyles(makeStyles);
  const { text, setText } = chat;
  const isReady = text.trim() !== '' || chat.mayBeEmpty;
  const send = chat.answer;
  return (
    <View style={styles.row}>
      <TextField
        multiline
        value={text}
        onChangeText={setText}
        onSubmitEditing={send}
        submitBehavior="submit"
        placeholder={t('suggestions.chat.placeholder')}
        accessibilityLabel={t('suggestions.chat.answer')}
        style={{ flex: 1 }}
      />
      <ScalePressable
        accessibilityLabel={t('suggestions.submit')}
        disabled={!isReady}
        onPress={send}
        haptic={10}
        style={[styles.send, !isReady && { opacity: 0.4 }]}
      >
        <Icon name="arrow-up" size={22} color="#FFFFFF" />
      </ScalePressable>
    </View>
  );
}

function Finish({ chat }: { chat: Chat }) {
  const has = chat.picture !== null;
  return (
    <>
      <PrimaryButton
        fullWidth
        variant="outline"
        leadingIcon="image-outline"
        title={t(has ? 'suggestions.chat.changeImage' : 'suggestions.chat.attach')}
        onPress={chat.attach}
      />
      <PrimaryButton
        fullWidth
        leadingIcon="paper-plane-outline"
        title={t(has ? 'suggestions.chat.create' : 'suggestions.chat.skip')}
        onPress={chat.submit}
      />
    </>
  );
}

function Waiting() {
  const { primary } = useColors();
  return <ActivityIndicator color={primary} style={{ height: 48 }} />;
}

function Done({ chat }: { chat: Chat }) {
  const hasNobody = useStored(nobodyReads);
  return (
    <>
      {!chat.isSent && (
        <PrimaryButton
          fullWidth
          variant="outline"
          leadingIcon={hasNobody ? 'share-outline' : 'refresh'}
          title={t(hasNobody ? 'suggestions.share' : 'suggestions.sendAgain')}
          onPress={hasNobody ? chat.share : chat.submit}
        />
      )}
      <PrimaryButton fullWidth size="lg" leadingIcon="checkmark" title={t('common.done')} onPress={goBack} />
    </>
  );
}

const makeStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    thumbnail: {
      alignSelf: 'flex-end',
      width: 120,
      height: 120,
      marginTop: spacing.sm,
      borderRadius: radius.lg,
    },
    row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm },
    send: {
      width: 48,
      height: 48,
      borderRadius: 24,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primary,
    },
  });
