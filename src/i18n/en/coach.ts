import type { coach as es } from '../es/coach';

export const coach: typeof es = {
  crisis: {
    title: 'You are not alone. Help is available right now.',
    intro:
      'What you feel matters and you deserve support from a trained person. These lines are free and confidential.',
    mildTitle: 'What you wrote sounds very hard',
    mildIntro:
      'You don’t have to carry it alone. Talking to someone trained helps, even when it isn’t an emergency. These lines are free and confidential.',
    emergency:
      'If you or someone else is in immediate danger, call your local emergency number now: {{code}}.',
    emergencyAnywhere: 'If you or someone else is in immediate danger, call your local emergency number now.',
    disclaimer:
      'I’m a wellness coach inside the app, not an emergency service or a mental-health professional. Please reach one of these lines.',
    call: 'Call',
    callA11y: 'Call {{name}}',
    text: 'Send a text',
    textA11y: 'Send a text to {{name}}',
    open: 'Open the page',
    openA11y: 'Open the page of {{name}}',
    back: 'Go back',
    cardA11y: 'Help in a crisis',
  },
};
