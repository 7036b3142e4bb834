import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { aiPetCallScript, type PetAppointmentDraft, type PetCallScript } from '#/services/ai/prompts/pets';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';

/** A text for the phone call to the vet. */
export function CallScript({
  about,
  onCopy,
  onClose,
}: {
  /** The appointment to ask for. Null while the sheet is closed. */
  about: Partial<PetAppointmentDraft> | null;
  onCopy: (text: string) => void;
  onClose: () => void;
}) {
  const [script, setScript] = useState<PetCallScript | null>(null);
  useEffect(() => {
    if (!about) return;
    let isHere = true;
    setScript(null);
    aiPetCallScript(about)
      .then((said) => isHere && setScript(said))
      .catch(noteFailure);
    return () => {
      isHere = false;
    };
  }, [about]);
  const all = script && [script.opening, ...script.lines, script.confirm];
  return (
    <BottomSheet
      visible={about !== null}
      onClose={onClose}
      title={t('pets.visit.call')}
      snapPoints={[720]}
      footer={
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="copy-outline"
          title={t('pets.visit.copyScript')}
          loading={!all}
          onPress={() => all && onCopy(all.join('\n'))}
        />
      }
    >
      <View style={styles.lines} aria-live="polite">
        {all ? (
          all.map((line, at) => (
            <Words key={at} as={at === 0 || at === all.length - 1 ? 'h3' : 'body'} selectable>
              {line}
            </Words>
          ))
        ) : (
          <Words tone="secondary">{t('pets.visit.writing')}</Words>
        )}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ lines: { gap: spacing.md, paddingBottom: spacing.md } });
