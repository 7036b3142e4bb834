import { useIsFocused } from '@react-navigation/core';
import { useEffect, useMemo, useRef, useState } from 'react';
import { TOUR_FLAGS, type TourKey } from '#/data/tourFlags';
import { t } from '#/i18n/t';
import { hasSectionAnswers, markIntakePromptedPatch, wasIntakePrompted } from '#/rules/questionnaire/section';
import { useApp } from '#/state/app';
import { createFlag, type Stored, useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';

/** Lets the page be seen first. */
const DELAY = 500;
/** How long this sheet takes to leave: the next one opens after it. */
const UNTIL_GONE = 260;

const NO_TOUR: Stored<boolean> = { ...createFlag('none'), peek: () => true, subscribe: () => () => {} };

/** Whether the section's tour has been seen, or there is none. */
function useTourSeen(tour?: TourKey): boolean {
  return useStored(useMemo(() => (tour ? createFlag(TOUR_FLAGS[tour]) : NO_TOUR), [tour]));
}

/** Offers, once ever, to tune a section with a few questions. Its tour comes first. */
export function SectionIntakePrompt({
  sectionKey,
  name,
  tour,
  blocked = false,
  delay = DELAY,
  onAccept,
}: {
  /** Under which the profile keeps the section's answers. */
  sectionKey: string;
  name: string;
  tour?: TourKey;
  /** Another sheet is open. */
  blocked?: boolean;
  delay?: number;
  onAccept: () => void;
}) {
  const { profile, setProfile } = useApp();
  const isFocused = useIsFocused();
  const [isOpen, setOpen] = useState(false);
  const wasOffered = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isTourSeen = useTourSeen(tour);
  const isDue =
    isFocused &&
    isTourSeen &&
    !blocked &&
    profile !== null &&
    !wasIntakePrompted(profile, sectionKey) &&
    !hasSectionAnswers(profile, sectionKey);

  useEffect(() => {
    if (!isDue || wasOffered.current) return;
    wasOffered.current = true;
    // Before it is seen: whoever leaves now isn't asked again.
    setProfile((latest) => ({ ...latest, ...markIntakePromptedPatch(latest, sectionKey) }));
    timer.current = setTimeout(() => setOpen(true), Math.max(0, delay));
  }, [isDue, sectionKey, delay, setProfile]);
  useEffect(() => () => clearTimeout(timer.current), []);

  const close = () => setOpen(false);
  return (
    <BottomSheet
      // Whoever has gone on to another screen meanwhile finds the offer here when they come back.
      visible={isOpen && isFocused && !blocked}
      onClose={close}
      accessibilityLabel={t('sections.customize')}
    >
      <Words as="displayMedium" role="heading">
        {t('sections.offer.title', { section: name })}
      </Words>
      <Words as="bodyLarge" tone="secondary" style={{ marginTop: spacing.sm, marginBottom: spacing.lg }}>
        {t('sections.offer.text')}
      </Words>
      <PrimaryButton
        size="lg"
        fullWidth
        leadingIcon="sparkles"
        title={t('sections.offer.yes')}
        onPress={() => {
          close();
          timer.current = setTimeout(onAccept, UNTIL_GONE);
        }}
      />
      <PrimaryButton fullWidth variant="ghost" title={t('sections.notNow')} onPress={close} />
    </BottomSheet>
  );
}
