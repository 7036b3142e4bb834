import type { ReactNode } from 'react';
import { KeyboardAvoidingView, type StyleProp, type ViewStyle } from 'react-native';

export type KeyboardRoomProps = { children?: ReactNode; style?: StyleProp<ViewStyle> };

/** Ends where the on-screen keyboard begins, so that what stands at its foot is never covered. */
export const KeyboardRoom = ({ children, style }: KeyboardRoomProps) => (
  // The window doesn't shrink for the keyboard: it reaches from edge to edge.
  <KeyboardAvoidingView behavior="padding" style={style} pointerEvents="box-none">
    {children}
  </KeyboardAvoidingView>
);
