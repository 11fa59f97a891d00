// Explains how things are done on the screens, to whoever asks the assistant how.
import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import type { Cuenta, Portal } from '../../../modelo/tipos';
import { buscarFragmentos } from '../../../tienda/conocimiento';
import type { Tienda } from '../../../tienda/tienda';
import { abre } from './permitido';

/** Questions and answers, by the page on which it is done. */
const GUIA: Record<string, [pregunta: string, respuesta: string][]> = {
  '/admin/dashboard.html': [
    [
      'Hola! Como te puedo ayudar?',
      'Dime qué necesitas: un dato de la escuela, un archivo o cómo se hace algo. Por ejemplo: "¿Cuántos alumnos hay inscritos?".',
    ],
    [
      '¿Qué veo en el Dashboard de Admin?',
      'El resumen de tu escuela: alertas críticas, cobranza del día, asistencia y calendario. Con "Añadir tarjeta" eliges qué más aparece y con "Modo edición" lo ordenas.',
    ],
  ],
  '/admin/cobranza/estado-cuenta.html': [
    [
      '¿Cómo veo lo que debe un alumno?',
      'Búscalo por su nombre, CURP o número de control y toca "Ver detalle": ahí están sus cargos, sus pagos y sus becas.',
    ],
    ['¿Cómo encuentro a quien tiene pagos atrasados?', 'En el filtro de estados elige "Adeudos vencidos".'],
    ['¿Cómo descargo los saldos de los alumnos?', 'Filtra los alumnos que quieras y toca "Exportar".'],
  ],
  '/admin/cobranza/registro-pago.html': [
    [
      '¿Cómo registro un pago?',
      'Busca al alumno, selecciona los cargos que paga, elige el método de pago, escribe el monto recibido y toca "Registrar pago".',
    ],
    [
      '¿Por qué no puedo registrar pagos?',
      'Porque no hay una caja abierta. Ve a "Corte de caja", escribe el monto inicial y toca "Abrir caja".',
    ],
    ['¿Cómo imprimo un recibo de pago?', 'Después de registrar el pago aparece el botón "Imprimir recibo".'],
    [
      '¿Qué hago si registré un pago al alumno equivocado?',
      'No lo cobres de nuevo. Da a Finanzas el folio del recibo y el nombre del alumno que pagó.',
    ],
    [
      '¿Cómo funciona la cobranza?',
      'Los cargos se ponen a cada alumno en "Cargos" o a todo un grupo en "Cargos masivos". Para cobrarlos, abre la caja en "Corte de caja" y registra cada pago en "Registrar pago".',
    ],
  ],
  '/admin/cobranza/cargos.html': [
    [
      '¿Cómo registro un cargo retroactivo?',
      'Toca "Cargo retroactivo", elige al alumno, el concepto, el ciclo y la fecha, y guarda.',
    ],
    [
      '¿Cómo corrijo el monto de un cargo?',
      'Busca al alumno y toca el lápiz de su cargo. Los cargos pagados o cancelados ya no se corrigen.',
    ],
  ],
  '/admin/cobranza/cargos-lote.html': [
    [
      '¿Cómo cobro lo mismo a todo un grupo?',
      'Elige el concepto, el ciclo, el monto y el vencimiento, y toca "Siguiente". Después eliges a quién se cobra y revisas la lista antes de confirmar.',
    ],
    [
      '¿Qué pasa si un alumno ya tiene ese cargo?',
      'No se le cobra dos veces: la lista previa lo señala y se queda fuera. A quien tiene beca se le descuenta sola.',
    ],
  ],
  '/admin/cobranza/corte-caja.html': [
    ['¿Cómo abro la caja?', 'Escribe el monto inicial y toca "Abrir caja".'],
    [
      '¿Cómo hago el corte de caja?',
      'Con la caja abierta, cuenta el dinero y toca "Cerrar caja". Se compara con lo cobrado y el corte queda en el historial.',
    ],
  ],
  '/admin/cobranza/reportes.html': [
    [
      '¿Cómo saco un reporte de cobranza?',
      'Elige las fechas y el tipo, y toca "Generar reporte". Con "Exportar" te lo llevas en un archivo.',
    ],
  ],
  '/admin/cobranza/conceptos.html': [
    ['¿Cómo agrego un concepto de cobro?', 'Toca "Nuevo concepto", escribe su nombre y su monto, y guarda.'],
    ['¿Cómo cambio el monto de un concepto?', 'Toca el lápiz de su renglón, escribe el monto y guarda.'],
  ],
  '/admin/alumnos.html': [
    [
      '¿Cómo busco un alumno?',
      'Escribe su nombre, número de control o CURP, o elige grado, grupo y turno, y toca "Consultar".',
    ],
    [
      '¿Cuál es la primera contraseña de un alumno nuevo?',
      'Su CURP: en su primer acceso la escribe como usuario y como contraseña.',
    ],
    [
      '¿Qué es un alumno huérfano?',
      'Uno que se quedó sin grupo, por ejemplo porque su docente lo retiró de la lista. En su renglón le asignas otro.',
    ],
  ],
  '/admin/calificaciones.html': [
    [
      '¿Cómo abro un período de evaluación?',
      'Toca "Nuevo período", escribe su nombre y sus fechas, y guarda. Los profesores capturan mientras está activo.',
    ],
    [
      '¿Cómo veo las calificaciones como admin?',
      'En "Calificaciones" están la tasa de aprobación, los mejores promedios y las materias con más reprobados.',
    ],
  ],
  '/admin/sistema-qr.html': [
    [
      '¿Quién puede proyectar el código QR?',
      'Las personas de la lista "Generadores autorizados". Con "Agregar generador" sumas a otra.',
    ],
    [
      '¿Cómo funciona el Sistema QR?',
      'Una persona autorizada proyecta un código que cambia a cada rato, y los alumnos lo escanean con su teléfono para registrar su entrada o su salida. El código se abre con "Abrir proyector QR".',
    ],
  ],
  '/admin/asistencia-plantel.html': [
    [
      '¿Cómo consulto la asistencia?',
      'En "Asistencia plantel" están los ingresos, retardos e inasistencias del día. Filtra por grado, grupo o turno.',
    ],
  ],
  '/admin/gestionar-asistencia.html': [
    [
      '¿Cómo corrijo la asistencia de un alumno?',
      'Elige la fecha y el grupo, busca al alumno y cambia su registro en su renglón.',
    ],
    [
      '¿Cómo registro la asistencia de un grupo completo?',
      'Elige la fecha y el grupo, y toca "Marcar asistencia a todos" o "Marcar falta a todos".',
    ],
  ],
  '/admin/horarios-clases.html': [
    [
      '¿Cómo encuentro choques de horario?',
      'Toca "Auditoría de colisiones": te dice qué profesor, aula o grupo tiene dos clases a la vez.',
    ],
    [
      '¿Cómo creo horarios de clases?',
      'Toca "Programar clase" y elige materia, grupo, día y horas. Con "Asistente semanal" llenas la semana de un profesor.',
    ],
  ],
  '/admin/calendario-escolar.html': [
    ['¿Cómo registro un día sin clases?', 'Toca "Nuevo evento", escribe las fechas y elige que no se toma asistencia.'],
    [
      '¿Cómo configuro el calendario escolar?',
      'Toca "Nuevo evento" para suspensiones, exámenes y festivales. Todos los portales lo muestran.',
    ],
  ],
  '/admin/horarios-plantel.html': [
    [
      '¿Cómo agrego el horario de un grupo?',
      'Toca "Agregar horario", elige el grupo, los días, la entrada y la salida, y guarda.',
    ],
    [
      '¿Cómo cambio el horario de un solo día?',
      'Toca el reloj del renglón de ese grupo y ese día, y escribe cuánto se adelanta o se atrasa.',
    ],
  ],
  '/admin/asignaciones.html?tab=materias': [
    ['¿Cómo agrego una materia?', 'Toca "Nueva materia", escribe su nombre, su clave y su grado, y guarda.'],
    [
      '¿Cómo asigno un profesor a una materia?',
      'Busca la materia y toca "+ Asignar Docente". Luego elige al profesor y sus grupos.',
    ],
  ],
  '/admin/asignaciones.html?tab=profesores': [
    ['¿Cómo registro a un profesor?', 'Toca "Nuevo profesor", llena sus datos y guarda.'],
    [
      '¿Cómo le asigno materias a un profesor?',
      'Busca al profesor y toca "+ Asignar". Luego elige la materia y los grupos.',
    ],
  ],
  '/admin/asignaciones.html': [
    [
      '¿Cómo asigno una materia a varios grupos?',
      'Toca "Nueva asignación", elige al profesor y la materia, y marca todos los grupos a la vez.',
    ],
    [
      '¿Cómo veo cuántas clases tiene cada profesor?',
      'Elige "Por profesor": cada uno aparece con sus materias y sus grupos.',
    ],
  ],
  '/admin/ciclos-escolares.html': [
    ['¿Cómo creo un ciclo escolar?', 'Toca "Nuevo ciclo", escribe su nombre y sus fechas, y guarda.'],
    ['¿Cómo agrego los períodos de un ciclo?', 'Elige el ciclo en la lista y toca "Nuevo período".'],
  ],
  '/admin/justificaciones.html': [
    [
      '¿Cómo apruebo una justificación?',
      'Abre su detalle, revisa el documento y toca "Aprobar" o "Rechazar". Al aprobarla, la falta queda justificada.',
    ],
    [
      '¿Cómo registro una justificación?',
      'Toca "Nueva justificación", busca al alumno y escribe los días y el motivo.',
    ],
  ],
  '/admin/dispositivos.html': [
    [
      '¿Por qué no le llegan avisos a un usuario?',
      'Busca su teléfono en la lista: si está bloqueado no recibe nada. Si no lo está, toca "Enviar prueba" y elígelo.',
    ],
    [
      '¿Cómo quito los dispositivos que ya no se usan?',
      'Toca "Limpiar inactivos". Antes de quitarlos te dice cuántos son.',
    ],
  ],
  '/admin/tutores.html': [
    ['¿Cómo registro a un tutor?', 'Toca "Nuevo tutor", llena sus datos y guarda.'],
    [
      '¿Cómo vinculo un alumno con su tutor?',
      'Busca al tutor, toca el botón de la persona con un más en su renglón y elige al alumno.',
    ],
  ],
  '/admin/gestion-academica.html': [
    ['¿Cómo agrego un grupo?', 'Abre "Grupos" y toca "Nuevo grupo".'],
    ['¿Cómo configuro los turnos?', 'Abre "Turnos": ahí los agregas y los corriges.'],
  ],
  '/admin/asistencia-clases.html': [
    [
      '¿Cómo veo la asistencia de una clase?',
      'Elige "En curso" para ver cuántos asistieron y cuántos faltan en cada salón, y toca "Gestionar" en la clase.',
    ],
  ],
  '/admin/reportes-estadisticas.html': [
    [
      '¿Cómo veo la asistencia de un período?',
      'Elige las fechas, el grado, el grupo o el turno, y toca "Aplicar filtros".',
    ],
    ['¿Cómo saco el reporte de un alumno?', 'Toca "Reporte por alumno" y busca su nombre o su número de control.'],
    [
      '¿Qué tipos de reportes estadísticos hay?',
      'Hay reporte general, por alumno y por grupo, del plantel y de las clases. Con "Exportar datos" te los llevas en Excel o PDF.',
    ],
  ],
  '/admin/configuracion-sistema.html': [
    [
      '¿Cómo gestiono usuarios del sistema?',
      'En "Gestión de usuarios" toca "Agregar usuario" para dar acceso a alguien, o el lápiz de su renglón para cambiar su rol.',
    ],
    [
      '¿Cómo le enseño al asistente sobre mi escuela?',
      'Abre "Conocimiento de IA" y sube el reglamento u otros documentos. Desde entonces contesto con ellos.',
    ],
    [
      '¿Qué es el Robot de Faltas y cómo funciona?',
      'Registra la falta de quien no llegó y avisa a sus tutores. Lo hace solo, cada día a la hora que elijas, cuando enciendes "Ejecución automática" en "Robot de faltas".',
    ],
    [
      '¿Cómo ejecuto el Robot de Faltas?',
      'Abre "Robot de faltas" y toca "Ejecutar ahora". Antes te dice qué va a registrar.',
    ],
  ],
  '/profesor/dashboard.html': [
    [
      '¿Qué veo en mi Dashboard de profesor?',
      'Tu próxima clase, las de hoy, quién está fuera del aula y qué alumnos acumulan faltas. Con "Pasar lista" empiezas tu clase.',
    ],
  ],
  '/profesor/pase-lista.html': [
    [
      '¿Cómo tomo el pase de lista?',
      'Elige el día y la clase, y marca a cada alumno. Lo más rápido: "Todos presentes", y luego cambias a quien faltó.',
    ],
    [
      '¿Qué estados de asistencia puedo marcar?',
      'Presente, falta y retardo. También puedes justificar una falta y dar un permiso de salida.',
    ],
    [
      '¿Cómo guardo la asistencia tomada?',
      'Se guarda sola con cada marca. Si no hay red, espera en tu teléfono y el botón verde la envía.',
    ],
    [
      '¿Cómo navego entre días y semanas?',
      'Toca un día de la semana; con las flechas pasas a la semana anterior o a la siguiente.',
    ],
  ],
  '/profesor/reporte-asistencia.html': [
    [
      '¿Cómo descargo mis reportes de asistencia?',
      'Elige la clase y las fechas, toca "Generar reporte" y después "Excel" o "Imprimir".',
    ],
  ],
  '/profesor/captura-calificaciones.html': [
    [
      '¿Cómo capturo calificaciones?',
      'Elige tu clase, escribe la nota de cada alumno y toca "Guardar y publicar en boletas".',
    ],
    [
      '¿Cómo cambio los porcentajes de evaluación?',
      'Abre "Criterios de evaluación" y reparte el 100 % entre tareas, exámenes y lo demás.',
    ],
    ['¿Cómo califico una tarea?', 'Abre "Desglose de actividades", elige la tarea y escribe la nota de cada alumno.'],
    [
      '¿Cómo paso las notas de las tareas al parcial?',
      'En "Calificación rápida de parcial" toca "Copiar de actividades", revisa las notas y publícalas.',
    ],
    ['¿Cómo descargo el acta de calificaciones?', 'Abre "Sábana y actas oficiales" y toca "Excel" o "Imprimir".'],
  ],
  '/profesor/calendario.html': [
    ['¿Cómo agrego un evento a mi calendario?', 'Toca "Agregar evento", escribe qué es y cuándo, y guarda.'],
    [
      '¿Cómo veo el calendario escolar?',
      'En tu calendario están los eventos de la escuela y los tuyos. Con las flechas cambias de mes.',
    ],
  ],
  '/profesor/reporte.html': [
    ['¿Cómo descargo la asistencia de una clase?', 'Abre el reporte de la clase y toca "Excel" o "Imprimir".'],
  ],
  '/tutor/dashboard.html': [
    [
      '¿Qué veo en mi panel de tutor?',
      'Si tu hijo llegó hoy, su asistencia al plantel y a clases, y sus últimos movimientos.',
    ],
    [
      '¿Cómo veo la asistencia de mi hijo?',
      'Está en el inicio: hoy, esta semana y este mes. Si tienes más hijos en la escuela, elígelos arriba.',
    ],
  ],
  '/tutor/estado-cuenta.html': [
    ['¿Cómo veo el estado de cuenta de mi hijo?', 'En "Estado de cuenta" están sus cargos pendientes y cuándo vencen.'],
    [
      '¿Cómo pago en línea con tarjeta?',
      'Marca los cargos que quieres pagar, toca "Pagar con tarjeta" y escribe los datos de tu tarjeta.',
    ],
  ],
  '/tutor/notificaciones.html': [
    [
      '¿Dónde veo los avisos de la escuela?',
      'En el buzón de notificaciones. Arriba los separas por asistencias, pagos, materias y justificaciones.',
    ],
  ],
  '/tutor/preferences.html': [
    [
      '¿Cómo actualizo mis datos como tutor?',
      'Tus datos los cambia control escolar. En "Preferencias" eliges qué avisos recibes.',
    ],
    [
      '¿Cómo configuro las notificaciones?',
      'En "Preferencias" eliges qué avisos recibes y a qué horas no quieres ninguno.',
    ],
  ],
  '/alumnos/dashboard.html': [
    [
      '¿Qué secciones tiene mi portal de alumno?',
      'Inicio, notificaciones, orientación, técnicas de estudio, mentores, salud, justificaciones, incidencias y tu credencial. Están en el menú.',
    ],
    [
      '¿Qué veo en mi Dashboard de Alumno?',
      'Tu clase de ahora, tu asistencia, tu promedio, tu horario, tus calificaciones y tu perfil vocacional.',
    ],
  ],
  '/alumnos/ews-soporte.html': [
    [
      '¿Qué es el Semáforo ABC?',
      'Una señal a tiempo. Junta tu asistencia (A), tus calificaciones (B) y tu contexto (C): verde es que vas bien; amarillo o rojo, que conviene pedir apoyo. Ahí mismo puedes pedirlo.',
    ],
  ],
  '/alumnos/escaner.html': [
    [
      '¿Cómo escaneo el código QR para mi asistencia?',
      'Toca "Registrar entrada" y pon el código que proyectan dentro del marco.',
    ],
    [
      '¿Cómo registro mi salida?',
      'Toca "Registrar salida" y escanea el código. Antes tienes que haber registrado tu entrada.',
    ],
  ],
  '/alumnos/encuesta.html': [
    [
      '¿Cómo completo la encuesta de orientación?',
      'Contesta cada sección y toca "Siguiente →". Si no terminas, toca "Responder después": tus respuestas te esperan en este dispositivo.',
    ],
    [
      '¿Para qué sirve la encuesta de orientación?',
      'Para conocer tu perfil vocacional: lo que te gusta, lo que se te facilita y las carreras que van contigo.',
    ],
  ],
  '/alumnos/tecnicas-estudio.html': [
    ['¿Qué son las Técnicas de Estudio?', 'Ocho maneras de estudiar que sí funcionan, con pasos y ejemplos.'],
    [
      '¿Cómo me concentro para estudiar?',
      'Prueba ratos cortos con una sola cosa y un descanso entre ellos. Las técnicas están en "Gestión del tiempo y foco".',
    ],
    [
      '¿Cómo uso la IA para estudiar?',
      'Para que te explique y te haga preguntas, no para que escriba por ti. Mira "Ética y buenas prácticas".',
    ],
  ],
};

