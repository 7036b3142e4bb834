import { t } from '#/i18n/t';
import { PrimaryButton } from './PrimaryButton';

/** Takes back what stands above it, for as long as it is shown. */
export const UndoButton = ({ onPress }: { onPress: () => void }) => (
  <PrimaryButton
    size="sm"
    variant="secondary"
    leadingIcon="arrow-undo"
    title={t('common.undo')}
    onPress={onPress}
  />
);
