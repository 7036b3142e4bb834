import { MODULES } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { isOnHome } from '#/rules/home/sections';
import { householdGlance } from '#/rules/household/glance';
import { buildHogarState } from '#/rules/household/hogar';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { useLivedLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { GroupLauncherCard } from '#/ui/older/GroupLauncherCard';
import { useToday } from '#/ui/useToday';

const PLACES = ['Cleaning', 'Vehicles', 'Pets', 'SchoolPayments', 'Services'] as const;

/** The household on the home, with everything that is due. */
export function HouseholdBlock() {
  const today = useToday();
  const app = useLivedLater(today);
  const { cleaning, vehicles, agenda, pets, petAppointments: visits, school } = app;
  const glance = householdGlance(
    buildHogarState({ cleaning, vehicles, agenda, pets, visits, school }, today),
  );
  const lines: Partial<Record<(typeof PLACES)[number], string>> = {
    Cleaning: glance.cleaning,
    Vehicles: glance.vehicles,
    Pets: glance.pets,
    SchoolPayments: glance.school,
  };
  const places = PLACES.filter(routeVisible);
  const { icon } = MODULES.HogarSection;
  return (
    <GroupLauncherCard
      icon={`${icon}-outline`}
      accent={SECTION_ACCENTS.hogar.light}
      title={pickText({ es: 'Tu hogar', en: 'Your home' })}
      // The list of what comes has all of it already.
      subtitle={isOnHome(app, 'agenda') ? undefined : places.map((route) => lines[route]).find(Boolean)}
      items={places.map((route) => ({
        key: route,
        route,
        icon: MODULES[route].icon,
        sub: lines[route],
        label: pickText(MODULES[route]),
      }))}
      onOpen={open}
    />
  );
}
