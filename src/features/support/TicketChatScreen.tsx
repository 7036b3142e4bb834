import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type FlatList, Image, StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { oneOf } from '#/core/read';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { pickImageForVision, shrinkForVision } from '#/platform/images';
import { goBack } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { radius, spacing, type Theme } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TextField } from '#/ui/fields/TextField';
import { Foot, ListScreen } from '#/ui/screen/Screen';
import { useSettled } from '#/ui/secondTap';
import { Answer, Bubble } from '#/ui/talk/Talk';
import { Icon } from '#/ui/text/Icon';
import { useColors, useThemedStyles } from '#/ui/theme';
import { StampChoice, Ticket } from './Stamps';
import { type Answered, CATEGORIES, type Category } from './send';
import { TICKET_SCRIPTS } from './ticketScripts';
import { useSupport } from './useSupport';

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

/** The state of the conversation: its messages, the current question, and the possible answers. */
function useTicketChat(preset: unknown) {
  const { keepTicket, openTicket } = useSupport();
  const [category, setCategory] = useState<Category | null>(null);
  const [lines, setLines] = useState<Line[]>([]);
  const [transcript, setTranscript] = useState<Answered[]>([]);
  const [asked, setAsked] = useState(0);
  const [phase, setPhase] = useState<Phase>('cat');
  const [picture, setPicture] = useState<Picture | null>(null);
  const [ticketNo, setTicketNo] = useState<string | number | null>(null);
  const [isSent, setSent] = useState(false);
  const keptId = useRef<string | null>(null);

  const say = (from: Line['from'], ...texts: string[]) =>
    setLines((said) => [...said, ...texts.map((text) => ({ from, text }))]);
  const sayLater = (text: string) => setTimeout(() => say('bot', text), THINKING_MS);

  const start = (chosen: Category) => {
    const { intro, questions } = TICKET_SCRIPTS[chosen];
    setCategory(chosen);
    setLines([intro, questions[0]].map((text) => ({ from: 'bot', text: pickText(text) })));
    setAsked(0);
    setTranscript([]);
    setPhase('ask');
  };
  const presetCategory = oneOf(preset, CATEGORIES, null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the screen is opened with a category once
  useEffect(() => {
    if (presetCategory) start(presetCategory);
  }, [presetCategory]);

  const questions = category ? TICKET_SCRIPTS[category].questions : [];
  const question = questions[asked];

  return {
    category,
    lines,
    phase,
    /** Changes with each step, so that a double tap doesn't answer the next question too. */
    step: `${phase} ${asked}`,
    picture,
    ticketNo,
    isSent,
    start,
    mayBeEmpty: question?.optional === true,

    answer(typed: string) {
      const answer = typed.trim();
      if (!question || (!answer && !question.optional)) return;
      say('user', answer || t('suggestions.chat.nothingElse'));
      if (answer) setTranscript((known) => [...known, { q: pickText(question), a: answer }]);
      const next = questions[asked + 1];
      if (next) setAsked(asked + 1);
      else setPhase('image');
      sayLater(next ? pickText(next) : t('suggestions.chat.askImage'));
    },

    async attach() {
      const picked = await pickPicture();
      if (!picked) return;
      setPicture(picked);
      say('user', t('suggestions.chat.attached'));
    },

    async submit() {
      if (!category) return;
      setPhase('submitting');
      const ticket = { category, transcript, imageBase64: picture?.base64 ?? null };
      keptId.current ??= keepTicket(ticket);
      const result = await openTicket(keptId.current, ticket);
      setTicketNo(result.ok ? result.ticketNo : null);
      setSent(result.ok);
      setPhase('done');
      say(
        'bot',
        result.ok
          ? t('suggestions.chat.created', { number: result.ticketNo ?? '—' })
          : t('suggestions.chat.notSent'),
      );
    },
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
  }, [lines, phase]);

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
  const [text, setText] = useState('');
  const isReady = text.trim() !== '' || chat.mayBeEmpty;
  const send = () => {
    if (!isReady) return;
    chat.answer(text);
    setText('');
  };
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
  return (
    <>
      {!chat.isSent && (
        <PrimaryButton
          fullWidth
          variant="outline"
          leadingIcon="refresh"
          title={t('suggestions.sendAgain')}
          onPress={chat.submit}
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
