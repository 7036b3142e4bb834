export const foodCamera = {
  title: 'Add food',
  mode: { photo: 'Photo', barcode: 'Barcode', manual: 'Gallery' },
  hint: {
    photo: 'Point and shoot — the AI recognizes the food and estimates its macros.',
    barcode: 'Center the barcode — we bring the exact macros from the product.',
    manual: 'Pick a photo from your gallery to estimate its macros.',
  },
  gallery: 'Gallery',
  capture: 'Capture',
  howItWorks: 'How it works',
  unknownCode: 'I don’t know the code {{code}}. Try a photo.',
};
