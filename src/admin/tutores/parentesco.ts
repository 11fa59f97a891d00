/** What a guardian is to a student: as the server stores it, and as it is offered. */
export const PARENTESCOS = [
  ['Tutor', 'Tutor legal'],
  ['Padre', 'Padre'],
  ['Madre', 'Madre'],
  ['Abuelo/a', 'Abuelo/a'],
  ['Tio/a', 'Tio/a'],
  ['Otro', 'Otro'],
] as const;
