import type { ComponentProps } from 'react';
import { useHasAI } from '#/ui/useHasAI';
import { PillButton } from './PillButton';
import { PrimaryButton, type PrimaryButtonProps } from './PrimaryButton';

/**
 * A button whose tap asks the AI. It has the sparkle, by which people know it, and isn't there without an AI: nobody
 * writes or photographs something for an answer that can't come.
 */
export function AIButton(props: Omit<PrimaryButtonProps, 'leadingIcon'>) {
  return useHasAI() ? <PrimaryButton {...props} leadingIcon="sparkles" /> : null;
}

/** The same as a small button beside a heading or in a row. */
export function AIPill(props: Omit<ComponentProps<typeof PillButton>, 'icon'>) {
  return useHasAI() ? <PillButton {...props} icon="sparkles" /> : null;
}
