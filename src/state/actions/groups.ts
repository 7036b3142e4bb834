import { inBoth } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Live } from '../store';
import { logActivity } from './activity';

/** Notes something done in a group. With the same `ref` it counts once, and `forgetAdded` takes it back. */
export const noteInGroup = (app: Live, deed: 'answer' | 'tick' | 'cheer' | 'moment', ref: string): void =>
  logActivity(app, {
    module: 'community',
    kind: `community.${deed}.add`,
    title: inBoth(() => t(`community.log.${deed}`)),
    id: `community:${ref}`,
    ref,
    source: 'user',
  });
