/** Permissions of who may see what families owe and pay: one is enough. */
export const DE_DINERO = ['finanzas_hub', 'cobranza_estado_cuenta'];
