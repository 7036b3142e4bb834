import { t } from '#/i18n/t';
import { open } from '#/services/navigation';

export const findGarage = () => void open('Nearby', { query: t('vehicles.road.shopQuery') });
