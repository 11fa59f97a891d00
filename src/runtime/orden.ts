/** Compares dates, times and ids. Words need `localeCompare`, whose alphabet takes a phone a while at first use. */
export const porClave = (una: string, otra: string): number => (una < otra ? -1 : Number(una > otra));
