import { createFlag } from '#/storage/stored';
import { hasAI } from './hasAI';

/**
 * Whether the user has allowed the AI to read what the app knows of their days. The yes once given to the coach alone
 * ("@gavro:coachConsent") doesn't count: it was to a summary of the day, not to the agenda or somebody's health.
 */
export const aiConsent = createFlag('@gavro:aiConsent');

/**
 * Whether the AI may be asked without a tap, such as for a line on the home. Whoever calls this can do without an
 * answer. For what somebody asks for with a tap, `hasAI` is enough.
 */
export const mayAskUnasked = async (): Promise<boolean> => (await aiConsent.get()) && hasAI();
