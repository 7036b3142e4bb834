import type { HomeService } from '#/data/household/services';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';

/** What is known of a problem at home: from the AI, or only the kind of service that the user has chosen. */
export type ServiceAnswer = {
  service: HomeService | null;
  problem: string;
  summary: string;
  urgency: 'now' | 'soon' | 'watch' | null;
  whatToCheck: readonly string[];
  whatToAsk: readonly string[];
  costNote: string;
  diy: boolean;
  disclaimer: string;
};

export const choiceOf = (service: HomeService, problem = ''): ServiceAnswer => ({
  service,
  problem,
  summary: service.desc ? pickText(service.desc) : '',
  urgency: null,
  whatToCheck: [],
  whatToAsk: [],
  costNote: '',
  diy: false,
  disclaimer: '',
});

/** An answer as a text to hand on. */
export function shareTextOf({ service, problem, summary, whatToCheck, whatToAsk }: ServiceAnswer): string {
  const list = (title: string, items: readonly string[]) =>
    items.length ? ['', `${title}:`, ...items.map((item) => `• ${item}`)] : [];
  return [
    service && pickText(service.label),
    problem && `“${problem}”`,
    ...(summary ? ['', summary] : []),
    ...list(t('services.result.whatToCheck'), whatToCheck),
    ...list(t('services.result.whatToAsk'), whatToAsk),
    ...(service?.safety ? ['', `⚠ ${pickText(service.safety)}`] : []),
    '',
    `— ${t('brand.name')}`,
  ]
    .filter((line) => line !== null)
    .join('\n')
    .trim();
}

/** The message to a professional where no AI writes it. */
export const plainRequest = ({ service, problem }: Pick<ServiceAnswer, 'service' | 'problem'>): string =>
  [
    t('services.request.hello', {
      what: service ? pickText(service.label) : t('services.request.aService'),
    }),
    ...(problem ? [problem] : []),
    '',
    t('services.request.when'),
  ].join('\n');
