import type { Area } from './area';

export const companion = {
  screens: {
    // What makes Vazu grow is done in the widgets of its areas.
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
