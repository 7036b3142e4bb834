export const foodIntel = {
  fallbackName: 'Food',
  errors: {
    proxyNotConfigured: 'This version of the app can neither recognize food in a photo nor estimate it.',
    imageUnavailable: 'The photo did not arrive. Take another one.',
    visionFailed: 'No food can be made out in the photo. Try with more light or closer up.',
  },
};
