import { langPref, themePref } from '#/storage/prefs';

themePref.publish();
langPref.publish();
