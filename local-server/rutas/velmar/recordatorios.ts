import { nowClockText, todayIsoDate, toIsoDateText } from '../../../src/velmar-app/engine/clock';
import type { ReminderItem, RemindersEvaluation } from '../../../src/velmar-app/engine/planning-records';
import { evaluateReminders, isOfToday, withAllRead } from '../../../src/velmar-app/engine/reminders';
import type { Escuela } from '../../area';
import { datos, exito } from '../../respuestas';
import type { Persona } from '../../tienda/velmar/persona';
import type { Velmar } from '../../tienda/velmar/velmar';
import { rutasPropias } from './ruta';

/** The hour from which on people are asked how they feel, if they haven't said. */
const HORA_DEL_ANIMO = '12:00';

type Aviso = Pick<ReminderItem, 'idTarea' | 'tipoRecordatorio' | 'titulo' | 'mensaje'>;

/** Makes the reminders that the device doesn't work out by itself. Each comes once a day. */
function avisosDelServidor({ animos }: Persona, { resumenHoy }: RemindersEvaluation, ahora: Date): Aviso[] {
  const iniciadas = resumenHoy.tareasFijasEnHoraActual.map(
    ({ idTarea, titulo, horaInicio }): Aviso => ({
      idTarea,
      tipoRecordatorio: 'AUTO_INICIO_FIJA',
      titulo: `En curso: ${titulo}`,
      mensaje: `Tu reloj empezó a las ${horaInicio}. Puedes seguir con lo tuyo.`,
    }),
  );
  const yaDijo = animos.some(({ fechaRegistro }) => toIsoDateText(fechaRegistro) === todayIsoDate(ahora));
  if (yaDijo || nowClockText(ahora) < HORA_DEL_ANIMO) return iniciadas;
  const animo: Aviso = {
    idTarea: null,
    tipoRecordatorio: 'CHECKIN_ANIMO_24X7',
    titulo: '¿Cómo te sientes en este momento?',
    mensaje: 'Cuéntalo en cuatro toques y recibe una misión a tu medida.',
  };
  return [...iniciadas, animo];
}

function recordar(velmar: Velmar, persona: Persona): RemindersEvaluation {
  const ahora = velmar.reloj.ahora();
  const { tareas: tasks, buzon: inbox, recordatorios: stored } = persona;
  const { evaluation, stored: guardados } = evaluateReminders({ tasks, inbox, stored }, ahora);
  const deHoy = evaluation.recordatorios.filter((uno) => isOfToday(uno, ahora));
  const nuevos = avisosDelServidor(persona, evaluation, ahora)
    .filter((aviso) =>
      deHoy.every(
        ({ tipoRecordatorio, idTarea }) => tipoRecordatorio !== aviso.tipoRecordatorio || idTarea !== aviso.idTarea,
      ),
    )
    .map((aviso) => ({
      ...aviso,
      idRecordatorio: velmar.nuevoId(),
      leido: false,
      fechaEnvio: ahora.toISOString(),
    }));
  const recordatorios = [...nuevos, ...evaluation.recordatorios];
  persona.recordatorios = nuevos.length ? { ...guardados, recordatorios } : guardados;
  return { ...evaluation, alertasNuevas: [...evaluation.alertasNuevas, ...nuevos], recordatorios };
}

export function recordatoriosVelmar(escuela: Escuela) {
  const propia = rutasPropias(escuela);

  propia('GET', '/recordatorios', ({ persona }) => datos(recordar(escuela.velmar, persona)));

  propia('POST', '/recordatorios/leer', ({ persona }) => {
    persona.recordatorios = withAllRead(persona.recordatorios);
    return exito();
  });
}
