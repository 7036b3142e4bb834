import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { CoachPersona } from '#/data/coach/coaches';
import { COACH_COLOURS, specialtyOf } from '#/data/coach/coaches';
import { COACH_INTRODUCTIONS } from '#/data/coach/introductions';
import { TEAM, TEAM_FORMAT } from '#/data/coach/team';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { teamGreeting } from '#/rules/coach/teamGreeting';
import type { Worry } from '#/rules/mood/crisis';
import { needsAmbulance } from '#/rules/mood/emergency';
import { cannotAct, sessionReply } from '#/services/ai/prompts/session';
import { coachContext } from '#/state/actions/coach';
import { useApp } from '#/state/app';
import { running } from '#/state/running';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { CrisisHelp } from '#/ui/CrisisCheck';
import { CoachFace } from '#/ui/people/CoachFace';
import { useIsLow } from '#/ui/screen/frame';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Composer, Suggestions } from '#/ui/talk/Composer';
import { cryIn } from '#/ui/talk/cryIn';
import { ReportAIButton } from '#/ui/talk/ReportAIButton';
import { Answer, Bubble, Thinking } from '#/ui/talk/Talk';
import { TalkLog } from '#/ui/talk/TalkLog';
import { useMessage } from '#/ui/talk/useMessage';
import { RichText } from '#/ui/text/RichText';
import { Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';
import { useTeamDay } from './useTeamDay';

type Message = {
  role: 'user' | 'assistant';
  content: string;
  /** The message suggests that the user is in danger. It isn't sent to the coach. */
  isPrivate?: true;
};

/** A conversation with one coach, which ends when the sheet is closed. */
function TeamTalk({ coach }: { coach: CoachPersona }) {
  const app = useApp();
  const { day, plan } = useTeamDay();
  const { busy, ask } = useNewest();
  const { ink } = useAccentColours();
  const { persona, task, questions } = TEAM[coach.key];
  const [messages, setMessages] = useState<readonly Message[]>(() => [
    { role: 'assistant', content: teamGreeting(coach.key, day) },
  ]);
  const message = useMessage(`team-${coach.key}`, {
    answered: messages.findLast(({ role, isPrivate }) => role === 'user' && !isPrivate)?.content,
  });
  const [isLost, setLost] = useState(false);
  const [worrying, setWorrying] = useState<Worry | null>(null);
  const list = useRef<ScrollView>(null);

  async function send(words: string, isTyped: boolean) {
    const content = words.trim();
    if (!content || message.isAsking()) return;
    setLost(false);
    const worry = cryIn(content);
    const said: Message = { role: 'user', content, ...(worry && { isPrivate: true }) };
    setMessages([...messages, said]);
    if (worry) {
      message.setText('');
      setWorrying(worry);
      return;
    }
    message.send(content, { isTyped });
    const told = await ask(async (signal) => {
      await running.store.load();
      const context = await coachContext(app);
      const note = [
        pickText(task),
        pickText(TEAM_FORMAT),
        cannotAct(),
        plan && `${pick('Plan de hoy', 'Today’s plan')}: ${plan}`,
      ];
      return sessionReply(
        { ...context, memory: '', persona, note: note.filter(Boolean).join('\n\n') },
        [...messages, said]
          .filter(({ isPrivate }) => !isPrivate)
          .map(({ role, content }) => ({ role, content })),
        { signal, model: 'haiku', maxTokens: 1024 },
      );
    });
    if (!told) return;
    if (told.problem && needsAmbulance(content)) {
      message.answered();
      setMessages((now) => [...now, { role: 'assistant', content: t('coach.alone.urgent') }]);
      return;
    }
    if (told.problem) {
      // Removes the message from the conversation and puts it back into the text field.
      setMessages(messages);
      message.unanswered(content);
      setLost(true);
      return;
    }
    message.answered();
    setMessages((now) => [...now, { role: 'assistant', content: told.answer || '…' }]);
  }

  if (worrying) {
    return (
      <ScrollView>
        <CrisisHelp {...worrying} onClose={() => setWorrying(null)} />
      </ScrollView>
    );
  }
  return (
    <>
      <ScrollView
        ref={list}
        style={styles.list}
        contentContainerStyle={styles.messages}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => list.current?.scrollToEnd({ animated: true })}
      >
        <TalkLog newest={message.newest}>
          {messages.map(({ role, content }, at) =>
            role === 'user' ? (
              <Bubble key={at}>{content}</Bubble>
            ) : (
              <Answer key={at}>
                <RichText text={content} as="bodyLarge" accent={ink} />
                {at > 0 && <ReportAIButton source="coach" snippet={content} />}
              </Answer>
            ),
          )}
          {busy && <Thinking>{t('coach.team.thinking', { name: coach.name })}</Thinking>}
          {isLost && (
            <Words tone="danger" style={styles.problem}>
              {t('coach.team.failed')}
            </Words>
          )}
        </TalkLog>
      </ScrollView>
      {!busy && (
        <Suggestions
          items={questions
            .filter(
              ({ isFasting, isSlimming }) =>
                !(isFasting && day.isFastingUnsafe) && !(isSlimming && app.limits.keepsWeight),
            )
            .map((question) => ({
              title: pickText(question),
              onPress: () => void send(pickText(question), false),
            }))}
        />
      )}
      <Composer
        ownHelp
        text={message.text}
        onText={message.setText}
        onSend={() => void send(message.text, true)}
        placeholder={t('coach.team.placeholder')}
        busy={busy}
      />
    </>
  );
}

/** A conversation with one of the plan's four coaches. */
export function TeamSheet({
  coach,
  visible,
  onClose,
}: {
  coach: CoachPersona;
  visible: boolean;
  onClose: () => void;
}) {
  const { height } = useWindowDimensions();
  const told = COACH_INTRODUCTIONS[coach.key];
  const tall = Math.round((useIsLow() ? 0.92 : 0.78) * height);
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      snapPoints={[tall]}
      scroll={false}
      accessibilityLabel={`${coach.name} · ${specialtyOf(coach)}`}
      head={
        <View style={styles.head}>
          <CoachFace coach={coach} size={40} />
          <View>
            <Words as="h3">{`${coach.name} · ${specialtyOf(coach)}`}</Words>
            <Words as="bodySmall" tone="secondary">
              {pick(told.roleEs, told.roleEn)}
            </Words>
          </View>
        </View>
      }
    >
      <AccentOverride accent={COACH_COLOURS[coach.key]}>
        <View style={[styles.talk, { maxHeight: tall - 120 }]}>
          <TeamTalk key={coach.key} coach={coach} />
        </View>
      </AccentOverride>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginBottom: spacing.md },
  /** Suggestions and text field are wider than the text. */
  talk: { flexShrink: 1, gap: spacing.md, marginHorizontal: -spacing.cardPad },
  list: { flexGrow: 0, flexShrink: 1 },
  messages: { flexGrow: 1, justifyContent: 'flex-end', gap: spacing.md, paddingVertical: spacing.sm },
  problem: { paddingHorizontal: spacing.cardPad },
});
