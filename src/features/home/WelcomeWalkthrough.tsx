import type { TourKey } from '#/data/tourFlags';
import { ScreenTour } from '#/ui/tour/FirstTour';

/** Whoever has seen one of these tours doesn't need the welcome tour. */
const MARKED: readonly TourKey[] = ['welcome', 'inicio'];

/** The tour on the first visit to the home screen. */
export const WelcomeWalkthrough = () => <ScreenTour tour="welcome" marksSeen={MARKED} />;
