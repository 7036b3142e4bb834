import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { addChild, removeChild } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { TextField } from '#/ui/fields/TextField';
import { Portrait } from '#/ui/people/Portrait';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';

/** The children that events can be assigned to. */
export function ChildrenSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useApp();
  const [name, setName] = useState('');
  const add = () => {
    const trimmed = name.trim();
    if (!trimmed) return;
    addChild(app, trimmed);
    setName('');
  };
  const close = () => {
    // A name that was typed but not added yet is added too.
    add();
    onClose();
  };
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('agenda.kids.title')}
      footer={<PrimaryButton size="lg" fullWidth title={t('common.done')} onPress={close} />}
    >
      <View style={styles.sheet}>
        <Words tone="secondary">{t('agenda.kids.description')}</Words>
        {app.children.map((child) => (
          <View key={child.id} style={styles.child}>
            <Portrait name={child.name} size={40} />
            <Words as="h4" style={styles.name}>
              {child.name}
            </Words>
            <RoundButton
              icon="trash-outline"
              label={t('agenda.a11y.deleteKid', { name: child.name })}
              onPress={() =>
                withUndo(app, t('agenda.kids.removed', { name: child.name }), () =>
                  removeChild(app, child.id),
                )
              }
            />
          </View>
        ))}
        <View style={styles.child}>
          <View style={styles.name}>
            <TextField
              value={name}
              onChangeText={setName}
              placeholder={t('agenda.kids.namePlaceholder')}
              accessibilityLabel={t('agenda.kids.name')}
              autoCapitalize="words"
              returnKeyType="done"
              submitBehavior="submit"
              onSubmitEditing={add}
            />
          </View>
          <RoundButton icon="add" label={t('agenda.a11y.addKid')} onPress={add} />
        </View>
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.md, paddingBottom: spacing.lg },
  child: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  name: { flex: 1 },
});
