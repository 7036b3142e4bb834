import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { instead } from '#/core/failure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { shareText } from '#/platform/shareText';
import { plainRequest, type ServiceAnswer } from '#/rules/household/serviceWords';
import { aiDraftServiceRequest } from '#/services/ai/prompts/homeServices';
import { openLink, writeMail } from '#/services/open';
import { showToast } from '#/services/toast';
import { noteRequest } from '#/state/actions/household';
import { useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TextField } from '#/ui/fields/TextField';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useNewest } from '#/ui/useNewest';

type Way = 'share' | 'whatsapp' | 'email';
const WAYS = { share: 'share-outline', whatsapp: 'logo-whatsapp', email: 'mail-outline' } as const;

const CHAT = 'https://wa.me/?text=';

/** Opens the app for sending the message. If it isn't installed, the phone's share menu opens instead. */
async function send(way: Way, message: string, subject: string): Promise<boolean> {
  const isOpened =
    (way === 'whatsapp' && (await openLink(CHAT + encodeURIComponent(message)))) ||
    (way === 'email' && (await writeMail('', subject, message)));
  return isOpened || (await shareText(message)) !== 'dismissed';
}

/** A message to a professional. It is written by the app; the user can edit it and choose how to send it. */
export function RequestSheet({ of, onClose }: { of: ServiceAnswer | null; onClose: () => void }) {
  return (
    <BottomSheet
      visible={of !== null}
      onClose={onClose}
      title={t('services.request.title')}
      snapPoints={[760]}
    >
      <Message of={useKept(of)} onClose={onClose} />
    </BottomSheet>
  );
}

function Message({ of, onClose }: { of: ServiceAnswer | null; onClose: () => void }) {
  const app = useAppNow();
  const { ask, busy } = useNewest();
  const [details, setDetails] = useState('');
  const [message, setMessage] = useState('');
  const [subject, setSubject] = useState('');

  const write = async (more = '') => {
    if (!of) return;
    const label = of.service ? pickText(of.service.label) : '';
    const told = await ask(() =>
      aiDraftServiceRequest({ problem: of.problem, categoryLabel: label, details: more }),
    );
    if (!told) return;
    setMessage(told.answer?.message ?? [plainRequest(of), more].filter(Boolean).join('\n\n'));
    setSubject(told.answer?.subject || label || t('services.request.subject'));
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: written once for each request
  useEffect(() => void write(), [of]);

  const hand = async (way: Way) => {
    const text = message.trim();
    if (!text || !of) return;
    const isSent = await send(way, text, subject).catch(instead(null));
    if (isSent === null) {
      showToast({
        tone: 'error',
        title: t('services.errors.sendFailT'),
        message: t('services.errors.sendFailB'),
      });
    }
    if (!isSent) return;
    noteRequest(app, of);
    onClose();
  };

  return (
    <View style={styles.column}>
      {busy && !message ? (
        <Words tone="secondary" aria-live="polite">
          {t('services.request.writing')}
        </Words>
      ) : (
        <TextField
          grows
          accessibilityLabel={t('services.request.message')}
          value={message}
          onChangeText={setMessage}
        />
      )}
      <TextField
        accessibilityLabel={t('services.request.details')}
        placeholder={t('services.request.details')}
        value={details}
        onChangeText={setDetails}
      />
      {details.trim() !== '' && (
        <PrimaryButton
          variant="secondary"
          leadingIcon="create-outline"
          title={t('services.request.rewrite')}
          loading={busy}
          onPress={() => write(details.trim())}
        />
      )}
      <View style={styles.ways}>
        {(Object.keys(WAYS) as Way[]).map((way) => (
          <PrimaryButton
            key={way}
            size="sm"
            variant={way === 'share' ? 'primary' : 'secondary'}
            leadingIcon={WAYS[way]}
            title={t(`services.request.${way}`)}
            disabled={!message.trim()}
            onPress={() => hand(way)}
            style={styles.way}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.md, paddingBottom: spacing.md },
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  way: { flexGrow: 1 },
});
