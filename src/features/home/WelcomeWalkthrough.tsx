import { useIsFocused } from '@react-navigation/core';
import type { TourKey } from '#/data/tourFlags';
import { FirstTour } from '#/ui/tour/FirstTour';

/** Whoever has seen one of these tours doesn't need the welcome tour. */
const MARKED: readonly TourKey[] = ['welcome', 'inicio'];

/** The tour on the first visit to the home screen. */
export const WelcomeWalkthrough = () => (
  <FirstTour tour="welcome" marksSeen={MARKED} isDue={useIsFocused()} />
);
