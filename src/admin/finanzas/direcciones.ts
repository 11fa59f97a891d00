export const REGISTRO_DE_PAGO = '/admin/cobranza/registro-pago.html';
