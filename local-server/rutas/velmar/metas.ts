import { todayIsoDate } from '../../../src/velmar-app/engine/clock';
import { type CoachChatRequest, coachTurn, type RoutineResult } from '../../../src/velmar-app/engine/coach';
import type { CoachChatMessage, LifeProfile } from '../../../src/velmar-app/engine/life-profile';
import { changedLifeProfile } from '../../../src/velmar-app/engine/pillars';
import { routineFor } from '../../../src/velmar-app/engine/routine';
import type { Escuela } from '../../area';
import { datos } from '../../respuestas';
import type { Persona } from '../../tienda/velmar/persona';
import { agregarTarea } from '../../tienda/velmar/tareas';
import { rutasPropias } from './ruta';

const PREGUNTAS = [
  '¿Cómo reparto mis metas en la semana?',
  'Ayúdame a volver medible mi meta principal',
  'Genera una rutina para hoy',
];

/** The beginning of the coach's answers that speaks of a lost network: the server replaces it. */
const SIN_RED = /^(Registré|Estoy)[^.]*\./;

const comoServidor = (mensaje: CoachChatMessage): CoachChatMessage => ({
  ...mensaje,
  mensaje: mensaje.mensaje.replace(SIN_RED, 'Tomo en cuenta lo que me dices.'),
  metadatos: { etapa: 'PLANIFICACION', ...mensaje.metadatos, preguntasSugeridas: PREGUNTAS },
});

export function metasVelmar(escuela: Escuela) {
  const { velmar, reloj } = escuela;
  const propia = rutasPropias(escuela);

  function crearRutina(persona: Persona, perfil: LifeProfile, fechaProgramada: string): RoutineResult {
    const rutina = routineFor(perfil, fechaProgramada, persona.tareas, reloj.ahora());
    const tareasCreadas = rutina.map((tarea) => agregarTarea(velmar, persona, tarea));
    return { fechaProgramada, totalCreadas: tareasCreadas.length, tareasCreadas };
  }

  propia('GET', '/personalizacion/perfil', ({ persona }) => datos(persona.vida));

  propia('PUT', '/personalizacion/perfil', ({ persona, cuerpo }) => {
    const { idUsuario } = persona.perfil;
    const perfil = changedLifeProfile(persona.vida.perfil, { ...cuerpo, idUsuario }, reloj.ahora());
    persona.vida = { ...persona.vida, perfil };
    return datos(perfil);
  });

  propia('POST', '/personalizacion/chat', ({ persona, cuerpo }) => {
    const pedido: CoachChatRequest = { fechaReferencia: todayIsoDate(reloj.ahora()), ...cuerpo };
    const crear = (perfil: LifeProfile, fecha: string) => crearRutina(persona, perfil, fecha);
    const { answer, bundle } = coachTurn(persona.vida, pedido, crear, reloj.ahora());
    const respuesta = { ...comoServidor(answer.respuesta), idMensaje: velmar.nuevoId() };
    const mensajesChat = bundle.mensajesChat
      .with(-1, respuesta)
      .map((mensaje) => (mensaje.idMensaje < 0 ? { ...mensaje, idMensaje: velmar.nuevoId() } : mensaje));
    persona.vida = { ...bundle, mensajesChat };
    return datos({ ...answer, respuesta, mensajesChat });
  });
}
