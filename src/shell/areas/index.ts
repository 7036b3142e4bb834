// All areas. A new screen, widget, home block or reminder is added in the file of its area, not here.

import { agenda } from './agenda';
import type { Area } from './area';
import { assistant } from './assistant';
import { body } from './body';
import { coach } from './coach';
import { community } from './community';
import { companion } from './companion';
import { fasting } from './fasting';
import { food } from './food';
import { freeday } from './freeday';
import { habits } from './habits';
import { health } from './health';
import { household } from './household';
import { meals } from './meals';
import { money } from './money';
import { mood } from './mood';
import { notes } from './notes';
import { pets } from './pets';
import { plan } from './plan';
import { profile } from './profile';
import { records } from './records';
import { shell } from './shell';
import { therapy } from './therapy';
import { today } from './today';
import { tools } from './tools';
import { training } from './training';
import { travel } from './travel';
import { vehicles } from './vehicles';
import { work } from './work';

export const AREAS = {
  agenda,
  assistant,
  body,
  coach,
  community,
  companion,
  fasting,
  food,
  freeday,
  habits,
  health,
  household,
  meals,
  money,
  mood,
  notes,
  pets,
  plan,
  profile,
  records,
  shell,
  therapy,
  today,
  tools,
  training,
  travel,
  vehicles,
  work,
};

export const everyArea: readonly Area[] = Object.values(AREAS);
