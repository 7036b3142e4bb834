import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DAY } from '#/core/days';
import { facts } from '#/core/text';
import { countWord } from '#/i18n/countWord';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { cheersSummary, type DormantMember, partnerSky, statusNow } from '#/rules/community/pulse';
import type { CheerKind, CommunityMembership, ProgressSnapshot } from '#/rules/community/record';
import { isOutOfReach } from '#/services/community/call';
import { sendCheer } from '#/services/community/items';
import { problemText } from '#/services/community/problem';
import { waitingCheers } from '#/services/community/waiting';
import { uuid } from '#/services/device';
import { showToast } from '#/services/toast';
import { noteInGroup } from '#/state/actions/groups';
import { type AppState, useAppNow } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import type { GroupLook } from '#/ui/useGroup';
import { STATUS_SIGNS } from './status';

export const CHEERS: readonly (readonly [kind: CheerKind, emoji: string])[] = [
  ['applause', '👏'],
  ['cheer', '💪'],
  ['highfive', '🙌'],
  ['thinking', '💭'],
  ['gracias', '💚'],
];

/** Sends a cheer to a member. Without a connection it is sent later. */
async function cheer(app: AppState, groupId: string, to: string, kind: CheerKind): Promise<boolean> {
  const id = uuid();
  const { ok, status, error } = await sendCheer(groupId, to, kind, { id });
  if (ok) vibrate(10);
  else if (isOutOfReach(error)) {
    await waitingCheers.set((now) => [...now, { id, groupId, to, kind }]);
    showToast({ message: t('community.cheer.later'), tone: 'info' });
  } else {
    if (status === 'too-many') showToast({ message: t('community.cheer.tooMany'), tone: 'info' });
    else showToast({ message: problemText(error), tone: 'error' });
    return false;
  }
  noteInGroup(app, 'cheer', id);
  return true;
}

const SKY = { night: '🌙', morning: '☀️', afternoon: '🌤️', evening: '🌆' };
const MOODS = { up: 'moodUp', flat: 'moodFlat', down: 'moodDown' } as const;

/** What a member shares about their progress, as a sentence and a line of details. */
function aboutOf(name: string, isMe: boolean, payload: Partial<ProgressSnapshot> | null, cheered: number) {
  const { effort, streak, mood, milestones, lifeScoreBand, cheers } = payload ?? {};
  const best = Number(/^streak(\d+)$/.exec(milestones?.[0]?.key ?? '')?.[1]);
  const who = isMe ? 'me' : 'them';
  const title = streak?.current
    ? t(`community.about.${who}.streak`, { name, count: streak.current })
    : effort?.stepsDue
      ? t(`community.about.${who}.effort`, { name, pct: effort.adherencePct })
      : t(`community.about.${who}.nothing`, { name });
  const rest = facts(
    streak?.current && effort?.stepsDue && t('community.about.effort', { pct: effort.adherencePct }),
    mood && t(`community.about.${MOODS[mood.trend] ?? 'moodFlat'}`),
    lifeScoreBand && t(`community.about.life.${lifeScoreBand}`),
    best > 0 && t('community.about.best', { count: best }),
    cheers && cheered > 0 && t('community.about.cheers', { count: cheered }),
  );
  return { title, rest };
}

