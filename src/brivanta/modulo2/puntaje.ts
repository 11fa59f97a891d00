/** Traffic light of a student's risk: the band of a score from 0 to 100. */
export type Semaforo = 'ROJO' | 'NARANJA' | 'AMARILLO' | 'VERDE';

export interface Banda {
  semaforo: Semaforo;
  nombre: string;
  /** Lowest score of the band. */
  desde: number;
  accion: string;
}

/** Bands of the score, the highest first. */
export const BANDAS: readonly [Banda, Banda, Banda, Banda] = [
  {
    semaforo: 'ROJO',
    nombre: 'Rojo',
    desde: 80,
    accion: 'Riesgo crítico: activación de comité de permanencia y citatorio urgente.',
  },
  {
    semaforo: 'NARANJA',
    nombre: 'Naranja',
    desde: 60,
    accion: 'Riesgo alto: notificación prioritaria a tutor legal y acuerdo de asistencia.',
  },
  {
    semaforo: 'AMARILLO',
    nombre: 'Amarillo',
    desde: 30,
    accion: 'Riesgo moderado: derivación a tutoría académica Nivel 2 y monitoreo quincenal.',
  },
  {
    semaforo: 'VERDE',
    nombre: 'Verde',
    desde: 0,
    accion: 'Riesgo bajo: trayectoria regular; mantener monitoreo preventivo universal.',
  },
];

export const bandaDe = (puntaje: number): Banda => BANDAS.find(({ desde }) => puntaje >= desde) ?? BANDAS[3];

export type Factor = 'inasistencia' | 'faltasSTEM' | 'reprobadas' | 'diasConsecutivos' | 'conducta';

export interface Peso {
  factor: Factor;
  /** Value from which on the factor counts whole. */
  tope: number;
  puntos: number;
}

/** Weights of the factors, in the order in which the score adds them. */
export const PESOS: readonly Peso[] = [
  { factor: 'inasistencia', tope: 40, puntos: 30 },
  { factor: 'faltasSTEM', tope: 10, puntos: 25 },
  { factor: 'reprobadas', tope: 4, puntos: 25 },
  { factor: 'diasConsecutivos', tope: 7, puntos: 15 },
  { factor: 'conducta', tope: 3, puntos: 5 },
];

/** Gives the score, from 0 to 100. Only general absence may count for more than its weight. */
export function puntajeDe(valores: Record<Factor, number>): number {
  let suma = 0;
  for (const { factor, tope, puntos } of PESOS) {
    const valor = factor === 'inasistencia' ? valores[factor] : Math.min(valores[factor], tope);
    suma += (valor / tope) * puntos;
  }
  return Math.min(100, Math.max(0, Math.round(suma)));
}
