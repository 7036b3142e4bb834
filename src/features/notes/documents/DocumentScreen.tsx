import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { parseDay, readDate } from '#/core/days';
import { instead } from '#/core/failure';
import { docTypeLabel, docTypeMeta } from '#/data/notes/documentTypes';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { monthNames } from '#/i18n/time';
import { shareText } from '#/platform/shareText';
import { type DocDeadline, extractDeadlines } from '#/rules/notes/deadlines';
import { type Figure, figuresIn, firstSentence } from '#/rules/notes/figures';
import { type DocSummary, readDocument } from '#/rules/notes/record';
import { goBack } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { deleteDocument } from '#/state/actions/notes';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Beside } from '#/ui/text/Beside';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { Points } from '../Points';
import { TaskRow } from '../TaskRow';
import { deadlineName, inDays, isReminded, remindOfDeadline } from './deadlineReminder';
import { Podcast } from './Podcast';
import { MARKS, Page, type PageMark } from './page';

/** The maximum length of a marked text on the page. */
const MARK_LENGTH = 22;
const cut = (text: string): string =>
  text.length > MARK_LENGTH ? `${text.slice(0, MARK_LENGTH - 1).trimEnd()}…` : text;

const dayAndMonth = ({ iso }: DocDeadline) => {
  const date = parseDay(iso)!;
  return { day: String(date.getDate()), month: monthNames('short')[date.getMonth()] ?? '' };
};

/** The marked texts: at most two amounts and the next three dates. The first date without a reminder is emphasised. */
const marksOf = (
  figures: readonly Figure[],
  due: readonly DocDeadline[],
  next: DocDeadline | undefined,
): PageMark[] => [
  ...figures.slice(0, 2).map(({ amount, unit, note }) => ({
    words: cut(`${amount} ${unit} ${note}`.trim()),
    color: MARKS.money,
  })),
  ...due.slice(0, 3).map((deadline) => ({
    words: cut(deadlineName(deadline)),
    color: deadline === next ? MARKS.next : MARKS.date,
    flag: { ...dayAndMonth(deadline), isNext: deadline === next },
  })),
];

function FigurePanel({ figures }: { figures: readonly Figure[] }) {
  const { divider } = useColors();
  if (!figures.length) return null;
  return (
    <Panel plain>
      <View style={styles.figures}>
        {figures.slice(0, 2).map(({ amount, unit, note }, at) => (
          <Inset key={at} style={[styles.figure, at > 0 && [styles.wall, { borderColor: divider }]]}>
            <Words as="numericLarge" lines={1}>
              {amount}
              <Words as="bodySmall" tone="secondary">
                {` ${unit}`}
              </Words>
            </Words>
            {note ? (
              <Words as="bodySmall" tone="secondary" lines={2}>
                {note}
              </Words>
            ) : null}
          </Inset>
        ))}
      </View>
    </Panel>
  );
}

/** The width of a date's day and month. */
const DAY = 34;

function DueRow({ deadline }: { deadline: DocDeadline }) {
  const app = useApp();
  const today = useToday();
  const { successInk } = useColors();
  const { day, month } = dayAndMonth(deadline);
  const growth = useTextGrowth(12);
  return (
    <View style={styles.due}>
      <View style={{ width: DAY * growth }}>
        <Words as="numericLarge" lines={1}>
          {day}
        </Words>
        <Words as="caption" tone="secondary" style={styles.month}>
          {month}
        </Words>
      </View>
      <Beside
        end={
          isReminded(app.reminders, deadline) ? (
            <View style={styles.set}>
              <Icon name="checkmark" size={16} color={successInk} />
              <Words as="pill" color={successInk}>
                {t('documents.set')}
              </Words>
            </View>
          ) : deadline.date > new Date() ? (
            <PillButton
              icon="notifications-outline"
              title={t('documents.remind')}
              label={t('documents.remindOf', { name: deadlineName(deadline) })}
              onPress={() => void remindOfDeadline(app, deadline)}
            />
          ) : null
        }
      >
        <Words as="h4" lines={4}>
          {deadlineName(deadline)}
        </Words>
        <Words as="bodySmall" tone="secondary">
          {inDays(deadline, today)}
        </Words>
      </Beside>
    </View>
  );
}

/** The text for sharing a document. */
function shareTextOf({ title, ...doc }: DocSummary): string {
  const { tldr, keyPoints } = readDocument({ title, ...doc });
  return [
    title,
    ...(tldr ? ['', tldr] : []),
    ...(keyPoints.length ? ['', ...keyPoints.map((point) => `• ${point}`)] : []),
    '',
    `— ${t('brand.name')}`,
  ]
    .join('\n')
    .trim();
}

