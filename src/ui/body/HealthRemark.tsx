import { correctGuess } from '#/state/actions/guess';
import { useApp } from '#/state/app';
import { Remark } from '#/ui/text/Remark';

/** Tells what somebody's health speaks against. Where only their notes do, it asks, and a tap corrects them. */
export function HealthRemark({ name, told, guessed }: { name?: string; told: string; guessed: string }) {
  const app = useApp();
  const { isGuessed } = app.limits;
  return (
    <Remark icon="medkit-outline" name={name} onPress={isGuessed ? () => void correctGuess(app) : undefined}>
      {isGuessed ? guessed : told}
    </Remark>
  );
}
