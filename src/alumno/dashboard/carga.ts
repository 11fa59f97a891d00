// Asks for what the dashboard shows. Where the school doesn't answer the device remembers.
import { salidaDe } from '../../runtime/avisos/fallo';
import { guardarCopia, mostrarCopia } from '../../runtime/copias';
import { porId } from '../../runtime/elementos';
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

/** Its marks are those of the day on which it was kept. */
const ponerCopia = () =>
  mostrarCopia<Semana>(claveDelHorario(), ({ guardada, datos }) =>
    aprender({ semana: datos, dia: diaDe(new Date(guardada)) }),
  );

const preguntar = soloLaUltima();
/** The day on which the school was asked last. */
let preguntada = '';

async function cargarHorario(): Promise<void> {
  const esLaUltima = preguntar();
  preguntada = diaDe(new Date());
  if (!tablero.semana) ponerCopia();
  try {
    const semana = await pedirHorario();
    if (!esLaUltima()) return;
    const contestado = { sinServidor: false, fallo: undefined, salida: undefined };
    aprender({ semana: conLoOido(semana, clases()), dia: diaDe(new Date()), ...contestado });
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

/** What the school has just written to the student may have changed how it judges them. */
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

/** The student has been marked, or what was marked before is corrected: all that is counted from it follows. */
export const refrescarAsistencia = () =>
  Promise.all([cargarHorario(), cargarRiesgo(), recargarListas('resumen-asistencia', 'lista-historial')]);

/** A page that comes back from a pocket, or to a network. */
export const refrescar = () =>
  Promise.all([
    refrescarAsistencia(),
    cargarPerfilVocacional(),
    recargarListas('lista-calificaciones', 'lista-avisos'),
  ]);

/** A class may have ended since, another begun, or another day: that one is shown then. Who got no answer asks again. */
export function alPasarElTiempo(): unknown {
  const esOtroDia = preguntada !== diaDe(new Date());
  if (esOtroDia) aprender({ diaElegido: undefined });
  else dibujar();
  if (tablero.sinServidor || esOtroDia) return refrescar();
  return claseActiva()?.enVivo || actualizarEstadoClaseActiva();
}
