import type { AlertButton } from './alert';

export type { AlertButton };

/** The browser's dialogs have fixed buttons: with several choices the user types the number of one. */
export function nativeAlert(title: string, message?: string, buttons: AlertButton[] = []): void {
  const text = [title, message].filter(Boolean).join('\n\n');
  const cancel = buttons.find((button) => button.style === 'cancel');
  const choices = buttons.filter((button) => button !== cancel);

  if (choices.length > 1) {
    const list = choices.map((choice, at) => `${at + 1}. ${choice.text}`).join('\n');
    const chosen = choices[Number(window.prompt(`${text}\n\n${list}`, '')) - 1];
    (chosen ?? cancel)?.onPress?.();
  } else if (choices[0]) {
    (window.confirm([text, choices[0].text].join('\n\n')) ? choices[0] : cancel)?.onPress?.();
  } else {
    window.alert(text);
    cancel?.onPress?.();
  }
}
