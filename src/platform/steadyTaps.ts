// Only the browser needs this: phones give a tap to the control that was touched, even if the page moves meanwhile.
export {};
