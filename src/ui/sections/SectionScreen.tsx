import { type ComponentProps, type ReactNode, useState } from 'react';
import type { TourKey } from '#/data/tourFlags';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { SectionLayout } from '#/rules/profile/sectionLayout';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { AccentOverride } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ArrangeSheet } from '#/ui/choices/ArrangeSheet';
import { Screen } from '#/ui/screen/Screen';
import { Remark } from '#/ui/text/Remark';
import { ScreenTour } from '#/ui/tour/FirstTour';
import { type SectionPage, SectionPageProvider } from './page';
import { type Intake, SectionIntake } from './SectionIntake';
import type { Section } from './useSection';

type Props = Pick<ComponentProps<typeof Screen>, 'subtitle' | 'back' | 'sun' | 'lower'> & {
  /** From `useSection`. */
  section: Section;
  title: string;
  /** In place of the page, for somebody who has nothing here yet. */
  start?: ReactNode;
  /** The questions that tune the section to its user. */
  intake?: Intake & {
    /** The cards for these answers; the same arrangement where they say nothing of it. */
    arrange?: (answers: QuestionnaireAnswers, layout: SectionLayout) => SectionLayout;
    /** What else follows from the answers. */
    onTuned?: (answers: QuestionnaireAnswers) => void;
    /** What is said after the answers were saved. */
    tuned?: (isArranged: boolean) => { title: string; text: string };
  };
  tour?: TourKey;
  /**
   * The page from top to bottom: `SectionHill` or a hill of its own, `SectionNotices`, then today, `SectionCards` and
   * `SectionAreas`, as far as the section has them.
   */
  children?: ReactNode;
};

/** The frame of every section: its page, and the ways to arrange it and to tune it with a few questions. */
export function SectionScreen({
  section,
  title,
  back = false,
  sun,
  lower,
  start,
  intake,
  tour,
  children,
  ...header
}: Props) {
  const [opened, setOpened] = useState<'cards' | 'intake' | null>(null);
  const [note, setNote] = useState<SectionPage['note']>(null);
  const close = () => setOpened(null);
  const customize = () => setOpened('cards');
  const hasCards = section.known.length > 0;

  const saved = (answers: QuestionnaireAnswers) => {
    const next = intake?.arrange?.(answers, section.layout) ?? section.layout;
    const isArranged = next !== section.layout;
    if (isArranged) section.arrange(next);
    intake?.onTuned?.(answers);
    const usual = isArranged
      ? { title: t('sections.arranged'), text: t('sections.arrangedText') }
      : { title: t('sections.tuned'), text: t('sections.tunedText') };
    setNote({ ...(intake?.tuned?.(isArranged) ?? usual), isArranged });
    close();
  };

  const tune = intake && {
    label: intake.label ?? t('sections.tune'),
    onPress: () => setOpened('intake'),
  };
  const button = hasCards ? { label: t('sections.customize'), onPress: customize } : tune;

  return (
    <AccentOverride section={section.id}>
      <Screen
        {...header}
        title={title}
        back={back}
        sun={start ? 'glow' : sun}
        lower={start ? undefined : lower}
        right={button && <RoundButton icon="options-outline" {...button} />}
      >
        <SectionPageProvider value={{ section, note, closeNote: () => setNote(null), customize }}>
          {start || children}
        </SectionPageProvider>
        {tune && <Remark onPress={tune.onPress}>{tune.label}</Remark>}
      </Screen>
      {hasCards && <Customize visible={opened === 'cards'} onClose={close} section={section} />}
      {intake && (
        <SectionIntake intake={intake} visible={opened === 'intake'} onClose={close} onSaved={saved} />
      )}
      {tour && <ScreenTour tour={tour} />}
    </AccentOverride>
  );
}

/** Where the user arranges the cards of the page. */
function Customize({
  visible,
  onClose,
  section,
}: {
  visible: boolean;
  onClose: () => void;
  section: Section;
}) {
  return (
    <ArrangeSheet
      visible={visible}
      onClose={onClose}
      title={t('sections.customizeTitle')}
      layout={section.layout}
      cardOf={(id) => {
        const card = section.known.find((one) => one.id === id);
        return { name: card ? pickText(card) : id, icon: card?.icon, alwaysOn: card?.alwaysOn };
      }}
      onChange={section.arrange}
      autoOrder={section.isAuto}
      onToggleAutoOrder={section.toggleAuto}
      pins={section.pins}
      onTogglePin={section.pin}
    />
  );
}
