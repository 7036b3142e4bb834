import type { Side } from '#/data/body/figure';
import { t } from '#/i18n/t';
import { Segments } from '#/ui/choices/Segments';

/** Turns the human figure around. */
export const SideChoice = ({ value, onChange }: { value: Side; onChange: (side: Side) => void }) => (
  <Segments
    segments={[
      { key: 'front', label: t('therapy.front') },
      { key: 'back', label: t('therapy.back') },
    ]}
    value={value}
    onChange={onChange}
  />
);