const CARPETA: Record<Portal, string> = {
  personal: '/admin/',
  profesor: '/profesor/',
  alumno: '/alumnos/',
  tutor: '/tutor/',
};

/** Gives the words of a text, each by its beginning: "busco" and "buscar" count as one. */
const palabrasDe = (texto: string) =>
  new Set(
    normalizarTextoBusqueda(texto)
      .match(/[\p{L}\d]+/gu)
      ?.map((palabra) => palabra.slice(0, 4)),
  );

/** Compares two sets of words: 1 where both have the same, 0 where they share none. */
function parecido(una: Set<string>, otra: Set<string>): number {
  const comunes = [...una].filter((palabra) => otra.has(palabra)).length;
  return comunes / (una.size + otra.size - comunes || 1);
}

const BASTANTE = 0.5;

const DE_OTROS =
  'Eso se hace en una pantalla que tu cuenta no abre. Pídelo a quien la usa, o a la administración de tu escuela.';

/** Explains how something is done, with the way there, or gives nothing where nobody asks that. */
export function comoSeHace(quien: Cuenta, pregunta: string): string | undefined {
  const palabras = palabrasDe(pregunta);
  const [mejor] = Object.entries(GUIA)
    .filter(([pagina]) => pagina.startsWith(CARPETA[quien.portal]))
    .flatMap(([pagina, explicadas]) =>
      explicadas.map(([conocida, respuesta]) => ({
        respuesta: abre(quien, pagina) ? `${respuesta}\n\n[Ir a esa pantalla](${pagina})` : DE_OTROS,
        parecido: parecido(palabras, palabrasDe(conocida)),
      })),
    )
    .filter((una) => una.parecido >= BASTANTE)
    .sort((una, otra) => otra.parecido - una.parecido);
  return mejor?.respuesta;
}

const SIN_RESPUESTA =
  'No encontré la respuesta. Prueba con otras palabras, o escribe "Sugiero que…" para que la escuela lo agregue.';

/** Answers other questions: how something is done, or what the school's own documents say. A student may have asked for help. */
export function explicar(tienda: Tienda, quien: Cuenta, pregunta: string): string {
  const [fragmento] = buscarFragmentos(tienda, pregunta);
  return (
    comoSeHace(quien, pregunta) ??
    (fragmento && `${fragmento.content}\n\n(De "${fragmento.title}")`) ??
    (quien.portal === 'alumno'
      ? `${SIN_RESPUESTA}\n\nSi necesitas hablar con alguien: [Pedir apoyo](/alumnos/ews-soporte.html)`
      : SIN_RESPUESTA)
  );
}
