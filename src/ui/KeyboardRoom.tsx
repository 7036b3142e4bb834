import { type ReactNode, useContext } from 'react';
import { KeyboardAvoidingView, type StyleProp, View, type ViewStyle } from 'react-native';
import { KeyboardContext } from './keyboardContext';

export type KeyboardRoomProps = { children?: ReactNode; style?: StyleProp<ViewStyle> };

/** Ends where the on-screen keyboard begins, so that what stands at its foot is never covered. */
export function KeyboardRoom({ children, style }: KeyboardRoomProps) {
  if (useContext(KeyboardContext)) {
    return (
      <View style={style} pointerEvents="box-none">
        {children}
      </View>
    );
  }
  return (
    // The window doesn't shrink for the keyboard: it reaches from edge to edge.
    <KeyboardAvoidingView behavior="padding" style={style} pointerEvents="box-none">
      <KeyboardContext.Provider value={true}>{children}</KeyboardContext.Provider>
    </KeyboardAvoidingView>
  );
}
