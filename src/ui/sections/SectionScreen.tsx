import { type ComponentProps, type ReactNode, startTransition, useCallback, useState } from 'react';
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
  /** The result of `useSection`. */
  section: Section;
  title: string;
  /** Replaces the page if the user has no data in this section yet. */
  start?: ReactNode;
  /** The questions with which the user adapts the section. */
  intake?: Intake & {
    /** Returns the order of the cards for these answers, or the same layout if they don't change it. */
    arrange?: (answers: QuestionnaireAnswers, layout: SectionLayout) => SectionLayout;
    /** Called with the answers, for other changes that follow from them. */
    onTuned?: (answers: QuestionnaireAnswers) => void;
    /** The message after the answers were saved. */
    tuned?: (isArranged: boolean) => { title: string; text: string };
  };
  tour?: TourKey;
  /**
   * The content from top to bottom: `SectionHill` or another hill, `SectionNotices`, today's items, `SectionCards` and
   * `SectionAreas`. Each part is optional.
   */
  children?: ReactNode;
};

/** The layout of every section's main page, with the sheets for ordering its cards and answering its questions. */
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
  const [areCardsDrawn, setCardsDrawn] = useState(false);
  const isWhole = areCardsDrawn || !section.known.some(({ id }) => section.loaders[id]);
  const onWhole = useCallback(() => startTransition(() => setCardsDrawn(true)), []);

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
        <SectionPageProvider
          value={{ section, note, closeNote: () => setNote(null), customize, isWhole, onWhole }}
        >
          {start || children}
        </SectionPageProvider>
        {tune && (start || isWhole) && <Remark onPress={tune.onPress}>{tune.label}</Remark>}
      </Screen>
      {hasCards && <Customize visible={opened === 'cards'} onClose={close} section={section} />}
      {intake && (
        <SectionIntake intake={intake} visible={opened === 'intake'} onClose={close} onSaved={saved} />
      )}
      {tour && <ScreenTour tour={tour} />}
    </AccentOverride>
  );
}

/** The sheet in which the user orders and hides the cards. */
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
