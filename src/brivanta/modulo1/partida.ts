import { CASOS_SIMULADOR, type CasoSimulador, type OpcionSimulador } from './casos';

/** A participant's place in the simulator, and the two meters. */
export interface Partida {
  caso: number;
  nodo: number;
  permanencia: number;
  riesgo: number;
  /** Choice made in this node, which takes only one. */
  elegida?: OpcionSimulador;
}

export const casoDe = ({ caso }: Pick<Partida, 'caso'>): CasoSimulador => {
  const encontrado = CASOS_SIMULADOR[caso];
  if (!encontrado) throw new Error(`The simulator has no case ${caso}`);
  return encontrado;
};

export function empezarCaso(caso: number): Partida {
  const [{ permanenciaInicial, riesgoInicial }] = casoDe({ caso }).nodos;
  return { caso, nodo: 0, permanencia: permanenciaInicial, riesgo: riesgoInicial };
}

/** Goes to a node of the case. The meters stay where the last choice left them. */
export const irANodo = ({ elegida: _, ...partida }: Partida, nodo: number): Partida => ({ ...partida, nodo });

const dePorcentaje = (puntos: number) => Math.min(100, Math.max(0, puntos));

export const elegir = (partida: Partida, opcion: OpcionSimulador): Partida =>
  partida.elegida
    ? partida
    : {
        ...partida,
        elegida: opcion,
        permanencia: dePorcentaje(partida.permanencia + opcion.impactoPermanencia),
        riesgo: dePorcentaje(partida.riesgo + opcion.impactoRiesgo),
      };

/** Goes to the next node, or to the next case's first one. Gives nothing after the last case. */
export function avanzar(partida: Partida): Partida | undefined {
  if (partida.nodo + 1 < casoDe(partida).nodos.length) return irANodo(partida, partida.nodo + 1);
  return partida.caso + 1 < CASOS_SIMULADOR.length ? empezarCaso(partida.caso + 1) : undefined;
}
