declare module '*.tflite' {
  const asset: number;
  export default asset;
}
