const HOURS = ['una', 'dos', 'tres', 'cuatro', 'cinco', 'seis', 'siete', 'ocho', 'nueve', 'diez', 'once', 'doce'];
const OTHERS = { un: 1, quince: 15, veinte: 20, treinta: 30, cuarto: 15, media: 30 };

const VALUES = new Map([...HOURS.map((name, index) => [name, index + 1] as const), ...Object.entries(OTHERS)]);

/** Patterns of numbers, in figures or in words: of a clock's hours, and of anything up to 999. */
export const HOUR_NUMBER = `(?:[01]?\\d|2[0-4])(?!\\d)|${HOURS.join('|')}`;
export const NUMBER = `\\d{1,3}(?:\\.\\d)?|${[...VALUES.keys()].join('|')}`;

export const numberOf = (said = '0') => VALUES.get(said) ?? Number(said);
