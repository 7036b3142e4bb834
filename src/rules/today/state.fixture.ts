import { recordOr } from '#/core/read';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readWaterLog } from '#/rules/food/water';
import { readHabit } from '#/rules/habits/habit';
import { readSelfCareStep } from '#/rules/habits/selfCare';
import { readMedication } from '#/rules/health/medicationRecord';
import { readCleaningTask } from '#/rules/household/chore';
import { readMealPlan } from '#/rules/meals/eaten';
import { readSavedPlan } from '#/rules/plan/record';
import { readRecords } from '#/rules/readOnce';
import type { TodayState } from './checklist';

/** What the app would hold if these records had been stored, however little of each is given. */
export const stored = (records: { [name in keyof TodayState]?: unknown }): TodayState => ({
  meals: readMealPlan(records.meals),
  habits: readRecords(records.habits, readHabit),
  meds: readRecords(records.meds, readMedication),
  water: readWaterLog(records.water),
  selfcare: readRecords(records.selfcare, readSelfCareStep),
  agenda: readRecords(records.agenda, normalizeEvent),
  savedPlans: readRecords(records.savedPlans, readSavedPlan),
  reminders: readRecords(records.reminders, (value) => normalizeReminder(value)),
  cleaning: readRecords(records.cleaning, readCleaningTask),
  profile: recordOr(records.profile),
});
