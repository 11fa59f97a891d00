import type { Tamano } from './catalogo';

/** Columns of twelve that a card needs at least. What is left over in a row, its cards share. */
const COLUMNAS: Record<Tamano, number> = { small: 3, medium: 5, large: 7, wide: 12 };
const FILA = 12;

/** Number of small cards that begin here, one after the other. */
const pequenasDesde = (tamanos: Tamano[]): number => {
  const otra = tamanos.findIndex((uno) => uno !== 'small');
  return otra < 0 ? tamanos.length : otra;
};

/** Tells which wide cards share their row with a small one, which would have another for itself. */
export function comparten(tamanos: Tamano[]): boolean[] {
  let ocupadas = 0;
  return tamanos.map((tamano, lugar) => {
    const tras = ocupadas === COLUMNAS.small;
    const ante = pequenasDesde(tamanos.slice(lugar + 1)) % (FILA / COLUMNAS.small) === 1;
    const comparte = tamano === 'wide' && (tras || ante);
    const suyas = comparte ? FILA - COLUMNAS.small : COLUMNAS[tamano];
    ocupadas = ocupadas + suyas > FILA ? suyas : ocupadas + suyas;
    return comparte;
  });
}
