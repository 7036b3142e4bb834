/** What kinds of events there are, in the order in which they are offered. */
export const EVENT_CATEGORIES = ['medical', 'school', 'meeting', 'tutor', 'activity', 'other'] as const;
export type EventCategory = (typeof EVENT_CATEGORIES)[number];

/** The icon of each kind, filled and outlined, and its colour in the theme. */
export const CATEGORY_LOOKS: Record<
  EventCategory,
  {
    icon: string;
    outline: string;
    colour: 'danger' | 'school' | 'selfCare' | 'shopping' | 'meals' | 'agenda';
  }
> = {
  medical: { icon: 'medkit', outline: 'medkit-outline', colour: 'danger' },
  school: { icon: 'school', outline: 'school-outline', colour: 'school' },
  meeting: { icon: 'people', outline: 'people-outline', colour: 'selfCare' },
  tutor: { icon: 'book', outline: 'book-outline', colour: 'shopping' },
  activity: { icon: 'football', outline: 'football-outline', colour: 'meals' },
  other: { icon: 'ellipsis-horizontal', outline: 'ellipsis-horizontal', colour: 'agenda' },
};

/** A one-tap event for somebody with children: a day ahead and an hour that usually fit. */
export type KidPreset = {
  key: 'pediatrician' | 'vaccine' | 'pickUp' | 'tutoring' | 'meeting' | 'sport' | 'birthdayParty';
  category: EventCategory;
  icon: string;
  daysOffset?: number;
  hour?: number;
};

export const KID_PRESETS: readonly KidPreset[] = [
  { key: 'pickUp', category: 'school', icon: 'car', hour: 16 },
  { key: 'pediatrician', category: 'medical', icon: 'medkit', daysOffset: 1, hour: 17 },
  { key: 'vaccine', category: 'medical', icon: 'bandage', daysOffset: 7, hour: 10 },
  { key: 'tutoring', category: 'tutor', icon: 'book', daysOffset: 1, hour: 17 },
  { key: 'sport', category: 'activity', icon: 'football', hour: 18 },
  { key: 'meeting', category: 'meeting', icon: 'people', daysOffset: 7, hour: 16 },
  { key: 'birthdayParty', category: 'activity', icon: 'gift', daysOffset: 3, hour: 17 },
];
