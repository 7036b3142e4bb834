import { t } from '#/i18n/t';
import type { LangPref } from '#/storage/prefs';
import { type OptionTile, OptionTiles } from '#/ui/choices/OptionTiles';
import { useI18n } from '#/ui/language';

const SPEECH = 'chatbubble-ellipses-outline';

/** The language of the app. Each option is written in its own language. */
export function LanguageSelector() {
  const { pref, setLang } = useI18n();
  const options: OptionTile<LangPref>[] = [
    { key: 'auto', icon: 'language-outline', label: t('language.auto'), desc: t('language.autoDesc') },
    { key: 'es', icon: SPEECH, label: 'Español', desc: t('language.esDesc') },
    { key: 'en', icon: SPEECH, label: 'English', desc: t('language.enDesc') },
  ];
  return (
    <OptionTiles
      options={options}
      chosen={pref}
      spoken={({ label, desc }) => t('language.a11y', { label, desc })}
      onChoose={(key) => void setLang(key)}
    />
  );
}
