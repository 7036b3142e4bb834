export const profileReset = {
  confirmTitle: '¿Borrar todo?',
  confirmBody:
    'Se borrarán tus registros, tus fotos y tus avisos de este dispositivo. No se puede deshacer. Una copia que hayas hecho antes sigue donde está.',
  confirmWithCopy:
    'Se borrarán tus registros, tus fotos y tus avisos de este dispositivo. No se puede deshacer. Tu copia sigue en la nube, pero este teléfono olvidará cómo abrirla: guarda antes este código, y tu PIN.',
  cancel: 'Conservar mis datos',
  confirm: 'Borrar todo',
  doneTitle: 'Todo borrado',
  doneBody: 'La app está como el primer día.',
  failedTitle: 'No se pudo borrar todo',
  failedBody: 'Queda por borrar: {{what}}. Prueba otra vez.',
  records: 'tus registros',
  notices: 'los avisos programados',
  files: 'los archivos',
};
