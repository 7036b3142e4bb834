export const vision = {
  noCamera: 'Aquí no hay ninguna cámara.',
  denied: 'Sin permiso para la cámara no puedo hacer la foto.',
  captureFailed: 'La foto no ha salido. Prueba otra vez.',
};
