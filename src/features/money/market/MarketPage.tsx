import { t } from '#/i18n/t';
import { createCode, useCode } from '#/ui/code';
import { PageSheet } from '#/ui/sheets/PageSheet';

const card = createCode(() => import('./MarketCard').then((m) => m.MarketCard));

function Content() {
  const Card = useCode(card);
  return Card ? <Card title={t('market.yours')} /> : null;
}

/** The markets on a page of their own, for those who look for them before they have a card for them. */
export const MarketPage = ({ visible, onClose }: { visible: boolean; onClose: () => void }) => (
  <PageSheet visible={visible} onClose={onClose} title={t('market.title')}>
    <Content />
  </PageSheet>
);
