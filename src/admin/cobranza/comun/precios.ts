// What the school charges for its concepts in each cycle.
import { type Concepto, pedirConceptos } from '../../comun/datos/cobranza/conceptos';
import { pedirMontosPorCobrar } from '../../comun/datos/cobranza/montos-ciclo';

export interface Precio extends Concepto {
  /** The amount is the cycle's own, not the usual one. */
  esDelCiclo?: boolean;
  /** Day of the month on which it falls due. */
  diaDeVencimiento?: number;
}

export type Precios = (idCiclo: string) => Precio[];

/** Asks for all concepts. Gives what tells their prices in a cycle. */
export async function pedirPrecios(): Promise<Precios> {
  const [conceptos, montos] = await Promise.all([pedirConceptos(), pedirMontosPorCobrar()]);
  return (idCiclo) => {
    const suyos = new Map(
      montos.filter(({ activo, ciclo }) => activo && ciclo.id === idCiclo).map((uno) => [uno.concepto.id, uno]),
    );
    return conceptos.map((concepto) => {
      const { monto, diaDeVencimiento } = suyos.get(concepto.id) ?? {};
      return monto === undefined ? concepto : { ...concepto, monto, diaDeVencimiento, esDelCiclo: true };
    });
  };
}
