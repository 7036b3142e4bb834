import { useIsFocused } from '@react-navigation/core';
import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DiscoveryEntry } from '#/data/profile/discovery';
import type { SectionCardMeta } from '#/data/profile/sectionCards';
import type { TourKey } from '#/data/tourFlags';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { avisoSnoozed, snoozeAviso } from '#/rules/home/blockOrder';
import type { HeroLine, SectionCta, SectionPanel } from '#/rules/profile/section';
import { registryFor, type SectionLayout } from '#/rules/profile/sectionLayout';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { open } from '#/services/navigation';
import { useApp } from '#/state/app';
import { noteUse } from '#/storage/blockUse';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccent, useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { UsageTap } from '#/ui/buttons/UsageTap';
import { ArrangeSheet } from '#/ui/choices/ArrangeSheet';
import { Screen } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { FirstTour } from '#/ui/tour/FirstTour';
import { HeroBand } from './HeroBand';
import { ModuleDiscoveryCard } from './ModuleDiscoveryCard';
import { PanelCard, type PanelProps } from './PanelCard';
import { type CardLoaders, SectionCards } from './SectionCards';
import { SectionHill } from './SectionHill';
import { type Intake, SectionIntake } from './SectionIntake';
import { SectionIntakePrompt } from './SectionIntakePrompt';
import { useSectionCards } from './useSectionCards';

const NO_CARDS: CardLoaders = {};

type Props = {
  /** Whose colour and skyline the page has, and under which its arrangement is kept. */
  section: string;
  /** The colour, where the section shares that of another ("Comida" in My Plan). */
  accent?: string;
  title: string;
  subtitle?: string;
  /** A tab has no way back. */
  back?: boolean;
  /** Where the sun stands, as for any `Screen`. */
  sun?: ComponentProps<typeof Screen>['sun'];
  lower?: number;

  /** What `buildSection` has to say: the first line is that of the hill, the others stand below it. */
  lines?: readonly HeroLine[];
  /** Each line can be put off until tomorrow. */
  canSnooze?: boolean;
  /** The section's own hill, which says the first line in its own way … */
  hill?: ReactNode;
  /** … or what the plain one says while nothing is urgent. */
  calm?: string;
  /** In place of all that follows, for somebody who has nothing here yet. */
  start?: ReactNode;
  /** What stands above the cards: today in order of time. */
  children?: ReactNode;

  /** The cards of the page, each loaded when it is drawn. */
  cards?: CardLoaders;
  /** How they are called and ordered; those registered for the section where nothing is said. */
  registry?: readonly SectionCardMeta[];
  /** Cards for which the user has records now: they are shown again if they were hidden. */
  called?: readonly string[];

  /**
   * The areas of the section, most relevant first, in one panel under their heading. One with the key of a card is
   * arranged as that card is.
   */
  panels?: readonly SectionPanel[];
  panelsTitle?: string;
  /** What else can be done with all of them, as a word beside the heading. */
  panelsAction?: { label: string; onPress: () => void };
  renderPanel?: PanelProps['renderPanel'];
  drawPanel?: PanelProps['drawPanel'];
  colourOf?: PanelProps['colourOf'];

  intake?: Intake & {
    /** The cards for these answers; the same arrangement where they say nothing of it. */
    arrange?: (answers: QuestionnaireAnswers, layout: SectionLayout) => SectionLayout;
    /** What is said after the answers were saved. */
    tuned?: (isArranged: boolean) => { title: string; text: string };
  };
  tour?: TourKey;
  /** Modules that this section may suggest, and how much has been done here. */
  discovery?: { section: DiscoveryEntry['section']; signal: number };
  onCta?: (cta: SectionCta) => void;
};

const follow = ({ route, params }: SectionCta) => route && open(route, params);

/**
 * The frame of every section: its hill says the most urgent thing, the next two lines stand below it, then come today,
 * the cards or areas, and the way to make the page one's own.
 */
