import { Image, StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { instead } from '#/core/failure';
import { getLang } from '#/i18n/language';
import { currencySymbol } from '#/i18n/money';
import { type TextKey, t } from '#/i18n/t';
import { pickImageForVision, shrinkDrawing, shrunkWidth } from '#/platform/images';
import { writeDay } from '#/rules/records/invoice';
import { normalizeRideBilling, SIGNATURES } from '#/rules/records/record';
import { withSettings } from '#/rules/records/rides';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { changeRides } from '#/state/actions/rides';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { OnPaper } from '#/ui/surfaces/Paper';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { currencyField } from '../currencies';
import { Signature } from './Signature';

/** On paper a logo is at most 190 points wide. Three times as many pixels make it sharp. */
const LOGO_WIDTH = 600;

async function pickLogo(): Promise<string | null> {
  const picked = await pickImageForVision({ quality: 1 }).catch(instead(null));
  if (picked?.canceled) return null;
  const width =
    picked && shrunkWidth({ maxDim: LOGO_WIDTH, srcWidth: picked.width, srcHeight: picked.height });
  const small = picked && width ? await shrinkDrawing(picked.uri, width) : null;
  if (!small) showToast({ message: t('vision.unreadable'), tone: 'warn', icon: 'image-outline' });
  return small && `data:image/png;base64,${small}`;
}

function Logo({ uri, onChange }: { uri: string | null; onChange: (uri: string | null) => void }) {
  return (
    <View style={styles.logo}>
      {uri ? (
        <OnPaper>
          <View style={styles.frame}>
            <Image source={{ uri }} resizeMode="contain" style={styles.picture} alt={t('rides.form.logo')} />
          </View>
        </OnPaper>
      ) : null}
      <PrimaryButton
        size="sm"
        variant="secondary"
        leadingIcon="image-outline"
        title={t(uri ? 'rides.form.changeLogo' : 'rides.form.addLogo')}
        onPress={() => void pickLogo().then((picked) => picked && onChange(picked))}
      />
      {uri ? (
        <RoundButton icon="close" label={t('rides.form.removeLogo')} onPress={() => onChange(null)} />
      ) : null}
    </View>
  );
}

type Draft = {
  defaultPrice: number | null;
  concept: string;
  issuerName: string;
  direction: 'cobro' | 'pago';
  currency: string;
  logoUri: string | null;
  signatureStyle: (typeof SIGNATURES)[number];
  signatureInk: 'azul' | 'negro';
  docLang: 'auto' | 'es' | 'en';
  dateStyle: 'long' | 'medium' | 'numeric';
};

const choices = <Key extends string>(keys: readonly Key[], prefix: string) =>
  keys.map((key) => ({ key, label: t(`${prefix}.${key}` as TextKey) }));

/** The price of a day, the signature, and the look of the invoice. */
export function RideSettings({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useApp();
  const rides = normalizeRideBilling(app.rideBilling);
  const currency = currencySymbol(rides.currency || app.budget.currency);
  const service: RecordField<Draft>[] = [
    { key: 'defaultPrice', kind: 'amount', label: t('rides.form.price'), unit: currency },
    {
      key: 'concept',
      kind: 'text',
      icon: 'pricetag-outline',
      label: t('rides.form.concept'),
      placeholder: t('rides.form.conceptHint'),
    },
    {
      key: 'issuerName',
      kind: 'text',
      icon: 'person-outline',
      label: t('rides.form.issuer'),
      placeholder: t('rides.form.issuerHint'),
    },
    {
      key: 'direction',
      kind: 'choice',
      label: t('rides.form.direction'),
      options: choices(['cobro', 'pago'], 'rides.form'),
    },
    currencyField('currency', t('rides.form.currency')),
  ];
  const paper: RecordField<Draft>[] = [
    {
      key: 'logoUri',
      kind: 'own',
      label: t('rides.form.logo'),
      render: (value, change) => <Logo uri={value as string | null} onChange={change} />,
    },
    {
      key: 'signatureStyle',
      kind: 'own',
      label: t('rides.form.signature'),
      render: (value, change, form) => (
        <View style={styles.signature}>
          <Words tone="secondary">{t('rides.form.signature')}</Words>
          <OnPaper>
            <View style={styles.paper}>
              <Signature
                name={(form as Draft).issuerName || t('rides.form.signature')}
                hand={value as Draft['signatureStyle']}
                ink={(form as Draft).signatureInk}
              />
            </View>
          </OnPaper>
          <PillChoice
            label={t('rides.form.signature')}
            options={choices(SIGNATURES, 'rides.form.hands')}
            value={value as string}
            onChange={change}
          />
        </View>
      ),
    },
    {
      key: 'signatureInk',
      kind: 'choice',
      label: t('rides.form.ink'),
      options: choices(['azul', 'negro'], 'rides.form.inks'),
    },
    {
      key: 'docLang',
      kind: 'choice',
      label: t('rides.form.docLang'),
      options: choices(['auto', 'es', 'en'], 'rides.form.langs'),
    },
    {
      key: 'dateStyle',
      kind: 'choice',
      label: t('rides.form.dateStyle'),
      options: (['long', 'medium', 'numeric'] as const).map((key) => ({
        key,
        label: writeDay(dayKey(), key, getLang()),
      })),
    },
  ];

  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      intro={() => (
        <Thing
          title={t('rides.form.why')}
          note={t('rides.form.bills')}
          onPress={() => {
            onClose();
            navigate('Payments');
          }}
        />
      )}
      // The look of the invoice is only asked when there is something to bill.
      fields={rides.defaultPrice || rides.entries.length ? [...service, ...paper] : service}
      initial={{
        ...rides,
        defaultPrice: rides.defaultPrice || null,
        issuerName: rides.issuerName || app.user.name || '',
        currency,
      }}
      draftName="rides"
      edited="settings"
      action={t('common.save')}
      onSave={({ defaultPrice, concept, issuerName, currency: chosen, ...document }) =>
        changeRides(app, (now) =>
          withSettings(now, {
            ...document,
            defaultPrice: defaultPrice ?? 0,
            concept: concept.trim(),
            issuerName: issuerName.trim(),
            // The currency is only stored if it differs from that of the budget. Otherwise it follows the budget.
            currency: chosen === currency ? now.currency : chosen,
          }),
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  logo: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.sm },
  frame: { padding: spacing.xs, borderRadius: radius.sm, backgroundColor: '#FFFFFF' },
  picture: { width: 96, height: 36 },
  signature: { gap: spacing.sm, paddingVertical: spacing.sm },
  paper: {
    height: 84,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.lg,
    backgroundColor: '#FFFEFC',
  },
});
