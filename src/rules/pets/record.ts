import type { OpenRecord } from '#/rules/open';

export type Pet = OpenRecord;
export type Professional = OpenRecord;
export type PetSymptom = OpenRecord;
export type PetMedication = OpenRecord;
export type PetAppointment = OpenRecord;
