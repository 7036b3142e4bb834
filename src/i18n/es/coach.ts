export const coach = {
  crisis: {
    title: 'No estás solo. Hay ayuda ahora mismo.',
    intro:
      'Lo que sientes importa y mereces apoyo de una persona preparada. Estas líneas son gratuitas y confidenciales.',
    mildTitle: 'Lo que has escrito suena muy difícil',
    mildIntro:
      'No tienes que llevarlo a solas. Hablarlo con alguien preparado alivia, también cuando no es una urgencia. Estas líneas son gratuitas y confidenciales.',
    emergency:
      'Si hay peligro inmediato para ti o para alguien más, llama ahora al número de emergencias: {{code}}.',
    emergencyAnywhere:
      'Si hay peligro inmediato para ti o para alguien más, llama ahora al número de emergencias de tu zona.',
    disclaimer:
      'Soy un coach de bienestar dentro de la app, no un servicio de emergencia ni un profesional de salud mental. Por favor contacta a una de estas líneas.',
    call: 'Llamar',
    callA11y: 'Llamar a {{name}}',
    text: 'Enviar SMS',
    textA11y: 'Enviar un SMS a {{name}}',
    open: 'Abrir la página',
    openA11y: 'Abrir la página de {{name}}',
    back: 'Volver',
    cardA11y: 'Ayuda en una crisis',
  },
};
