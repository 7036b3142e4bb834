// One file a group of texts. A new group is one import and one line, both in alphabetical order.
import { agenda } from './agenda';
import { aiVision } from './aiVision';
import { backup } from './backup';
import { brand } from './brand';
import { budget } from './budget';
import { celebration } from './celebration';
import { cmpArrange } from './cmpArrange';
import { cmpBottomSheet } from './cmpBottomSheet';
import { cmpFab } from './cmpFab';
import { cmpList } from './cmpList';
import { cmpMiniTest } from './cmpMiniTest';
import { cmpSearchBar } from './cmpSearchBar';
import { cmpTopBar } from './cmpTopBar';
import { cmpWizard } from './cmpWizard';
import { common } from './common';
import { date } from './date';
import { dateField } from './dateField';
import { delivery } from './delivery';
import { errorBoundary } from './errorBoundary';
import { errors } from './errors';
import { exportData } from './exportData';
import { fasting } from './fasting';
import { food } from './food';
import { foodCamera } from './foodCamera';
import { foodDB } from './foodDB';
import { foodDiary } from './foodDiary';
import { foodIntel } from './foodIntel';
import { foodPortion } from './foodPortion';
import { foodScanner } from './foodScanner';
import { freeDay } from './freeDay';
import { greeting } from './greeting';
import { home } from './home';
import { iScanner } from './iScanner';
import { language } from './language';
import { legal } from './legal';
import { macros } from './macros';
import { master } from './master';
import { mealPrepPrint } from './mealPrepPrint';
import { meals } from './meals';
import { moduleHistory } from './moduleHistory';
import { nav } from './nav';
import { notif } from './notif';
import { notifDiag } from './notifDiag';
import { notifications } from './notifications';
import { onboarding } from './onboarding';
import { optionSheet } from './optionSheet';
import { permissions } from './permissions';
import { places } from './places';
import { print } from './print';
import { profile } from './profile';
import { profileReset } from './profileReset';
import { questionnaire } from './questionnaire';
import { recurrence } from './recurrence';
import { remotePush } from './remotePush';
import { request } from './request';
import { sections } from './sections';
import { speech } from './speech';
import { storage } from './storage';
import { streaks } from './streaks';
import { suggestions } from './suggestions';
import { theme } from './theme';
import { toast } from './toast';
import { today } from './today';
import { tour } from './tour';
import { transfer } from './transfer';
import { update } from './update';
import { vehicles } from './vehicles';
import { vision } from './vision';
import { water } from './water';
import { wheelTime } from './wheelTime';

export const es = {
  agenda,
  aiVision,
  backup,
  brand,
  budget,
  celebration,
  cmpArrange,
  cmpBottomSheet,
  cmpFab,
  cmpList,
  cmpMiniTest,
  cmpSearchBar,
  cmpTopBar,
  cmpWizard,
  common,
  date,
  dateField,
  delivery,
  errorBoundary,
  errors,
  exportData,
  fasting,
  food,
  foodCamera,
  foodDB,
  foodDiary,
  foodIntel,
  foodPortion,
  foodScanner,
  freeDay,
  greeting,
  home,
  iScanner,
  language,
  legal,
  macros,
  master,
  mealPrepPrint,
  meals,
  moduleHistory,
  nav,
  notif,
  notifDiag,
  notifications,
  onboarding,
  optionSheet,
  permissions,
  places,
  print,
  profile,
  profileReset,
  questionnaire,
  recurrence,
  remotePush,
  request,
  sections,
  speech,
  storage,
  streaks,
  suggestions,
  theme,
  toast,
  today,
  tour,
  transfer,
  update,
  vehicles,
  vision,
  water,
  wheelTime,
};
