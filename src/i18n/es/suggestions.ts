export const suggestions = {
  title: 'Sugerencias',
  subtitle: 'Cuéntanos qué mejorarías',
  intro: 'Leemos cada mensaje. Lo que escribes aquí nos ayuda a decidir lo que viene.',
  categoryLabel: '¿De qué se trata?',
  textLabel: 'Tu mensaje',
  placeholder: 'Me gustaría que…',
  submit: 'Enviar',
  thanks: 'Enviado. ¡Gracias!',
  mailed: 'Te abrimos el correo con tu mensaje ya escrito: solo falta enviarlo.',
  kept: 'No se pudo enviar. Tu mensaje está guardado abajo y puedes enviarlo más tarde.',
  privacyNote:
    'Con tu mensaje van la versión de la app, el idioma y el identificador de esta instalación. Nada más.',
  yourSuggestions: 'Tus mensajes',
  empty: 'Aquí verás lo que nos vayas enviando.',
  unsent: 'Sin enviar',
  sendAgain: 'Enviar de nuevo',
  ticket: 'Ticket #{{number}}',
  categories: {
    idea: 'Idea',
    bug: 'Error',
    module: 'Falta algo',
    other: 'Otra cosa',
  },
  mailto: {
    subject: 'TOLVEX: {{category}}',
    body: '{{text}}\n\n—\nVersión {{version}}\nInstalación {{deviceId}}',
  },
};
