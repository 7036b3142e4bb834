import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { routeVisible } from '#/services/modules';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { createCode, useCode } from '#/ui/code';
import { SettingRow } from '#/ui/settings/SettingRow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import type { OpenedForm } from './Forms';
import { LOG_KINDS, type LogKind } from './kinds';

const forms = createCode(() => import('./Forms').then((m) => m.Forms));

/** The first sheet must have closed before the form opens. */
const UNTIL_GONE = 260;

/** Logs something without leaving the page: first the user chooses what, then the form of that area opens. */
export function LogSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const Forms = useCode(forms);
  const { cycle, profile } = useApp();
  const hasCycle = profile?.sex !== 'm' || cycle.periods.length > 0;
  const [opened, setOpened] = useState<OpenedForm | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const choose = (kind: LogKind) => {
    onClose();
    timer.current = setTimeout(() => setOpened({ kind }), UNTIL_GONE);
  };
  return (
    <>
      <BottomSheet visible={visible} onClose={onClose} title={t('wellness.logTitle')}>
        <View style={styles.rows}>
          {LOG_KINDS.filter(({ route }) => routeVisible(route) && (route !== 'Cycle' || hasCycle)).map(
            ({ key, icon }) => (
              <SettingRow
                key={key}
                icon={icon}
                title={t(`wellness.logKind.${key}`)}
                onPress={() => choose(key)}
              />
            ),
          )}
        </View>
      </BottomSheet>
      {Forms && <Forms opened={opened} onClose={() => setOpened(null)} />}
    </>
  );
}

const styles = StyleSheet.create({ rows: { marginHorizontal: -spacing.cardPad } });
