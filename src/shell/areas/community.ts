import { type Area, soon } from './area';

export const community = {
  screens: {
    Community: soon,
    CommunityGroup: soon,
    CommunityItem: soon,
    CoupleFinance: soon,
    FastCircle: soon,
  },
} satisfies Area;
