import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { oneOf, own } from '#/core/read';
import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { CHALLENGE_TEMPLATES, challengesFor, templateOf } from '#/rules/community/challenges';
import { MOMENT_LENGTH, MOMENT_SOURCES } from '#/rules/community/moments';
import type { CommunityGroup, CommunityItem } from '#/rules/community/record';
import { ownCurrency } from '#/rules/money/currency';
import type { CommunityAsk, TogetherMode } from '#/services/community/asks';
import { createSendingId } from '#/services/community/call';
import { postMoment } from '#/services/community/moments';
import { problemText } from '#/services/community/problem';
import {
  groupToShareWith,
  quickCreateGroup,
  startChallenge,
  startSavingsGoal,
} from '#/services/community/quickStart';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { noteInGroup } from '#/state/actions/groups';
import { useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { DecimalField } from '#/ui/fields/DecimalField';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { useMyName } from '#/ui/people/useMyName';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { invite } from './group/sheets';
import { symbolOf } from './money';
import { groupTitle } from './titles';

type Place = { group: CommunityGroup | null; ok: boolean } | null;

/** The group with which something will be shared. It is shown before anything is created. Null while it is loading. */
function useGroupToShare(): Place {
  const [place, setPlace] = useState<Place>(null);
  useEffect(() => {
    let isHere = true;
    void groupToShareWith().then((found) => isHere && setPlace(found));
    return () => {
      isHere = false;
    };
  }, []);
  return place;
}

const failed = (error: string | null | undefined) =>
  showToast({ title: t('community.error.title'), message: problemText(error), tone: 'error' });

/** Shares an achievement from another area with a group. The user can edit the text first. */
function ShareMoment({
  ask,
  onClose,
}: {
  ask: Extract<CommunityAsk, { what: 'moment' }>;
  onClose: () => void;
}) {
  const app = useAppNow();
  const place = useGroupToShare();
  const sending = useRef(createSendingId()).current;
  const { draft, change, clear } = useDraft({ text: ask.text }, `share ${ask.text}`);
  const { text } = draft;
  const { once, busy } = useOnce();
  const group = place?.group;
  const send = async () => {
    if (!group) return;
    const emoji = ask.emoji ?? own(MOMENT_SOURCES, ask.source)?.emoji;
    const moment = { text, emoji, source: ask.source };
    const id = await sending.of(moment);
    const answer = await postMoment(group.id, { ...moment, id });
    if (!answer.ok) return failed(answer.error);
    noteInGroup(app, 'moment', id);
    clear();
    showToast({ message: t('community.share.sent'), tone: 'success' });
    onClose();
  };
  if (!place) return <ActivityIndicator style={styles.wait} />;
  if (!group) {
    return (
      <View style={styles.rows}>
        <Words>{t(place.ok ? 'community.share.noGroup' : 'community.problem.offline')}</Words>
        {place.ok && (
          <PrimaryButton
            title={t('community.share.toCommunity')}
            onPress={() => {
              onClose();
              navigate('Community');
            }}
          />
        )}
      </View>
    );
  }
  return (
    <View style={styles.rows}>
      <Words tone="secondary">{t('community.share.with', { name: groupTitle(group) })}</Words>
      <TextField
        grows
        value={text}
        onChangeText={(text) => change({ text })}
        maxLength={MOMENT_LENGTH}
        accessibilityLabel={t('community.moments.placeholder')}
      />
      <PrimaryButton
        fullWidth
        size="lg"
        title={t('community.moments.share')}
        loading={busy}
        disabled={!text.trim()}
        onPress={() => once(send)}
      />
    </View>
  );
}

export const WELLNESS_TEMPLATE_KEYS: readonly string[] = ['mindful', 'habits', 'water'];

type Form = { title: string; target: number | null; template: string; groupName: string };

/** Creates the group item for this mode. */
function begin(mode: TogetherMode, groupId: string, id: string, form: Form, currency: string) {
  const say = (es: string, en: string) => (isEN() ? en : es);
  const typed = form.title.trim();
  if (mode.kind === 'savings') {
    const title = typed || say('Nuestro ahorro', 'Our savings');
    return startSavingsGoal(groupId, { id, title, target: form.target, currency });
  }
  if (mode.kind === 'planChallenge') {
    const { title, titleEN, minPerMember, metric } = mode.suggestion;
    return startChallenge(groupId, {
      id,
      title: say(title, titleEN) || typed || say('Nuestro plan, juntos', 'Our plan, together'),
      minPerMember: minPerMember || 5,
      metric,
      fromPlan: true,
      titleI18n: { es: title, en: titleEN },
    });
  }
  const key = mode.kind === 'fastingChallenge' ? 'fasting' : form.template;
  const template = templateOf(key) ?? CHALLENGE_TEMPLATES[0]!;
  return startChallenge(groupId, {
    ...template,
    id,
    title: pickText(template.title),
    template: template.key,
  });
}

/** Starts an activity with a group, from any screen. */
function Together({
  ask: { mode },
  onClose,
}: {
  ask: Extract<CommunityAsk, { what: 'together' }>;
  onClose: () => void;
}) {
  const place = useGroupToShare();
  const { budget, limits } = useAppNow();
  const { withName, sheet } = useMyName();
  const groupIds = useRef(createSendingId()).current;
  const itemIds = useRef(createSendingId()).current;
  const {
    draft: form,
    change,
    clear,
  } = useDraft<Form>(
    { title: '', target: null, template: WELLNESS_TEMPLATE_KEYS[0]!, groupName: '' },
    // In the others hardly anything is typed.
    mode.kind === 'savings' ? 'together' : undefined,
  );
  const [made, setMade] = useState<{ item: CommunityItem; group: CommunityGroup } | null>(null);
  const { once, busy } = useOnce();
  const currency = ownCurrency(budget);

  const start = (name: string) =>
    once(async () => {
      let group = place?.group ?? null;
      if (!group) {
        const answer = await quickCreateGroup(form.groupName, name, await groupIds.of(form.groupName));
        if (!answer.ok) return failed(answer.error);
        group = answer.group;
      }
      const answer = await begin(mode, group.id, await itemIds.of([mode, form]), form, currency);
      if (!answer.ok) return failed(answer.error);
      clear();
      setMade({ item: answer.item, group });
    });

  if (!place) return <ActivityIndicator style={styles.wait} />;
  if (made) {
    return (
      <View style={styles.rows}>
        <Words as="displayMedium">{t('community.together.done')}</Words>
        <Words tone="secondary">{t('community.together.inviteWhy')}</Words>
        <PrimaryButton
          fullWidth
          size="lg"
          leadingIcon="share-social-outline"
          title={t('community.alone.invite')}
          onPress={() => void invite(made.group)}
        />
        <PrimaryButton
          fullWidth
          variant="ghost"
          title={t('community.together.open')}
          onPress={() => {
            onClose();
            navigate('CommunityItem', { groupId: made.group.id, itemId: made.item.id });
          }}
        />
      </View>
    );
  }
  const { group } = place;
  const needsName = !group && !form.groupName.trim();
  const fasting = templateOf('fasting')!;
  const chosen = templateOf(form.template);
  return (
    <View style={styles.rows}>
      <Words tone="secondary">
        {group
          ? t('community.together.with', { name: groupTitle(group) })
          : t(place.ok ? 'community.together.noGroup' : 'community.problem.offline')}
      </Words>
      {!group && (
        <TextField
          label={t('community.new.name')}
          value={form.groupName}
          onChangeText={(groupName) => change({ groupName })}
          placeholder={t('community.new.placeholder')}
          maxLength={80}
        />
      )}
      {mode.kind === 'savings' && (
        <>
          <TextField
            label={t('community.together.goalName')}
            value={form.title}
            onChangeText={(title) => change({ title })}
            placeholder={t('community.add.example.goal')}
            maxLength={120}
          />
          <DecimalField
            thousands
            label={t('community.add.target')}
            value={form.target}
            onChange={(target) => change({ target })}
            suffix={symbolOf(currency)}
          />
        </>
      )}
      {mode.kind === 'planChallenge' && (
        <Words as="h3">{isEN() ? mode.suggestion.titleEN : mode.suggestion.title}</Words>
      )}
      {mode.kind === 'fastingChallenge' && <Words>{`⚡ ${pickText(fasting.desc)}`}</Words>}
      {mode.kind === 'wellnessChallenge' && (
        <>
          <PillChoice
            label={t('community.add.which')}
            value={form.template}
            onChange={(template) => change({ template })}
            options={challengesFor(limits)
              .filter(({ key }) => WELLNESS_TEMPLATE_KEYS.includes(key))
              .map(({ key, emoji, title }) => ({ key, label: `${emoji} ${pickText(title)}` }))}
          />
          {chosen && <Words tone="secondary">{`⚡ ${pickText(chosen.desc)}`}</Words>}
        </>
      )}
      <PrimaryButton
        fullWidth
        size="lg"
        title={t('community.together.start')}
        loading={busy}
        disabled={needsName || !place.ok}
        onPress={() => withName(start)}
      />
      {sheet}
    </View>
  );
}

const TITLES = {
  savings: 'community.together.savings',
  fastingChallenge: 'community.together.fasting',
  planChallenge: 'community.together.plan',
  wellnessChallenge: 'community.together.wellness',
} as const;

const titleOf = (ask: CommunityAsk) =>
  ask.what === 'moment'
    ? t('community.share.title')
    : t(TITLES[oneOf(ask.mode.kind, Object.keys(TITLES) as (keyof typeof TITLES)[], 'wellnessChallenge')]);

/** Shows the sheet that another area has asked for. */
export function AskedSheet({
  ask,
  visible,
  onClose,
}: {
  ask: CommunityAsk;
  visible: boolean;
  onClose: () => void;
}) {
  const { accent } = useAccentColours();
  return (
    <AccentOverride section="inicio" accent={(ask.what === 'together' && ask.accent) || accent}>
      <BottomSheet visible={visible} onClose={onClose} title={titleOf(ask)} snapPoints={[700]}>
        {ask.what === 'moment' ? (
          <ShareMoment ask={ask} onClose={onClose} />
        ) : (
          <Together ask={ask} onClose={onClose} />
        )}
      </BottomSheet>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  rows: { gap: spacing.md },
  wait: { marginVertical: spacing.xl },
});
