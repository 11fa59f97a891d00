/** Samples that make one fingerprint. */
export const CAPTURAS_REQUERIDAS = 4;

const NOMBRES = {
  meñique: 'Meñique',
  anular: 'Anular',
  medio: 'Medio',
  indice: 'Índice',
  pulgar: 'Pulgar',
};

const manoDe = (lado: 'izq' | 'der', abreviatura: string, orden: (keyof typeof NOMBRES)[]) =>
  orden.map((dedo) => ({
    clave: `${dedo}-${lado}`,
    dedo,
    texto: NOMBRES[dedo],
    nombre: `${NOMBRES[dedo]} ${abreviatura}`,
  }));

/** Both hands as people see their own: the thumbs meet. */
export const IZQUIERDA = manoDe('izq', 'Izq.', ['meñique', 'anular', 'medio', 'indice', 'pulgar']);
export const DERECHA = manoDe('der', 'Der.', ['pulgar', 'indice', 'medio', 'anular', 'meñique']);

export type Dedo = (typeof IZQUIERDA)[number];
