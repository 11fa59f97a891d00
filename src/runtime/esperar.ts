export const esperar = (ms: number): Promise<void> => new Promise((listo) => setTimeout(listo, ms));