function Chosen({
  look,
  member,
  name,
  quiet,
}: {
  look: GroupLook;
  member: CommunityMembership;
  name: string;
  quiet: DormantMember | undefined;
}) {
  const { userId, snapshots, cheers } = look;
  const app = useAppNow();
  const [sent, setSent] = useState<CheerKind | null>(null);
  const isMe = member.user_id === userId;
  const payload = snapshots.find(({ user_id }) => user_id === member.user_id)?.payload ?? null;
  // Their own figure is from this morning: what they have given since is known here.
  const cheered = cheers.filter(({ from_user }) => from_user === member.user_id).length;
  const { title, rest } = aboutOf(name, isMe, payload, cheered);
  const sky = isMe ? null : partnerSky(member.timezone);
  const status = statusNow(member);
  const note = facts(
    rest,
    status && `${STATUS_SIGNS[status]} ${t(`community.status.${status}`)}`,
    sky && [member.city, `${SKY[sky.phase]} ${sky.hhmm}`].filter(Boolean).join(' '),
  );
  const send = async (kind: CheerKind) => {
    setSent(kind);
    if (!(await cheer(app, member.group_id, member.user_id, kind))) setSent(null);
  };
  return (
    <Hill>
      <Words as="displayMedium">{quiet ? quietText(name, quiet) : title}</Words>
      {note ? <Words>{note}</Words> : null}
      {!isMe && (
        <View style={styles.cheers}>
          {CHEERS.map(([kind, emoji]) => (
            <ScalePressable
              key={kind}
              accessibilityLabel={t(`community.cheer.${kind}`)}
              aria-selected={sent === kind}
              onPress={() => void send(kind)}
              style={[styles.cheer, sent === kind && styles.sent]}
            >
              <Words allowFontScaling={false} style={styles.emoji}>
                {emoji}
              </Words>
            </ScalePressable>
          ))}
        </View>
      )}
    </Hill>
  );
}

const quietText = (name: string, { idleDays }: DormantMember) =>
  t('community.quiet.days', { name, count: idleDays });

/** The most important news of the group: who is missing, who has sent a cheer, or how long it has existed. */
export function GroupHill({
  look,
  chosen,
  nameOf,
  quiet,
  streak,
  onInvite,
}: {
  look: GroupLook;
  chosen: string | null;
  nameOf: (id: string | null) => string;
  quiet: readonly DormantMember[];
  streak: number;
  onInvite: () => void;
}) {
  const { members, cheers, userId, group } = look;
  const app = useAppNow();
  const [nudged, setNudged] = useState<string[]>([]);
  const member = members.find(({ user_id }) => user_id === chosen);
  if (member) {
    return (
      <Chosen
        key={member.user_id}
        look={look}
        member={member}
        name={nameOf(member.user_id)}
        quiet={quiet.find(({ userId }) => userId === member.user_id)}
      />
    );
  }
  if (members.length < 2) {
    return (
      <Hill>
        <Words as="displayMedium">
          {t(group?.kind === 'pair' ? 'community.alone.pair' : 'community.alone.group')}
        </Words>
        <View style={styles.row}>
          <PrimaryButton tone="white" title={t('community.alone.invite')} onPress={onInvite} />
        </View>
      </Hill>
    );
  }
  const missing = quiet.find((one) => !nudged.includes(one.userId));
  if (missing) {
    const nudge = async () => {
      if (group && (await cheer(app, group.id, missing.userId, 'thinking')))
        setNudged((now) => [...now, missing.userId]);
    };
    return (
      <Hill>
        <Words as="displayMedium">{quietText(nameOf(missing.userId), missing)}</Words>
        <View style={styles.row}>
          <PrimaryButton tone="white" title={`💭  ${t('community.quiet.nudge')}`} onPress={nudge} />
        </View>
      </Hill>
    );
  }
  const got = cheersSummary(cheers, userId, { sinceMs: Date.now() - 2 * DAY });
  const signs = CHEERS.filter(([kind]) => got.forMeByKind[kind]).map(([, emoji]) => emoji);
  const last = got.latestForMe.at(-1);
  return (
    <Hill>
      <Words as="displayMedium">
        {last
          ? t('community.cheered', { name: nameOf(last.from_user) })
          : streak > 1
            ? t('community.streak.hill', { days: countWord(streak, 'm'), count: streak })
            : t(streak === 1 ? 'community.streak.one' : 'community.streak.begin')}
      </Words>
      {signs.length > 0 && (
        <Words allowFontScaling={false} style={styles.emoji}>
          {signs.join('  ')}
        </Words>
      )}
    </Hill>
  );
}

const SIDE = 56;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginTop: 4 },
  cheers: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 4, maxWidth: 400 },
  cheer: {
    width: SIDE,
    height: SIDE,
    borderRadius: SIDE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  sent: { backgroundColor: '#FFFFFF' },
  emoji: { fontSize: 26, lineHeight: 34 },
});
