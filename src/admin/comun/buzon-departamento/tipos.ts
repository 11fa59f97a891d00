const NOMBRES: Record<string, string> = {
  DISCREPANCIA_AULA: 'En el plantel, no en clase',
  DOCENTE_PASE_PENDIENTE: 'Pase pendiente',
  DOCENTE_RETARDO: 'Docente con retardo',
  COBRANZA_PAGO_RECIBIDO: 'Pago recibido',
  COBRANZA_CORTE_CAJA: 'Corte de caja',
  COBRANZA_ADEUDO_CRITICO: 'Adeudo crítico',
  SERVICIO_SOCIAL_480_HORAS: '480 horas cumplidas',
  SERVICIO_SOCIAL_REPORTE_PENDIENTE: 'Reporte pendiente',
  SERVICIO_SOCIAL_NUEVO_REGISTRO: 'Nuevo registro',
  EWS_INTERVENCION: 'Alerta temprana',
};

/** Says in words what an alert is about. A kind that has no name yet is read off its code. */
export const nombrarTipo = (codigo: string): string =>
  NOMBRES[codigo] ??
  codigo
    .replaceAll('_', ' ')
    .toLowerCase()
    .replace(/^./, (letra) => letra.toUpperCase());
