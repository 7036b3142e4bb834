import { fastingCaution } from '#/rules/profile/cautions';
import { correctGuess } from '#/state/actions/guess';
import { useApp } from '#/state/app';
import { Remark } from '#/ui/text/Remark';

/** Tells somebody for whom fasting is unsafe. Where only their notes say so, a tap corrects them. */
export function FastingHarms() {
  const app = useApp();
  const { title, body } = fastingCaution(app.limits);
  return (
    <Remark
      icon="medkit-outline"
      name={title}
      onPress={app.limits.isGuessed ? () => void correctGuess(app) : undefined}
    >
      {body}
    </Remark>
  );
}
