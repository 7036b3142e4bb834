export const exportData = {
  dialogTitle: 'Guardar o compartir tus datos',
  errorSharingUnavailable: 'Este dispositivo no puede compartir archivos.',
  errorEmpty: 'El archivo está vacío.',
  errorInvalidJson: 'El archivo está dañado o incompleto y no se puede leer.',
  errorUnrecognizedFormat: 'El archivo no tiene el formato de una copia de tus datos.',
  errorNotBackup: 'Este archivo no es una copia de {{app}}.',
  errorUnknownVersion: 'El archivo no dice con qué versión se creó.',
  errorNewerVersion: 'El archivo viene de una versión más nueva. Actualiza la app e inténtalo de nuevo.',
  errorNoData: 'El archivo no contiene datos que se puedan recuperar.',
};
