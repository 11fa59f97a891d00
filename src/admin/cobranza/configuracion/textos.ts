/** Kinds of payment methods, and their names. */
export const TIPOS_DE_METODO = [
  ['EFECTIVO', 'Efectivo'],
  ['TARJETA', 'Tarjeta'],
  ['TRANSFERENCIA', 'Transferencia'],
  ['DEPOSITO', 'Depósito'],
  ['CHEQUE', 'Cheque'],
  ['DIGITAL', 'Digital'],
  ['OTRO', 'Otro'],
] as const;

export const TIPOS_DE_DESCUENTO = [
  ['BECA', 'Beca'],
  ['DESCUENTO', 'Descuento'],
  ['PROMOCION', 'Promoción'],
  ['CORTESIA', 'Cortesía'],
] as const;
