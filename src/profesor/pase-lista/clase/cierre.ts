import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { pluralizar } from '../../../runtime/formato/texto';
import { pedirCierre } from '../../comun/datos/pase-lista';
import { GRACIA, yaSeCerro, yaSeCerroSola } from '../../comun/horas';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { alumnosSinMarca, state } from '../estado';
import { guardarTodo } from '../marcas/guardado';
import { cambiarActivacion, esDeHoy, type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { cargarAlumnos } from './lista';

const REVISION_MS = 15_000;

/** Says how many students the roll leaves without a mark: on paper many teachers note the missing alone. */
export function textoSinMarca(): string {
  const sinMarca = alumnosSinMarca().length;
  const cuantos = pluralizar(
    sinMarca,
    'alumno no tiene marca y no cuenta como presente',
    'alumnos no tienen marca y no cuentan como presentes',
  );
  return sinMarca ? ` ${cuantos}.` : '';
}

/** Shows a class as closed that the server has closed. */
export async function darPorCerrada(sesion: Sesion, porSiSola: boolean): Promise<void> {
  // Marks that were made until the server answered count, too.
  await guardarTodo();
  if (!sigueAbierta(sesion)) return;
  cambiarActivacion(sesion, {
    ...state.estadoActivacion,
    clase_activa: false,
    clase_cerrada: true,
    es_cierre_automatico: porSiSola,
    motivo_bloqueo: porSiSola ? 'CERRADA_AUTO' : 'CERRADA',
  });
  await cargarAlumnos({ sigueComoEsta: true });
}

/** Tells whether a class that is over is to be closed. One that was activated after its end stays open. */
export const debeCerrarseSola = async ({ clase }: Sesion): Promise<boolean> =>
  !yaSeCerro(clase.fin, state.estadoActivacion?.hora_activacion) && yaSeCerroSola(clase.fin);

async function cerrarPorSiSola(sesion: Sesion): Promise<void> {
  const guardado = await guardarTodo();
  if (!sigueAbierta(sesion)) return;
  if (!guardado) {
    mostrarNotificacion('La clase sigue abierta', 'error', { texto: 'Hay marcas que no se pudieron guardar.' });
    return;
  }
  await pedirCierre(sesion).catch((error) => console.warn('[Pase de lista] Cierre automático sin respuesta:', error));
  anotarEnTarjeta(sesion, 'Concluida');
  if (!sigueAbierta(sesion)) return;
  mostrarNotificacion('Clase finalizada automáticamente', 'info', {
    texto: `Han transcurrido ${GRACIA} minutos desde el término de la clase (${sesion.clase.fin}). Las asistencias fueron consolidadas.${textoSinMarca()}`,
  });
  await darPorCerrada(sesion, true);
}

/** Closes today's class five minutes after its end, once. */
export function iniciarMonitorAutoCierreClase(): void {
  const cerradas = new WeakSet<Sesion>();
  const toca = (sesion?: Sesion): sesion is Sesion =>
    sesion !== undefined && sigueAbierta(sesion) && state.claseActiva && esDeHoy(sesion) && !cerradas.has(sesion);
  setInterval(async () => {
    const sesion = sesionAbierta();
    if (!toca(sesion) || !(await debeCerrarseSola(sesion)) || !toca(sesion)) return;
    cerradas.add(sesion);
    await cerrarPorSiSola(sesion);
  }, REVISION_MS);
}
