import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { changeLang, getLang, type Lang, resolveLang } from '#/i18n/language';
import { watchAppPhase } from '#/platform/appState';
import { getLangPrefSync, type LangPref, saveLangPref } from '#/storage/prefs';

export type Language = {
  /** The current language. */
  lang: Lang;
  /** The user's setting: a language, or that of the device. */
  pref: LangPref;
  setLang: (pref: LangPref) => Promise<Lang>;
};

const LanguageContext = createContext<Language>({ lang: 'es', pref: 'auto', setLang: async () => 'es' });

export const useI18n = (): Language => useContext(LanguageContext);

/** Provides the language to the whole app. `onSwitch` is called before the texts change. */
export function I18nProvider({
  children,
  onSwitch,
}: {
  children?: ReactNode;
  onSwitch?: (before: Lang) => void;
}) {
  const [chosen, setChosen] = useState(() => ({ lang: getLang(), pref: getLangPrefSync() }));
  const taps = useRef(0);

  const setLang = useCallback(
    async (wanted: LangPref) => {
      taps.current += 1;
      const tap = taps.current;
      const pref = await saveLangPref(wanted);
      // If the user has chosen another language meanwhile, that one counts.
      if (tap !== taps.current) return getLang();
      const before = getLang();
      const lang = changeLang(resolveLang(pref));
      if (lang !== before) onSwitch?.(before);
      setChosen({ lang, pref });
      return lang;
    },
    [onSwitch],
  );

  // Whoever changes the phone's language leaves the app for it, which runs on meanwhile.
  useEffect(() => {
    const follow = () => {
      const pref = getLangPrefSync();
      if (resolveLang(pref) !== getLang()) void setLang(pref);
    };
    follow();
    return watchAppPhase((phase) => phase === 'active' && follow());
  }, [setLang]);

  const language = useMemo(() => ({ ...chosen, setLang }), [chosen, setLang]);
  return <LanguageContext.Provider value={language}>{children}</LanguageContext.Provider>;
}
