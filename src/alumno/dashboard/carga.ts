// Loads what the dashboard shows: from the school, or where it doesn't answer from the device.
import { salidaDe } from '../../runtime/avisos/fallo';
import { guardarCopia, mostrarCopia } from '../../runtime/copias';
import { porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { unaTrasOtra } from '../../runtime/inicio/documento';
import { soloLaUltima } from '../../runtime/la-ultima';
import { recargar } from '../../runtime/listas/cargar-en';
import { pedirHorario, type Semana } from '../comun/datos/horario';
import { pedirRiesgo } from '../comun/datos/riesgo';
import { claveDelAlumno } from '../comun/sesion';
import { cargarAvisosAcademicos } from './avisos';
import { cargarCalificaciones } from './calificaciones';
import { aprender, claseActiva, clases, dibujar, tablero } from './dibujo';
import { actualizarEstadoClaseActiva } from './en-vivo';
import { conLoOido, diaDe } from './estado';
import { cargarHistorialAsistencia } from './historial';
import { cargarPerfilVocacional } from './perfil-vocacional';
import { cargarResumenAsistencia } from './resumen';

const claveDelHorario = () => claveDelAlumno('tesmor_alumno_horario_');

/** Shows the device's copy of the week, with the marks of the day on which it was stored. */
const ponerCopia = () =>
  mostrarCopia<Semana>(claveDelHorario(), ({ guardada, datos }) =>
    aprender({ semana: datos, dia: diaDe(enLaEscuela(guardada)) }),
  );

const preguntar = soloLaUltima();
/** The day on which the school was asked last. */
let preguntada = '';

async function cargarHorario(): Promise<void> {
  const esLaUltima = preguntar();
  preguntada = diaDe(enLaEscuela());
  if (!tablero.semana) ponerCopia();
  try {
    const semana = await pedirHorario();
    if (!esLaUltima()) return;
    const contestado = { sinServidor: false, fallo: undefined, salida: undefined };
    aprender({ semana: conLoOido(semana, clases()), dia: diaDe(enLaEscuela()), ...contestado });
    guardarCopia(claveDelHorario(), semana);
  } catch (error) {
    console.warn('[Dashboard] La escuela no dio el horario:', error);
    if (!esLaUltima()) return;
    aprender({ sinServidor: true, fallo: 'No fue posible cargar tu horario escolar', salida: salidaDe(error) });
  }
  await actualizarEstadoClaseActiva();
}

async function cargarRiesgo(): Promise<void> {
  try {
    aprender({ nivel: (await pedirRiesgo()).nivel ?? null });
  } catch (error) {
    console.warn('[Dashboard] La escuela no dio el diagnóstico:', error);
  }
}

let sinLeer = Number.POSITIVE_INFINITY;

/** Asks for the risk level again when a notice has come: the two often change together. */
export function alContarAvisos(cuenta: number): void {
  if (cuenta > sinLeer) void cargarRiesgo();
  sinLeer = cuenta;
}

export const cargarTodo = () =>
  unaTrasOtra([
    cargarHorario,
    cargarResumenAsistencia,
    cargarRiesgo,
    cargarCalificaciones,
    cargarHistorialAsistencia,
    cargarAvisosAcademicos,
    cargarPerfilVocacional,
  ]);

const recargarListas = (...ids: string[]) => Promise.all(ids.map((id) => recargar(porId(id))));

/** Loads the marks again, and all that is counted from them. */
export const refrescarAsistencia = () =>
  Promise.all([cargarHorario(), cargarRiesgo(), recargarListas('resumen-asistencia', 'lista-historial')]);

/** Loads everything that may have changed while the page was hidden or offline. */
export const refrescar = () =>
  Promise.all([
    refrescarAsistencia(),
    cargarPerfilVocacional(),
    recargarListas('lista-calificaciones', 'lista-avisos'),
  ]);

/** Shows the class and the day of this minute. On a new day, or after a failed answer, everything is loaded again. */
export function alPasarElTiempo(): unknown {
  const esOtroDia = preguntada !== diaDe(enLaEscuela());
  if (esOtroDia) aprender({ diaElegido: undefined });
  else dibujar();
  if (tablero.sinServidor || esOtroDia) return refrescar();
  return claseActiva()?.enVivo || actualizarEstadoClaseActiva();
}
