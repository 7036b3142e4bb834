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
  help: {
    title: 'How to add food',
    photo: {
      title: 'Photo of the dish',
      text: 'Point at the dish and shoot: AI recognizes the food and estimates its macros.',
      points: [
        'Best with the whole dish and good light',
        'You can adjust the amount before saving',
        'The photo is discarded after reading: nothing stored',
      ],
    },
    barcode: {
      title: 'Barcode',
      text: 'For packaged products: center the code and we bring the EXACT macros.',
      points: [
        'The scan frame only appears in this mode',
        'It reads by itself: no need to shoot',
        'Exact macros from the maker, not estimates',
      ],
    },
    gallery: {
      title: 'Gallery',
      text: 'Pick a photo you already have —or the nutrition label— and we estimate its macros.',
      points: ['Works for past meals or labels', 'Same result: pick the amount and save'],
    },
    tip: 'Questions later? Tap the "?" next to the shutter.',
    start: 'Let’s go',
  },
};
