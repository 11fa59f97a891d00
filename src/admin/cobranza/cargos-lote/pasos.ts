// What the page remembers between its steps, and what follows from it.
import type { Concepto } from '../../comun/datos/cobranza/conceptos';
import type { CargoDeLote, Lote, PreviaDeLote } from '../../comun/datos/cobranza/lote';

type Paso = 1 | 2 | 3;

/** What is charged, as step 1 says it. */
export interface Cargo extends CargoDeLote, Pick<Lote, 'idConcepto' | 'idCiclo' | 'periodo'> {
  /** Name of the cycle. */
  ciclo: string;
}

export interface Destinatarios extends Pick<Lote, 'nivel' | 'grado' | 'grupo'> {
  /** The same in words: "BACHILLERATO → Primer Semestre". Empty where nobody has been chosen. */
  enPalabras: string;
}

/** What the server was asked about. */
export interface Pedido {
  lote: Lote;
  destinatarios: string;
}

/** Who would be charged now, and for what. */
export interface Revision extends PreviaDeLote {
  pedido: Pedido;
  concepto: Concepto;
}

export interface Estado {
  paso: Paso;
  cargo?: Cargo;
  /** The preview that stands on the page, or is on its way. */
  pedido?: Pedido;
  /** Its answer. Without it nobody is charged. */
  revision?: Revision;
  /** Generating them has failed: who is charged by now may be so by that attempt. */
  fallida?: boolean;
}

export const AL_EMPEZAR: Estado = { paso: 1 };

export const irA = (estado: Estado, paso: Paso): Estado => ({ ...estado, paso });

export const descartarPrevia = ({ paso, cargo }: Estado): Estado => ({ paso, cargo });

/** Another concept, cycle or period is charged to other students. */
export function configurar(estado: Estado, cargo: Cargo): Estado {
  const mismos = (['idConcepto', 'idCiclo', 'periodo'] as const).every((dato) => cargo[dato] === estado.cargo?.[dato]);
  return { ...(mismos ? estado : descartarPrevia(estado)), cargo, paso: 2 };
}

export const previsualizar = (estado: Estado, pedido: Pedido): Estado => ({ ...descartarPrevia(estado), pedido });

/** An answer that comes when somebody else has been chosen is none. */
export const recibir = (estado: Estado, revision: Revision): Estado =>
  revision.pedido === estado.pedido ? { ...estado, revision } : estado;

/** The server could not be asked again: nobody knows who has the charge by now. */
export const olvidarRevision = (estado: Estado): Estado => ({ ...estado, revision: undefined });

/** Everybody is charged by now, and it isn't this page's work. */
export const losGeneroOtro = ({ revision: antes, fallida }: Estado, ahora: Revision): boolean =>
  !fallida && antes !== undefined && !ahora.totalElegibles && ahora.totalDuplicados > antes.totalDuplicados;

/** Why nobody can be charged yet; empty when somebody can. */
export const loQueFalta = ({ revision }: Estado): string =>
  revision?.totalElegibles ? '' : 'Debes previsualizar y tener al menos un alumno elegible';
