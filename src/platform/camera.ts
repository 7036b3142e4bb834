export { type BarcodeType, type CameraPictureOptions, CameraView, useCameraPermissions } from 'expo-camera';
