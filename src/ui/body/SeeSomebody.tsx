import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';

/** Replaces exercises after the user has reported a serious symptom, and recommends seeing a professional. */
export function SeeSomebody() {
  return (
    <Panel>
      <Thing
        icon="medkit-outline"
        title={t('therapy.blocked.title')}
        note={t('therapy.blocked.helpers')}
        onPress={() => navigate('Therapy')}
      />
    </Panel>
  );
}
