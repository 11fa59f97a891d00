/** Minutes before the end of their last class from which students may leave: gate, scanner and roll call go by it. */
export const MARGEN_DE_SALIDA = 10;
