/** The order of dates, times and ids. Words need `localeCompare`, for whose alphabet a phone waits at its first use. */
export const porClave = (una: string, otra: string): number => (una < otra ? -1 : Number(una > otra));
