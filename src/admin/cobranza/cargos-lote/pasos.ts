// State of the page that charges many students at once: what it remembers between its steps, and what follows from it.
import type { CargoDeLote, Lote, PreviaDeLote } from '../../comun/datos/cobranza/lote';
import type { Precio } from '../comun/precios';

type Paso = 1 | 2 | 3;

/** Charge as step 1 describes it. */
export interface Cargo extends CargoDeLote, Pick<Lote, 'idConcepto' | 'idCiclo' | 'periodo' | 'vence'> {
  ciclo: string;
}

export interface Destinatarios extends Pick<Lote, 'nivel' | 'grado' | 'grupo' | 'turno'> {
  /** Choice in words: "BACHILLERATO → Primer Semestre". Empty where nobody has been chosen. */
  enPalabras: string;
}

/** Question for the preview: who would get this charge? */
export interface Pedido {
  lote: Lote;
  destinatarios: string;
}

/** Answer to a preview: who would be charged now, and for what. */
export interface Revision extends PreviaDeLote {
  pedido: Pedido;
  concepto: Precio;
}

export interface Estado {
  paso: Paso;
  cargo?: Cargo;
  /** Preview that stands on the page, or is on its way. */
  pedido?: Pedido;
  /** Answer to the preview. Without it nobody is charged. */
  revision?: Revision;
  /** Who had the charge when it was sent to the others, until somebody tells whether they got it. */
  sinNoticia?: Revision;
}

export const AL_EMPEZAR: Estado = { paso: 1 };

export const irA = (estado: Estado, paso: Paso): Estado => ({ ...estado, paso });

export const descartarPrevia = ({ paso, cargo }: Estado): Estado => ({ paso, cargo });

/**
 * Takes the charge of step 1. With another concept, cycle or period it goes to other students, with another day to pay
 * they may have other scholarships: the preview is dropped.
 */
export function configurar(estado: Estado, cargo: Cargo): Estado {
  const suyos = ['idConcepto', 'idCiclo', 'periodo', 'vence'] as const;
  const mismos = suyos.every((dato) => cargo[dato] === estado.cargo?.[dato]);
  return { ...(mismos ? estado : descartarPrevia(estado)), cargo, paso: 2 };
}

export const previsualizar = (estado: Estado, pedido: Pedido): Estado => ({ ...descartarPrevia(estado), pedido });

/** Takes a preview's answer, unless somebody else was chosen meanwhile. */
export const recibir = (estado: Estado, revision: Revision): Estado =>
  revision.pedido === estado.pedido ? { ...estado, revision } : estado;

/** Forgets the answer when the server can't be asked again: nobody knows who has the charge by now. */
export const olvidarRevision = (estado: Estado): Estado => ({ ...estado, revision: undefined });

/**
 * Tells whether a colleague has charged everybody since the preview: nobody is left, and this page has sent nothing.
 */
export const losGeneroOtro = ({ revision: antes, sinNoticia }: Estado, ahora: Revision): boolean =>
  !sinNoticia && antes !== undefined && !ahora.totalElegibles && ahora.totalDuplicados > antes.totalDuplicados;

/** Says why nobody can be charged yet; empty when somebody can. */
export function loQueFalta({ revision }: Estado): string {
  if (revision?.totalElegibles) return '';
  return revision?.totalDuplicados
    ? 'Todos tienen ya este cargo'
    : 'Debes previsualizar y tener al menos un alumno elegible';
}
