/** Each letter with its grade points and the lowest percentage that earns it. */
export const GRADE_SCALE = [
  { letter: 'A+', points: 4, from: 97 },
  { letter: 'A', points: 4, from: 93 },
  { letter: 'A-', points: 3.7, from: 90 },
  { letter: 'B+', points: 3.3, from: 87 },
  { letter: 'B', points: 3, from: 83 },
  { letter: 'B-', points: 2.7, from: 80 },
  { letter: 'C+', points: 2.3, from: 77 },
  { letter: 'C', points: 2, from: 73 },
  { letter: 'C-', points: 1.7, from: 70 },
  { letter: 'D+', points: 1.3, from: 67 },
  { letter: 'D', points: 1, from: 63 },
  { letter: 'D-', points: 0.7, from: 60 },
  { letter: 'F', points: 0, from: 0 },
] as const;

export const TARGET_PCT_PRESETS = [70, 80, 85, 90, 95];
export const TARGET_GPA_PRESETS = [3, 3.3, 3.5, 3.7, 4];
export const GRADE_LETTER_CHOICES = ['A', 'A-', 'B+', 'B', 'B-', 'C+', 'C', 'D', 'F'];

/** The colours a course can take, by the modules whose colour they are. */
export const COURSE_MODULES = ['agenda', 'shopping', 'selfCare', 'meals', 'cleaning', 'exercise'] as const;
