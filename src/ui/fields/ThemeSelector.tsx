import { t } from '#/i18n/t';
import type { ThemePref } from '#/theme/active';
import { type OptionTile, OptionTiles } from '#/ui/choices/OptionTiles';
import { useTheme } from '#/ui/theme';

/** Light, dark, or the setting of the device. */
export function ThemeSelector() {
  const { pref, setPref } = useTheme();
  const options: OptionTile<ThemePref>[] = [
    { key: 'auto', icon: 'contrast-outline', label: t('theme.auto'), desc: t('theme.autoDesc') },
    { key: 'light', icon: 'sunny-outline', label: t('theme.light'), desc: t('theme.lightDesc') },
    { key: 'dark', icon: 'moon-outline', label: t('theme.dark'), desc: t('theme.darkDesc') },
  ];
  return (
    <OptionTiles
      options={options}
      chosen={pref}
      spoken={({ label, desc }) => t('theme.a11y', { label, desc })}
      onChoose={(key) => void setPref(key)}
    />
  );
}