async function share(doc: DocSummary): Promise<void> {
  const done = await shareText(shareTextOf(doc)).catch(instead('dismissed' as const));
  if (done === 'copied') showToast({ tone: 'success', message: t('moduleHistory.copied') });
}

function Tags({ tags }: { tags: readonly string[] }) {
  const { ink } = useAccentColours();
  if (!tags.length) return null;
  return (
    <View style={styles.tags}>
      {tags.map((tag) => (
        <View key={tag} style={styles.tag}>
          <Icon name="pricetag-outline" size={14} color={ink} />
          <Words as="caption" color={ink}>
            {tag}
          </Words>
        </View>
      ))}
    </View>
  );
}

/** The summary of a document: its main points, its dates, and the tasks in it. */
export function DocumentScreen({ route }: ScreenProps<'Document'>) {
  const { docSummaries } = useApp();
  const isLoaded = useLoaded('docSummaries');
  const doc = docSummaries.find(({ id }) => id === route.params?.id);
  if (doc) return <Shown doc={doc} />;
  return (
    <Screen title={t('documents.title')}>
      {isLoaded ? <EmptyState icon="document-text" title={t('documents.gone')} /> : null}
    </Screen>
  );
}

function Shown({ doc }: { doc: DocSummary }) {
  const app = useApp();
  const { width } = useWindowDimensions();
  const { docType, tldr, sections, keyPoints, actionItems, tags } = readDocument(doc);
  // Renders again at midnight, because the texts contain "today".
  useToday();
  const due = extractDeadlines(doc.summary, { readAt: readDate(doc.createdAt) ?? undefined });
  const next = due.find((deadline) => !isReminded(app.reminders, deadline));
  const figures = figuresIn(keyPoints);
  const [first, rest] = firstSentence(tldr);
  const remove = () => {
    goBack();
    deleteDocument(app, doc);
  };
  return (
    <Screen
      title={doc.title || t('documents.untitled')}
      subtitle={doc.fileName || undefined}
      right={
        <RoundButton
          icon="share-social-outline"
          label={t('documents.share')}
          onPress={() => void share(doc)}
        />
      }
    >
      <Hill>
        {first ? <Words as={first.length > 110 ? 'h3' : 'displayMedium'}>{first}</Words> : null}
        <View style={styles.page}>
          <Page
            icon={docTypeMeta(docType).icon}
            type={docTypeLabel(docType)}
            marks={marksOf(figures, due, next)}
            width={Math.min(width, 420)}
          />
        </View>
      </Hill>
      <FigurePanel figures={figures} />
      {rest ? (
        <InColumn>
          <Words selectable>{rest}</Words>
        </InColumn>
      ) : null}
      {due.length ? (
        <>
          <Heading>{t('documents.due')}</Heading>
          <Panel>
            {due.map((deadline) => (
              <DueRow key={deadline.id} deadline={deadline} />
            ))}
          </Panel>
        </>
      ) : null}
      {keyPoints.length ? (
        <>
          <Heading>{t('documents.keyPoints')}</Heading>
          <Points items={keyPoints} />
        </>
      ) : null}
      {sections.map(({ heading, points }, at) => (
        <View key={at} style={styles.section}>
          {heading ? <Heading>{heading}</Heading> : null}
          <Points items={points} />
        </View>
      ))}
      {actionItems.length ? (
        <>
          <Heading>{t('documents.actions')}</Heading>
          <Panel>
            {actionItems.map((task) => (
              <TaskRow key={task} text={task} saidAt={doc.createdAt} isBox />
            ))}
          </Panel>
        </>
      ) : null}
      <Podcast doc={doc} />
      <Tags tags={tags} />
      <PrimaryButton
        variant="ghost"
        leadingIcon="trash-outline"
        title={t('documents.delete')}
        onPress={remove}
        style={styles.remove}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { marginHorizontal: -28, marginBottom: -40, marginTop: -2 },
  figures: { flexDirection: 'row' },
  figure: { flex: 1, paddingVertical: 12 },
  wall: { borderLeftWidth: 1 },
  due: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 60,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 7,
  },
  month: { marginTop: -4 },
  set: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 11 },
  section: { gap: spacing.md },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.lg, paddingHorizontal: spacing.cardPad },
  tag: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  remove: { marginTop: spacing.lg },
});
