export { type BarcodeType, CameraView, useCameraPermissions } from 'expo-camera';
