import type { HeroLine } from '#/rules/profile/section';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { follow } from './follow';

/** The most urgent line of a section with what can be done about it, for a section without a hill of its own. */
export function SectionHill({
  line,
  calm,
}: {
  line?: HeroLine;
  /** Said where nothing is urgent. */
  calm?: string;
}) {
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
          onPress={() => follow(cta)}
        />
      ) : null}
    </Hill>
  );
}
