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

export const en = {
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
// One file a group of texts and one line here for each, in any order. A group runs when its first text is asked for.
export { agenda } from './agenda';
export { aiVision } from './aiVision';
export { backup } from './backup';
export { brand } from './brand';
export { budget } from './budget';
export { celebration } from './celebration';
export { cmpArrange } from './cmpArrange';
export { cmpBottomSheet } from './cmpBottomSheet';
export { cmpFab } from './cmpFab';
export { cmpList } from './cmpList';
export { cmpMiniTest } from './cmpMiniTest';
export { cmpSearchBar } from './cmpSearchBar';
export { cmpTopBar } from './cmpTopBar';
export { cmpWizard } from './cmpWizard';
export { common } from './common';
export { date } from './date';
export { dateField } from './dateField';
export { delivery } from './delivery';
export { errorBoundary } from './errorBoundary';
export { errors } from './errors';
export { exportData } from './exportData';
export { fasting } from './fasting';
export { food } from './food';
export { foodCamera } from './foodCamera';
export { foodDB } from './foodDB';
export { foodDiary } from './foodDiary';
export { foodIntel } from './foodIntel';
export { foodPortion } from './foodPortion';
export { foodScanner } from './foodScanner';
export { freeDay } from './freeDay';
export { greeting } from './greeting';
export { home } from './home';
export { iScanner } from './iScanner';
export { language } from './language';
export { legal } from './legal';
export { macros } from './macros';
export { master } from './master';
export { mealPrepPrint } from './mealPrepPrint';
export { meals } from './meals';
export { moduleHistory } from './moduleHistory';
export { nav } from './nav';
export { notif } from './notif';
export { notifDiag } from './notifDiag';
export { notifications } from './notifications';
export { onboarding } from './onboarding';
export { optionSheet } from './optionSheet';
export { permissions } from './permissions';
export { places } from './places';
export { print } from './print';
export { profile } from './profile';
export { profileReset } from './profileReset';
export { questionnaire } from './questionnaire';
export { recurrence } from './recurrence';
export { remotePush } from './remotePush';
export { request } from './request';
export { sections } from './sections';
export { speech } from './speech';
export { storage } from './storage';
export { streaks } from './streaks';
export { suggestions } from './suggestions';
export { theme } from './theme';
export { toast } from './toast';
export { today } from './today';
export { tour } from './tour';
export { transfer } from './transfer';
export { update } from './update';
export { vehicles } from './vehicles';
export { vision } from './vision';
export { water } from './water';
export { wheelTime } from './wheelTime';
