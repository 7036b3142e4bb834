import { MAX_STAGE_INDEX, STAGES } from '#/data/companion/stages';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { Vazu } from '#/ui/people/Vazu';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';

/** Celebrates Vazu's new form. Elsewhere than on its own screen, a button leads there. */
export function Evolved({
  stage,
  onClose,
  onSee,
}: {
  stage: number | null;
  onClose: () => void;
  onSee?: () => void;
}) {
  return (
    <CelebrationOverlay
      visible={stage !== null}
      onClose={onClose}
      figure={<Vazu stage={stage ?? 0} mood="radiante" size={230} portrait shadow={false} />}
      title={t('companion.evolved.title')}
      subject={pickText(STAGES[stage ?? 0]!.name)}
      message={t(stage === MAX_STAGE_INDEX ? 'companion.evolved.last' : 'companion.evolved.body')}
      extra={onSee && { label: t('companion.evolved.see'), onPress: onSee }}
    />
  );
}
