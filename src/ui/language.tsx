import { createContext, type ReactNode, useCallback, useContext, useMemo, useRef, useState } from 'react';
import { changeLang, getLang, type Lang, resolveLang } from '#/i18n/language';
import { getLangPrefSync, type LangPref, saveLangPref } from '#/storage/prefs';

export type Language = {
  /** The language in force. */
  lang: Lang;
  /** What the user chose: a language, or to follow the device. */
  pref: LangPref;
  setLang: (pref: LangPref) => Promise<Lang>;
};

const LanguageContext = createContext<Language>({ lang: 'es', pref: 'auto', setLang: async () => 'es' });

export const useI18n = (): Language => useContext(LanguageContext);

/** Mounted once, by the root, around everything that shows texts. `onSwitch` comes before the new language shows. */
export function I18nProvider({ children, onSwitch }: { children?: ReactNode; onSwitch?: () => void }) {
  const [chosen, setChosen] = useState(() => ({ lang: getLang(), pref: getLangPrefSync() }));
  const taps = useRef(0);

  const setLang = useCallback(
    async (wanted: LangPref) => {
      taps.current += 1;
      const tap = taps.current;
      const pref = await saveLangPref(wanted);
      // Somebody who has chosen again meanwhile wants that language, whichever is stored first.
      if (tap !== taps.current) return getLang();
      const before = getLang();
      const lang = changeLang(resolveLang(pref));
      if (lang !== before) onSwitch?.();
      setChosen({ lang, pref });
      return lang;
    },
    [onSwitch],
  );

  const language = useMemo(() => ({ ...chosen, setLang }), [chosen, setLang]);
  return <LanguageContext.Provider value={language}>{children}</LanguageContext.Provider>;
}
