/** A page can't open the browser's settings: the user finds them beside the address. */
export const OPENS_SETTINGS = false;
export const PHONE_MAKER: string = '';

const refuse = async (): Promise<void> => {
  throw new Error('A page can not open the settings of the browser');
};

export const openOwnSettings = refuse;
export const openExactAlarms = refuse;
export const allowStayingAwake = refuse;
export const openBatteryUse = refuse;
