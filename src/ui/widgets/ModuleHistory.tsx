import { useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { dayOf } from '#/core/days';
import { instead } from '#/core/failure';
import { inRuns } from '#/core/lists';
import { moduleByLog } from '#/data/modules';
import { t, tx } from '#/i18n/t';
import { shareText } from '#/platform/shareText';
import { absTime, activityShareText, flattenDetail, resolveBiText } from '#/rules/today/activity';
import { activityLabel, historyOf, relTime } from '#/rules/today/moduleHistory';
import type { ActivityLogEntry } from '#/rules/today/record';
import { showToast } from '#/services/toast';
import { useAppLater } from '#/state/app';
import { slots } from '#/state/slots';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { GroupedRow } from '#/ui/lists/GroupedRow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Fold } from '#/ui/surfaces/Fold';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The maximum number of entries. The complete log has its own screen. */
const MOST_ROWS = 100;

type RemovalOf = (entry: ActivityLogEntry) => (() => void) | undefined;

const labelOf = (entry: ActivityLogEntry): string => activityLabel(entry, slots.describeAction);

type Look = { icon?: string; accent?: string };

const lookOf = (entry: ActivityLogEntry, { icon, accent }: Look) => {
  const module = moduleByLog(entry.module);
  return {
    icon: icon ?? module?.icon ?? 'time-outline',
    color: accent ?? SECTION_ACCENTS[module?.section ?? 'inicio'].light,
  };
};

/** The user's latest actions in an area, at the bottom of its screen. Without any, there is nothing to show. */
export function ModuleHistory({
  module,
  items,
  title = t('moduleHistory.title'),
  subtitle,
  icon,
  accent,
  limit = 6,
  folded = false,
  removalOf,
  style,
}: Look & {
  /** The names of the areas in the activity log; by default all. */
  module?: string | readonly string[];
  /** Additional entries that aren't in the activity log. */
  items?: readonly Partial<ActivityLogEntry>[];
  title?: string;
  subtitle?: string;
  limit?: number;
  /** Opens with a tap, where the screen itself is a list already. */
  folded?: boolean;
  /** Returns a function that deletes an entry and what it describes, or undefined if that isn't possible. */
  removalOf?: RemovalOf;
  style?: StyleProp<ViewStyle>;
}) {
  const { activityLog } = useAppLater();
  const areas = [module ?? []].flat().join();
  const entries = useMemo(
    () => historyOf(activityLog, areas ? areas.split(',') : [], items),
    [activityLog, areas, items],
  );
  const runs = useMemo(
    () =>
      inRuns(entries.slice(0, MOST_ROWS), (entry) =>
        [dayOf(entry.createdAt), labelOf(entry), resolveBiText(entry.subtitle)].join('\n'),
      ),
    [entries],
  );
  const [isWhole, setWhole] = useState(false);
  const [seen, setSeen] = useState<ActivityLogEntry | null>(null);
  if (!runs.length) return null;

  const content = (
    <>
      <FlatPanel>
        {runs.slice(0, isWhole ? undefined : limit).map((run) => (
          <Run key={run[0]!.id} run={run} look={lookOf(run[0]!, { icon, accent })} onPress={setSeen} />
        ))}
      </FlatPanel>
      {runs.length > limit && (
        <PrimaryButton
          variant="ghost"
          size="sm"
          aria-expanded={isWhole}
          title={isWhole ? t('moduleHistory.seeLess') : t('moduleHistory.seeAll', { count: entries.length })}
          trailingIcon={isWhole ? 'chevron-up' : 'chevron-down'}
          onPress={() => setWhole(!isWhole)}
        />
      )}
      <EntrySheet entry={seen} look={{ icon, accent }} removalOf={removalOf} onClose={() => setSeen(null)} />
    </>
  );
  if (folded) return <Fold title={title}>{content}</Fold>;
  return (
    <View style={[styles.block, style]}>
      <Heading note={subtitle}>{title}</Heading>
      {content}
    </View>
  );
}

type RowProps = { look: ReturnType<typeof lookOf>; onPress: (entry: ActivityLogEntry) => void };

function Run({ run, ...row }: RowProps & { run: readonly ActivityLogEntry[] }) {
  const last = run[0]!;
  if (run.length === 1) return <Row entry={last} {...row} />;
  return (
    <GroupedRow {...row.look} title={labelOf(last)} count={run.length} last={relTime(last.createdAt)}>
      {run.map((entry) => (
        <Row key={entry.id} entry={entry} {...row} />
      ))}
    </GroupedRow>
  );
}

function Row({ entry, look, onPress }: RowProps & { entry: ActivityLogEntry }) {
  const label = labelOf(entry);
  const { textTertiary } = useColors();
  return (
    <Thing
      icon={look.icon}
      color={look.color}
      title={label}
      note={resolveBiText(entry.subtitle)}
      onPress={() => onPress(entry)}
      trailing={
        <View style={styles.when}>
          <Words as="caption" tone="secondary">
            {relTime(entry.createdAt)}
          </Words>
          <Icon name="chevron-forward" size={16} color={textTertiary} />
        </View>
      }
    />
  );
}

/** All details of an entry, and a button that shares it. */
function EntrySheet({
  entry,
  look,
  removalOf,
  onClose,
}: {
  entry: ActivityLogEntry | null;
  look: Look;
  removalOf?: RemovalOf;
  onClose: () => void;
}) {
  // The sheet still shows the entry while it closes.
  const [last, setLast] = useState(entry);
  if (entry && entry !== last) setLast(entry);
  const remove = last && removalOf?.(last);
  const { danger } = useColors();
  return (
    <BottomSheet visible={entry !== null} onClose={onClose} accessibilityLabel={last ? labelOf(last) : ''}>
      {last && <Entry entry={last} look={lookOf(last, look)} />}
      {remove && (
        <PrimaryButton
          variant="ghost"
          tint={danger}
          fullWidth
          leadingIcon="trash-outline"
          title={t('common.delete')}
          onPress={() => {
            onClose();
            remove();
          }}
          style={styles.remove}
        />
      )}
    </BottomSheet>
  );
}

async function share(entry: ActivityLogEntry): Promise<void> {
  const text = activityShareText({ ...entry, title: labelOf(entry) });
  const done = await shareText(text).catch(instead('dismissed'));
  if (done === 'copied') showToast({ tone: 'success', message: t('moduleHistory.copied') });
}

function Entry({ entry, look }: { entry: ActivityLogEntry; look: ReturnType<typeof lookOf> }) {
  const subtitle = resolveBiText(entry.subtitle);
  const facts = flattenDetail(entry.detail);
  return (
    <View style={styles.sheet}>
      <View style={styles.head}>
        <IconBadge name={look.icon} color={look.color} size="xl" />
        <View style={styles.words}>
          <Words as="h2" role="heading">
            {labelOf(entry)}
          </Words>
          {subtitle ? <Words tone="secondary">{subtitle}</Words> : null}
        </View>
      </View>
      <Words as="bodySmall" tone="secondary">
        {`${absTime(entry.createdAt)} · ${tx(`moduleHistory.source.${entry.source}`)}`}
      </Words>
      {facts.length > 0 && (
        <>
          <Words as="h3" role="heading">
            {t('moduleHistory.detail')}
          </Words>
          <Panel>
            {facts.map(({ key, value }) => (
              <View key={key + value} style={styles.fact}>
                {key ? (
                  <Words tone="secondary">{tx(`moduleHistory.field.${key}`, { defaultValue: key })}</Words>
                ) : null}
                <Words style={key ? styles.value : styles.words}>{value}</Words>
              </View>
            ))}
          </Panel>
        </>
      )}
      <PrimaryButton
        size="lg"
        leadingIcon="share-outline"
        title={t('moduleHistory.share')}
        onPress={() => void share(entry)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.md },
  when: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  words: { flex: 1 },
  sheet: { gap: spacing.md },
  remove: { marginTop: spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  fact: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.md,
  },
  value: { flex: 1, textAlign: 'right' },
});
