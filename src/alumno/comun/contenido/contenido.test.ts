import { expect, test } from 'vitest';
import { momentoDe } from './cuenta-atras';

test.each([
  ['starts full', [45, 15], 0, { fase: 0, quedan: 45 }],
  ['rests a second on 00:00', [45, 15], 45, { fase: 0, quedan: 0 }],
  ['then begins the next phase', [45, 15], 46, { fase: 1, quedan: 15 }],
  ['is over a second after the last 00:00', [45, 15], 62, undefined],
  ['is over however long the page slept', [1500], 99_999, undefined],
])('a count %s', (_, fases, segundos, momento) => expect(momentoDe(fases, segundos)).toEqual(momento));