export function SectionScreen({
  section,
  accent,
  title,
  subtitle,
  back = false,
  sun,
  lower,
  lines: told = [],
  canSnooze = false,
  hill,
  calm,
  start,
  children,
  cards = NO_CARDS,
  registry,
  called,
  panels = [],
  panelsTitle,
  panelsAction,
  renderPanel,
  drawPanel,
  colourOf,
  intake,
  tour,
  discovery,
  onCta = follow,
}: Props) {
  const isFocused = useIsFocused();
  const { personalization, setPersonalization } = useApp();
  const snoozed = canSnooze ? personalization.avisoSnooze : null;
  const lines = told.filter(({ key }) => !avisoSnoozed(snoozed, key));
  const snooze = (key: string) =>
    setPersonalization((all) => ({ ...all, avisoSnooze: snoozeAviso(all.avisoSnooze, key) }));
  const isArea = (id: string) => panels.some(({ key }) => key === id);
  const known = useSameCards((registry ?? registryFor(section)).filter(({ id }) => cards[id] || isArea(id)));
  const page = useSectionCards(section, known, called);
  const [opened, setOpened] = useState<'cards' | 'intake' | null>(null);
  const [note, setNote] = useState<{ title: string; text: string; isArranged: boolean } | null>(null);
  const close = () => setOpened(null);
  const places = [...page.active, ...page.dormant];
  const isCard = ({ key }: SectionPanel) => known.some(({ id }) => id === key);
  const areas = [
    ...places.flatMap((id) => panels.find(({ key }) => key === id) ?? []),
    ...panels.filter((panel) => !isCard(panel)),
  ];
  const hasCards = known.length > 0;

  const saved = (answers: QuestionnaireAnswers) => {
    const next = intake?.arrange?.(answers, page.layout) ?? page.layout;
    const isArranged = next !== page.layout;
    if (isArranged) page.arrange(next);
    const usual = isArranged
      ? { title: t('sections.arranged'), text: t('sections.arrangedText') }
      : { title: t('sections.tuned'), text: t('sections.tunedText') };
    setNote({ ...(intake?.tuned?.(isArranged) ?? usual), isArranged });
    close();
  };

  const tune = intake && (
    <Remark onPress={() => setOpened('intake')}>{intake.label ?? t('sections.tune')}</Remark>
  );
  const button = hasCards
    ? { label: t('sections.customize'), onPress: () => setOpened('cards') }
    : intake && { label: intake.label ?? t('sections.tune'), onPress: () => setOpened('intake') };

  return (
    <AccentOverride section={section} accent={accent}>
      <Screen
        title={title}
        subtitle={subtitle}
        back={back}
        sun={start ? 'glow' : sun}
        lower={start ? undefined : lower}
        right={button && <RoundButton icon="options-outline" {...button} />}
      >
        {start ? (
          <>
            {start}
            {tune}
          </>
        ) : (
          <>
            {hill ?? <SectionHill line={lines[0]} calm={calm} onCta={onCta} />}
            <HeroBand lines={lines.slice(1)} onCta={onCta} onSnooze={canSnooze ? snooze : undefined} />
            {note && <Tuned {...note} onOpen={() => setOpened('cards')} onClose={() => setNote(null)} />}
            {discovery && <ModuleDiscoveryCard {...discovery} />}
            {children}
            {page.isReady && hasCards && (
              <SectionCards section={section} loaders={cards} active={page.active} dormant={page.dormant} />
            )}
            {areas.length > 0 && (
              <Areas
                title={panelsTitle}
                action={panelsAction}
                panels={areas}
                onCta={onCta}
                renderPanel={renderPanel}
                drawPanel={drawPanel}
                colourOf={colourOf}
              />
            )}
            {tune}
          </>
        )}
      </Screen>
      {hasCards && <Customize visible={opened === 'cards'} onClose={close} page={page} cards={known} />}
      {intake && (
        <>
          <SectionIntake intake={intake} visible={opened === 'intake'} onClose={close} onSaved={saved} />
          <SectionIntakePrompt
            sectionKey={intake.key}
            name={title}
            tour={tour}
            blocked={opened !== null}
            onAccept={() => setOpened('intake')}
          />
        </>
      )}
      {tour && <FirstTour tour={tour} isDue={isFocused} />}
    </AccentOverride>
  );
}

/** The same list as long as it holds the same cards, so that the order isn't worked out with every drawing. */
function useSameCards(offered: readonly SectionCardMeta[]): readonly SectionCardMeta[] {
  const idsOf = (cards: readonly SectionCardMeta[]) => cards.map(({ id }) => id).join();
  const [known, setKnown] = useState(offered);
  if (idsOf(known) !== idsOf(offered)) setKnown(offered);
  return known;
}

/** Where the user arranges the cards of the page. */
function Customize({
  visible,
  onClose,
  page,
  cards,
}: {
  visible: boolean;
  onClose: () => void;
  page: ReturnType<typeof useSectionCards>;
  cards: readonly SectionCardMeta[];
}) {
  return (
    <ArrangeSheet
      visible={visible}
      onClose={onClose}
      title={t('sections.customizeTitle')}
      layout={page.layout}
      cardOf={(id) => {
        const card = cards.find((one) => one.id === id);
        return { name: card ? pickText(card) : id, icon: card?.icon, alwaysOn: card?.alwaysOn };
      }}
      onChange={page.arrange}
      autoOrder={page.isAuto}
      onToggleAutoOrder={page.toggleAuto}
      pins={page.pins}
      onTogglePin={page.pin}
    />
  );
}

/** The areas of the section, in one panel. */
function Areas({
  title,
  action,
  panels,
  ...row
}: { title?: string; action?: Props['panelsAction']; panels: readonly SectionPanel[] } & Omit<
  PanelProps,
  'panel' | 'accent'
>) {
  const { accent, section } = useAccent();
  return (
    <>
      {title ? (
        <Heading right={action?.label} onPress={action?.onPress}>
          {title}
        </Heading>
      ) : null}
      <AccentOverride>
        <Panel>
          {panels.map((panel) => (
            <UsageTap key={panel.key} onUse={() => noteUse(section, panel.key)}>
              <PanelCard panel={panel} accent={accent} {...row} />
            </UsageTap>
          ))}
        </Panel>
      </AccentOverride>
    </>
  );
}

/** Said after the questions, until it is closed. */
function Tuned({
  title,
  text,
  isArranged,
  onOpen,
  onClose,
}: {
  title: string;
  text: string;
  isArranged: boolean;
  onOpen: () => void;
  onClose: () => void;
}) {
  const { textSecondary } = useColors();
  const { ink } = useAccentColours();
  return (
    <Panel>
      <Inset style={styles.note}>
        <View style={styles.grow}>
          <Words as="h4">{title}</Words>
          <Words as="bodySmall" tone="secondary">
            {text}
          </Words>
          {isArranged ? (
            <ScalePressable
              haptic={10}
              onPress={() => {
                onClose();
                onOpen();
              }}
              style={styles.link}
            >
              <Words as="pill" color={ink}>
                {t('sections.openCustomize')}
              </Words>
            </ScalePressable>
          ) : null}
        </View>
        <ScalePressable accessibilityLabel={t('sections.dismiss')} hitSlop={12} onPress={onClose}>
          <Icon name="close" size={18} color={textSecondary} />
        </ScalePressable>
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', gap: spacing.md },
  grow: { flex: 1 },
  link: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 44 },
});
