export const crud = {
  created: (entity: string) => `${entity} creado(a) correctamente.`,
  updated: (entity: string) => `${entity} actualizado(a) correctamente.`,
  deleted: (entity: string) => `${entity} eliminado(a) correctamente.`,
  activated: (entity: string) => `${entity} activado(a) correctamente.`,
  deactivated: (entity: string) => `${entity} desactivado(a) correctamente.`,
  saved: (entity: string) => `${entity} guardado(a) correctamente.`,
  linked: (entity: string) => `${entity} vinculado(a) correctamente.`,
  unlinked: (entity: string) => `${entity} desvinculado(a) correctamente.`,
  loadError: (entity: string) => `No se pudieron cargar los datos de ${entity}.`,
  saveError: (entity: string) => `No se pudo guardar ${entity}.`,
  deleteError: (entity: string) => `No se pudo eliminar ${entity}.`,
  updateError: (entity: string) => `No se pudo actualizar ${entity}.`,
  notFound: (entity: string) => `${entity} no encontrado(a).`,
};

export const validation = {
  required: (field: string) => `El campo "${field}" es obligatorio.`,
  requiredFields: () => 'Por favor complete todos los campos obligatorios.',
  invalidEmail: () => 'Ingrese un correo electrónico válido.',
  invalidPhone: () => 'El teléfono debe tener al menos 10 dígitos.',
  invalidDate: () => 'La fecha ingresada no es válida.',
  dateRange: () => 'La fecha de fin debe ser posterior a la fecha de inicio.',
  duplicateEntry: (entity: string) => `Ya existe un registro de ${entity} con estos datos.`,
  passwordMismatch: () => 'Las contraseñas no coinciden.',
  minLength: (field: string, min: number) => `"${field}" debe tener al menos ${min} caracteres.`,
  maxLength: (field: string, max: number) => `"${field}" no debe exceder ${max} caracteres.`,
  selectRequired: (field: string) => `Seleccione un(a) ${field}.`,
  noChanges: () => 'No se detectaron cambios para guardar.',
  invalidAmount: () => 'El monto ingresado no es válido.',
};

export const status = {
  loading: () => 'Cargando datos...',
  processing: () => 'Procesando...',
  saving: () => 'Guardando...',
  deleting: () => 'Eliminando...',
  noData: (entity: string) => `No se encontraron registros de ${entity}.`,
  emptyList: () => 'No hay elementos para mostrar.',
  noResults: () => 'La búsqueda no produjo resultados.',
  sessionExpired: () => 'Su sesión ha expirado. Inicie sesión nuevamente.',
  unauthorized: () => 'No tiene permisos para realizar esta acción.',
  serverError: () => 'Error de comunicación con el servidor. Intente nuevamente.',
  networkError: () => 'No se pudo establecer conexión con el servidor. Verifique su conexión a internet.',
  maintenance: () => 'Sistema en mantenimiento. Intente más tarde.',
};

export const modules = {
  asistencia: {
    faltaPlantel: (alumno: string) => `${alumno} no asistió al plantel hoy.`,
    faltaClase: (alumno: string, materia: string) => `${alumno} faltó a la clase de ${materia}.`,
    registrada: () => 'Asistencia registrada correctamente.',
    justificacionCreada: () => 'Justificación registrada (pendiente de aprobación).',
    justificacionAprobada: () => 'Justificación aprobada correctamente.',
    justificacionRechazada: () => 'Justificación rechazada.',
    justificacionEliminada: () => 'Justificación eliminada correctamente.',
    sinRegistros: () => 'No se encontraron registros de asistencia para los filtros seleccionados.',
  },
  cobranza: {
    pagoRegistrado: (folio: string) => `Pago registrado exitosamente. Folio: ${folio}`,
    pagoCancelado: () => 'Pago cancelado correctamente.',
    cargoCreado: () => 'Cargo generado correctamente.',
    cargosLoteCreados: (n: number) => `${n} cargo(s) generados en lote correctamente.`,
    corteCierre: () => 'Corte de caja cerrado correctamente.',
    corteAbierto: () => 'Caja abierta correctamente.',
    sinAdeudos: () => 'El alumno no tiene adeudos pendientes.',
    conceptoGuardado: () => 'Concepto de cobro guardado correctamente.',
  },
  calificaciones: {
    capturada: () => 'Calificaciones guardadas correctamente.',
    criterioGuardado: () => 'Criterio de evaluación guardado.',
    actividadCreada: () => 'Actividad creada correctamente.',
    sinEsquema: () => 'No hay esquema de evaluación configurado para esta materia.',
    exportando: () => 'Generando reporte de calificaciones...',
  },
  calendario: {
    eventoCreado: () => 'Evento agregado al calendario.',
    eventoActualizado: () => 'Evento actualizado correctamente.',
    eventoEliminado: () => 'Evento eliminado del calendario.',
    sinCicloActivo: () => 'No hay ciclo escolar activo configurado.',
  },
  robot: {
    ejecutado: (total: number) => `Robot ejecutado: ${total} falta(s) procesada(s).`,
    omitido: () => 'Ejecución omitida: día no laborable o sin ciclo activo.',
    configActualizada: () => 'Configuración del robot actualizada.',
    estadoActivado: () => 'Robot de faltas activado.',
    estadoDesactivado: () => 'Robot de faltas desactivado.',
  },
  profesores: {
    mensajeEnviado: () => 'Mensaje enviado al tutor correctamente.',
    incidenciaRegistrada: () => 'Incidencia registrada correctamente.',
    perfilActualizado: () => 'Perfil actualizado correctamente.',
  },
  ciclos: {
    activado: () => 'Ciclo escolar activado.',
    desactivado: () => 'Ciclo escolar desactivado.',
    eliminado: () => 'Ciclo escolar eliminado.',
    cerrado: () => 'Ciclo escolar cerrado. Esta acción es irreversible.',
  },
};

export const log = {
  ok: (msg: string) => `[OK] ${msg}`,
  error: (msg: string) => `[ERROR] ${msg}`,
  info: (msg: string) => `[INFO] ${msg}`,
  warn: (msg: string) => `[WARN] ${msg}`,
  debug: (msg: string) => `[DEBUG] ${msg}`,
};
