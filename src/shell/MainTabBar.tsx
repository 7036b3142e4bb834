export const MainTabBar = (_: object) => null;
