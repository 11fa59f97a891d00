// Loads the calendar's lists from the server, else from the device's copies.
import { mensajeDe } from '../../runtime/controles';
import { pedirEventos } from '../../runtime/datos/calendario';
import { hoy } from '../../runtime/formato/fecha';
import { type Traido, traerConCopia } from '../comun/con-copia';
import { pedirClasesDeHoy } from '../comun/datos/clases-de-hoy';
import { traerHorario } from '../comun/datos/horario';
import { copias, sinConexion } from '../comun/dispositivo';
import { estado, type Fuente, type Fuentes } from './estado';

const ultimas = new Map<Fuente, unknown>();

/**
 * Loads a list into the page's state. Drops stale answers: of several requests for a list only the last one counts.
 */
export async function traerA<F extends Fuente>(fuente: F, traer: () => Promise<Traido<Fuentes[F]>>): Promise<void> {
  const pregunta = traer();
  ultimas.set(fuente, pregunta);
  const { datos, motivo, falta } = await pregunta.then(
    (traido) => ({ ...traido, falta: undefined }),
    (error) => ({ datos: undefined, motivo: undefined, falta: mensajeDe(error) }),
  );
  if (ultimas.get(fuente) !== pregunta) return;
  if (datos) estado.llegado[fuente] = datos;
  estado.copias.delete(fuente);
  estado.faltas.delete(fuente);
  if (motivo) estado.copias.set(fuente, motivo);
  if (falta) estado.faltas.set(fuente, falta);
}

async function pedirYGuardarEventos() {
  const eventos = await pedirEventos();
  await copias()?.guardarCalendario(eventos);
  return eventos;
}

export const cargarEventosEscolares = () =>
  traerA('eventos', () => traerConCopia(pedirYGuardarEventos, async () => copias()?.obtenerCalendario()));

export const cargarHorarioSemanal = () => traerA('horario', async () => ({ datos: await traerHorario() }));

/** Loads the server's list of today's classes. If it fails the list stays empty, and the page goes by the timetable. */
export const cargarClasesHoy = () =>
  traerA('clasesDeHoy', async () => {
    const dia = hoy();
    const clases = sinConexion() ? [] : await pedirClasesDeHoy().catch(() => []);
    return { datos: { dia, clases } };
  });
