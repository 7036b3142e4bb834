import { Circle, Ellipse, G, Path } from 'react-native-svg';

const [COAT, DEEP, CREAM, NIGHT] = ['#DE9455', '#A85F30', '#FFF0DB', '#33201A'];

/** The head of a dog that looks out of its kennel. It is 200 wide and centred at 0. */
export function Dog() {
  return (
    <G>
      <Path d="M24 -62C34 -96 58 -104 70 -92C82 -78 84 -44 70 -20Z" fill={DEEP} />
      <Path d="M58 -98C80 -108 104 -92 104 -66C104 -56 96 -52 88 -58C78 -66 66 -74 56 -74Z" fill="#925431" />
      <Path
        d="M0 -76C46 -76 72 -46 74 -8C76 34 46 70 0 70C-46 70 -76 34 -74 -8C-72 -46 -46 -76 0 -76Z"
        fill={COAT}
      />
      <Path
        d="M0 -76C10 -76 14 -66 12 -44C10 -24 18 -8 34 6C48 20 46 54 24 64C10 71 -10 71 -24 64C-46 54 -48 20 -34 6C-18 -8 -10 -24 -12 -44C-14 -66 -10 -76 0 -76Z"
        fill={CREAM}
      />
      <Path
        d="M-40 -66C-66 -76 -92 -60 -100 -30C-106 -4 -102 24 -90 34C-78 42 -66 26 -64 4C-62 -20 -54 -44 -40 -66Z"
        fill={DEEP}
      />
      <Ellipse cx={-35} cy={-9} rx={9} ry={10.5} fill={NIGHT} />
      <Ellipse cx={37} cy={-9} rx={9} ry={10.5} fill={NIGHT} />
      <Circle cx={-31.5} cy={-13} r={3.2} fill="#FFFFFF" />
      <Circle cx={40.5} cy={-13} r={3.2} fill="#FFFFFF" />
      <Path d="M-17 10C-17 3 -9 1 0 1S17 3 17 10C17 18 7 25 0 25S-17 18 -17 10Z" fill={NIGHT} />
      <Path d="M-10 43C-10 62 10 62 10 43Z" fill="#E9808A" />
      <Path
        d="M0 25V36M-24 36C-20 46 -4 46 0 36C4 46 20 46 24 36"
        stroke={NIGHT}
        strokeWidth={3.4}
        strokeLinecap="round"
        fill="none"
      />
    </G>
  );
}
