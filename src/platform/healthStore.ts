import { Platform } from 'react-native';
import type * as HealthConnect from 'react-native-health-connect';

/** The phone's health store, as far as the app uses it: it reads, and never writes. */
export type HealthClient = Pick<
  typeof HealthConnect,
  | 'getSdkStatus'
  | 'initialize'
  | 'getGrantedPermissions'
  | 'requestPermission'
  | 'readRecords'
  | 'aggregateRecord'
  | 'aggregateGroupByPeriod'
  | 'openHealthConnectSettings'
>;

export const hasHealthStore = (): boolean => Platform.OS === 'android';

export const loadHealthClient = (): Promise<HealthClient | null> => import('react-native-health-connect');
