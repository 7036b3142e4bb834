import { KID_PRESETS, type KidPreset } from '#/data/agenda/categories';
import { t } from '#/i18n/t';
import { Suggestions } from '#/ui/talk/Composer';
import { Heading } from '#/ui/text/Heading';

/** Buttons for common events with children. */
export function KidPresetsStrip({
  isParent,
  onPick,
}: {
  isParent: boolean;
  onPick: (preset: KidPreset) => void;
}) {
  return (
    <>
      <Heading>{t(isParent ? 'agenda.kidPresets.eyebrowParent' : 'agenda.kidPresets.eyebrow')}</Heading>
      <Suggestions
        items={KID_PRESETS.map((preset) => ({
          title: t(`agenda.kidPresets.${preset.key}`),
          icon: preset.icon,
          onPress: () => onPick(preset),
        }))}
      />
    </>
  );
}
