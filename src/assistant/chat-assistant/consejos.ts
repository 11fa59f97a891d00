// Tips for each screen: what it can do, and the question that tells how.

export interface Consejo {
  texto: string;
  pregunta: string;
}

/** Tips by page, or by page and tab. What stands in quotation marks is written on a button of that page. */
export const CONSEJOS: Record<string, [texto: string, pregunta: string][]> = {
  '/admin/cobranza/estado-cuenta.html': [
    ['Busca a un alumno y toca "Ver detalle"', '¿Cómo veo lo que debe un alumno?'],
    ['Encuentra a quien se atrasó con el filtro "Adeudos vencidos"', '¿Cómo encuentro a quien tiene pagos atrasados?'],
    ['Lleva los saldos a una hoja de cálculo con "Exportar"', '¿Cómo descargo los saldos de los alumnos?'],
  ],
  '/admin/cobranza/registro-pago.html': [
    ['Busca al alumno y selecciona los cargos a pagar', '¿Cómo registro un pago?'],
    ['Recuerda abrir la caja antes de cobrar', '¿Por qué no puedo registrar pagos?'],
    ['Después de cobrar podrás imprimir el recibo', '¿Cómo imprimo un recibo de pago?'],
  ],
  '/admin/cobranza/cargos.html': [
    ['Con "Cargo retroactivo" cobras algo que quedó sin registrar', '¿Cómo registro un cargo retroactivo?'],
    ['Corrige un monto con el lápiz de su renglón', '¿Cómo corrijo el monto de un cargo?'],
  ],
  '/admin/cobranza/cargos-lote.html': [
    ['Elige concepto, ciclo y vencimiento, y toca "Siguiente"', '¿Cómo cobro lo mismo a todo un grupo?'],
    ['Antes de cobrar verás quién ya tiene el cargo y quién tiene beca', '¿Qué pasa si un alumno ya tiene ese cargo?'],
  ],
  '/admin/cobranza/corte-caja.html': [
    ['Escribe el monto inicial y toca "Abrir caja"', '¿Cómo abro la caja?'],
    ['Al terminar de cobrar, cuenta el dinero y toca "Cerrar caja"', '¿Cómo hago el corte de caja?'],
  ],
  '/admin/cobranza/reportes.html': [
    ['Elige las fechas y el tipo, y toca "Generar reporte"', '¿Cómo saco un reporte de cobranza?'],
  ],
  '/admin/cobranza/conceptos.html': [
    ['Agrega lo que la escuela cobra con "Nuevo concepto"', '¿Cómo agrego un concepto de cobro?'],
    ['Cambia el precio de un concepto con el lápiz de su renglón', '¿Cómo cambio el monto de un concepto?'],
  ],
  '/admin/dashboard.html': [
    ['Hola, soy tu asistente. Necesitas ayuda?', 'Hola! Como te puedo ayudar?'],
    ['Aqui puedes ver el resumen general de tu institucion', 'Que veo en el Dashboard de Admin?'],
  ],
  '/admin/alumnos.html': [['Elige grado, grupo o turno y toca "Consultar"', '¿Cómo busco un alumno?']],
  '/admin/calificaciones.html': [
    ['Abre la captura de un parcial con "Nuevo período"', '¿Cómo abro un período de evaluación?'],
  ],
  '/admin/sistema-qr.html': [
    ['Decide quién puede proyectar el código con "Agregar generador"', '¿Quién puede proyectar el código QR?'],
  ],
  '/admin/asistencia-plantel.html': [
    ['Corrige una entrada o una falta en "Gestionar asistencia"', '¿Cómo corrijo la asistencia de un alumno?'],
  ],
  '/admin/gestionar-asistencia.html': [
    ['Filtra un grupo y toca "Marcar asistencia a todos"', '¿Cómo registro la asistencia de un grupo completo?'],
  ],
  '/admin/horarios-clases.html': [
    ['Encuentra clases que se enciman con "Auditoría de colisiones"', '¿Cómo encuentro choques de horario?'],
  ],
  '/admin/calendario-escolar.html': [
    ['Marca suspensiones y exámenes con "Nuevo evento"', '¿Cómo registro un día sin clases?'],
  ],
  '/admin/horarios-plantel.html': [
    ['Define la entrada y la salida de un grupo con "Agregar horario"', '¿Cómo agrego el horario de un grupo?'],
    [
      'Si un día salen antes, toca el reloj de su renglón. Vale cada semana, hasta que pulses «Restaurar»',
      '¿Cómo cambio el horario de un solo día?',
    ],
  ],
  '/admin/asignaciones.html?tab=materias': [
    ['Agrega una materia al plan de estudios con "Nueva materia"', '¿Cómo agrego una materia?'],
    ['Di quién la enseña con "+ Asignar Docente"', '¿Cómo asigno un profesor a una materia?'],
  ],
  '/admin/asignaciones.html?tab=profesores': [
    ['Registra a quien llega a la escuela con "Nuevo profesor"', '¿Cómo registro a un profesor?'],
    ['Dale sus materias y grupos con "+ Asignar"', '¿Cómo le asigno materias a un profesor?'],
  ],
  '/admin/ciclos-escolares.html': [
    ['Prepara el año que viene con "Nuevo ciclo"', '¿Cómo creo un ciclo escolar?'],
    ['Elige un ciclo y agrega sus parciales con "Nuevo período"', '¿Cómo agrego los períodos de un ciclo?'],
  ],
  '/admin/asignaciones.html': [
    ['Di quién da qué materia a qué grupos con "Nueva asignación"', '¿Cómo asigno una materia a varios grupos?'],
    ['Compara cuántas clases da cada quien en "Por profesor"', '¿Cómo veo cuántas clases tiene cada profesor?'],
  ],
  '/admin/justificaciones.html': [
    ['Revisa el comprobante y toca "Aprobar" o "Rechazar"', '¿Cómo apruebo una justificación?'],
    ['Registra la que trajeron en papel con "Nueva justificación"', '¿Cómo registro una justificación?'],
  ],
  '/admin/dispositivos.html': [
    ['Comprueba que a un teléfono le llegan avisos con "Enviar prueba"', '¿Por qué no le llegan avisos a un usuario?'],
    ['Quita los teléfonos que ya nadie usa con "Limpiar inactivos"', '¿Cómo quito los dispositivos que ya no se usan?'],
  ],
  '/admin/tutores.html': [
    ['Registra a una madre, un padre o un tutor con "Nuevo tutor"', '¿Cómo registro a un tutor?'],
    [
      'Encuentra a quien no tiene hijos registrados en "Sin alumnos vinculados"',
      '¿Cómo vinculo un alumno con su tutor?',
    ],
  ],
  '/admin/gestion-academica.html': [
    ['Abre un salón más en "Grupos", con "Nuevo grupo"', '¿Cómo agrego un grupo?'],
    ['Define matutino y vespertino en "Turnos"', '¿Cómo configuro los turnos?'],
  ],
  '/admin/asistencia-clases.html': [
    ['Mira cómo va cada salón ahora mismo en "En curso"', '¿Cómo veo la asistencia de una clase?'],
  ],
  '/admin/reportes-estadisticas.html': [
    ['Elige las fechas y toca "Aplicar filtros"', '¿Cómo veo la asistencia de un período?'],
    ['Revisa las faltas de una persona con "Reporte por alumno"', '¿Cómo saco el reporte de un alumno?'],
  ],
  '/admin/configuracion-sistema.html': [
    ['Da acceso al personal con "Agregar usuario"', '¿Cómo gestiono usuarios del sistema?'],
    [
      'Enseña al asistente cómo trabaja tu escuela en "Conocimiento de IA"',
      '¿Cómo le enseño al asistente sobre mi escuela?',
    ],
    [
      'Deja que las faltas se registren solas con "Ejecución automática"',
      '¿Qué es el Robot de Faltas y cómo funciona?',
    ],
    ['¿No quieres esperar al robot? Toca "Ejecutar ahora"', '¿Cómo ejecuto el Robot de Faltas?'],
  ],
  '/profesor/dashboard.html': [['Empieza tu clase con "Pasar lista"', '¿Qué veo en mi Dashboard de profesor?']],
  '/profesor/pase-lista.html': [
    ['Selecciona un dia y haz clic en una clase para tomar asistencia', 'Como tomo el pase de lista?'],
    ['Usa "Todos presentes" para marcar a todos y luego ajusta excepciones', 'Que estados de asistencia puedo marcar?'],
    ['No olvides guardar - busca el boton flotante verde', 'Como guardo la asistencia tomada?'],
    ['Navega entre semanas con las flechas del calendario', 'Como navego entre dias y semanas?'],
  ],
  '/profesor/reporte-asistencia.html': [
    ['Elige clase y fechas, y toca "Generar reporte"', '¿Cómo descargo mis reportes de asistencia?'],
  ],
  '/profesor/captura-calificaciones.html': [
    ['Escribe las notas y toca "Guardar y publicar en boletas"', '¿Cómo capturo calificaciones?'],
    [
      'Reparte el 100 % entre tareas y exámenes en "Criterios de evaluación"',
      '¿Cómo cambio los porcentajes de evaluación?',
    ],
    ['Crea y califica tareas y exámenes en "Desglose de actividades"', '¿Cómo califico una tarea?'],
    ['¿Ya calificaste las tareas? Toca "Copiar de actividades"', '¿Cómo paso las notas de las tareas al parcial?'],
    ['Descarga las notas del grupo en "Sábana y actas oficiales"', '¿Cómo descargo el acta de calificaciones?'],
  ],
  '/profesor/calendario.html': [
    ['Apunta un examen o una junta con "Agregar evento"', '¿Cómo agrego un evento a mi calendario?'],
  ],
  '/profesor/reporte.html': [['Lleva la lista de esta clase a "Excel"', '¿Cómo descargo la asistencia de una clase?']],
  '/tutor/estado-cuenta.html': [
    ['Aquí puedes ver los cargos y pagar en línea', '¿Cómo veo el estado de cuenta de mi hijo?'],
    ['Paga con tarjeta de crédito o débito de forma segura', '¿Cómo pago en línea con tarjeta?'],
  ],
  '/tutor/dashboard.html': [
    ['Mira a qué hora entró y salió en "Últimos movimientos"', '¿Cómo veo la asistencia de mi hijo?'],
  ],
  '/tutor/notificaciones.html': [['Encuentra los avisos de cobros en "Pagos"', '¿Dónde veo los avisos de la escuela?']],
  '/tutor/preferences.html': [
    ['Duerme tranquilo: marca "No avisar a ciertas horas"', '¿Cómo configuro las notificaciones?'],
  ],
  '/alumnos/dashboard.html': [
    ['Hola, soy tu asistente. Necesitas ayuda con el portal?', 'Que secciones tiene mi portal de alumno?'],
    ['Aqui puedes ver tu asistencia, horario y perfil vocacional', 'Que veo en mi Dashboard de Alumno?'],
    ['Sabes que significa el Semaforo ABC?', 'Que es el Semaforo ABC?'],
  ],
  '/alumnos/escaner.html': [
    ['Al llegar, toca "Registrar entrada" y escanea el código', '¿Cómo escaneo el código QR para mi asistencia?'],
    ['Antes de irte, toca "Registrar salida"', '¿Cómo registro mi salida?'],
  ],
  '/alumnos/encuesta.html': [
    ['Puedes seguir otro día: toca "Responder después"', '¿Cómo completo la encuesta de orientación?'],
    ['Al final, toca "Enviar encuesta" y conoce tu perfil', '¿Para qué sirve la encuesta de orientación?'],
  ],
  '/alumnos/tecnicas-estudio.html': [
    ['¿Te distraes? Busca en "Gestión del tiempo y foco"', '¿Cómo me concentro para estudiar?'],
    ['Aprende con inteligencia artificial sin copiar: "Ética y buenas prácticas"', '¿Cómo uso la IA para estudiar?'],
  ],
};

/** Gives a page's tips; one with tabs may have some for the open one. */
export function consejosDe({ pathname, search }: Pick<Location, 'pathname' | 'search'>): Consejo[] {
  const tab = new URLSearchParams(search).get('tab');
  const consejos = CONSEJOS[`${pathname}?tab=${tab}`] ?? CONSEJOS[pathname] ?? [];
  return consejos.map(([texto, pregunta]) => ({ texto, pregunta }));
}
