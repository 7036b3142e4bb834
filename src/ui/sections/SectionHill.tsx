import type { HeroLine } from '#/rules/profile/section';
import { useAppNow } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { openAndActivate } from './openAndActivate';

/** Shows the most urgent notice of a section with its action. For sections that don't have a hill of their own. */
export function SectionHill({
  line,
  calm,
}: {
  line?: HeroLine;
  /** The text if nothing is urgent. */
  calm?: string;
}) {
  const app = useAppNow();
  const words = line?.text ?? calm;
  if (!words) return null;
  const cta = line?.cta;
  return (
    <Hill>
      <Words as="displayMedium" role="heading" aria-level={2}>
        {words}
      </Words>
      {cta?.label ? (
        <PrimaryButton
          tone="white"
          size="lg"
          title={cta.label}
          leadingIcon={cta.icon}
          onPress={() => openAndActivate(app, cta)}
        />
      ) : null}
    </Hill>
  );
}
