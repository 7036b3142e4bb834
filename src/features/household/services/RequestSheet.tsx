import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DAY } from '#/core/days';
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
import { offerUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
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

const NOTHING = { of: null as ServiceAnswer | null, message: '', subject: '', details: '' };

const jobOf = ({ service }: ServiceAnswer) => (service ? pickText(service.label) : '');
const aboutOf = (of: ServiceAnswer | null) => of && `${jobOf(of)}\n${of.problem}`;

/** What the user has written of a message, with what it is about. It is kept until it is sent, also while the app is closed. */
export const useOwnRequest = () => useDraft(NOTHING, 'service-request', { keptFor: DAY });
type OwnRequest = ReturnType<typeof useOwnRequest>;

/**
 * The text of the message. The sheet holds it, so that one tap beside it loses nothing; it is written anew only for
 * another problem.
 */
function useRequest(of: ServiceAnswer | null, own: OwnRequest) {
  const { ask, busy } = useNewest();
  const [written, setWritten] = useState({ message: '', subject: '' });
  const label = of ? jobOf(of) : '';
  const about = aboutOf(of);
  const isOwn = about !== null && aboutOf(own.draft.of) === about;
  const { message, subject } = isOwn ? own.draft : written;
  const details = isOwn ? own.draft.details : '';
  const now = useRef({ message, subject, about, isOwn });
  now.current = { message, subject, about, isOwn };
  const put = (next: typeof written, isOwn = now.current.isOwn) => {
    setWritten(next);
    if (isOwn) own.change({ of, ...next });
  };

  const write = async (more = '') => {
    if (!of) return;
    const told = await ask(() =>
      aiDraftServiceRequest({ problem: of.problem, categoryLabel: label, details: more }),
    );
    if (!told) return;
    const before = { message: now.current.message, subject: now.current.subject };
    const subject = told.answer?.subject || before.subject || label || t('services.request.subject');
    const message = told.answer?.message;
    const holdsTyped = more !== '' || now.current.isOwn;
    if (message) {
      put({ message, subject }, holdsTyped);
      if (!before.message.trim()) return;
      return offerUndo(t('services.request.rewritten'), () => {
        if (now.current.about === about) put(before);
      });
    }
    put(
      {
        message: [before.message.trim() || plainRequest(of), more].filter(Boolean).join('\n\n'),
        subject,
      },
      holdsTyped,
    );
    if (more) own.change({ details: '' });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: written once for each problem
  useEffect(() => {
    // Whoever typed only details before the app was closed still needs the message.
    if (isOwn && message.trim()) return;
    const nothing = { message: '', subject: '' };
    Object.assign(now.current, nothing);
    setWritten(nothing);
    void write();
  }, [about]);

  return {
    message,
    subject,
    busy,
    details,
    setDetails: (details: string) => own.change({ of, message, subject, details }),
    setMessage: (message: string) => own.change({ of, message, subject, details }),
    write,
    /** It was handed on. While the app is open it can be sent once more. */
    forget: () => {
      setWritten({ message, subject });
      own.clear();
    },
  };
}

/** A message to a professional. It is written by the app; the user can edit it and choose how to send it. */
export function RequestSheet({
  of,
  own,
  onClose,
}: {
  of: ServiceAnswer | null;
  own: OwnRequest;
  onClose: () => void;
}) {
  const shown = useKept(of);
  const request = useRequest(shown, own);
  return (
    <BottomSheet
      visible={of !== null}
      onClose={onClose}
      title={t('services.request.title')}
      snapPoints={[760]}
    >
      <Message of={shown} request={request} onClose={onClose} />
    </BottomSheet>
  );
}

function Message({
  of,
  request,
  onClose,
}: {
  of: ServiceAnswer | null;
  request: ReturnType<typeof useRequest>;
  onClose: () => void;
}) {
  const app = useAppNow();
  const { message, subject, details, busy, setMessage, setDetails, write, forget } = request;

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
    forget();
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
