/** To one decimal. Halves go up, also those that means of decimals fall a hair short of: 2.2 and 9.7 make 5.949999… */
export const redondear = (valor: number): number => Math.round(valor * 10 + 1e-6) / 10;
