import { clockPref, langPref, themePref } from '#/storage/prefs';

themePref.publish();
langPref.publish();
clockPref.publish();
