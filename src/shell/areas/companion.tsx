import type { Area } from './area';

export const companion = {
  screens: {
    // The screen shows the widgets of other areas, because using them makes Vazu grow.
    Companion: async () => {
      const [{ CompanionScreen }, { WIDGET_COMPONENTS }] = await Promise.all([
        import('#/features/companion/CompanionScreen'),
        import('../widgets'),
      ]);
      return (props) => <CompanionScreen {...props} widgets={WIDGET_COMPONENTS} />;
    },
  },
  home: {
    companion: () => import('#/features/companion/CompanionCard').then((m) => m.CompanionCard),
  },
} satisfies Area;
