import { t } from '#/i18n/t';
import { createCode, useCode } from '#/ui/code';
import { PageSheet } from '#/ui/sheets/PageSheet';

const card = createCode(() => import('./MarketCard').then((m) => m.MarketCard));

function Content() {
  const Card = useCode(card);
  return Card ? <Card title={t('market.yours')} /> : null;
}

/** The markets as a page of their own, for users who don't have the card yet. */
export const MarketPage = ({ visible, onClose }: { visible: boolean; onClose: () => void }) => (
  <PageSheet visible={visible} onClose={onClose} title={t('market.title')}>
    <Content />
  </PageSheet>
);
