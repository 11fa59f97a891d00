import { confirmar } from '../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera, mensajeDe } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { esperar } from '../../../runtime/esperar';
import { enumerar } from '../../../runtime/formato/texto';
import { ejecutarRobot, type Tareas } from '../../comun/datos/robot-faltas';
import { tareasElegidas } from './ajustes';

/** Time until the server has written down a run, after it has answered. */
const SE_ANOTA_MS = 1000;

function describir({ procesarPlantel, procesarClases, enviarNotificaciones }: Tareas): string {
  const donde = enumerar(
    [procesarPlantel && 'al plantel', procesarClases && 'a clases'].filter((una) => una !== false),
  );
  const aQuien = enviarNotificaciones ? 'Se avisará a los tutores de cada alumno.' : 'No se avisará a los tutores.';
  return `Se registrarán las faltas pendientes de hoy ${donde}. ${aQuien}`;
}

async function ejecutar(tareas: Tareas): Promise<void> {
  const { omitido, motivo, faltas } = await ejecutarRobot(tareas);
  if (omitido) mostrarNotificacion(`Robot omitido: ${motivo || 'Día no hábil'}`, 'warning', { dura: 6000 });
  else mostrarNotificacion(`Robot ejecutado. ${faltas} faltas procesadas.`, 'success');
  await esperar(SE_ANOTA_MS);
}

interface Pantalla {
  /** Reads the settings again: a colleague may have changed what a run does. */
  leerAjustes: () => Promise<void>;
  alTerminar: () => unknown;
}

export function prepararEjecucion({ leerAjustes, alTerminar }: Pantalla): void {
  const pulsado = botonPorId('ejecutar-robot');

  async function ejecutarRobotManual(): Promise<void> {
    const tareas = await conEspera(pulsado, 'Revisando...', () => leerAjustes().then(tareasElegidas));
    if (!tareas) return;
    if (!tareas.procesarPlantel && !tareas.procesarClases)
      throw new Error('elige qué procesar, el plantel, las clases o ambos.');
    const acepta = await confirmar({
      titulo: '¿Estás seguro de ejecutar el robot de faltas ahora?',
      texto: describir(tareas),
      confirmar: 'Sí, ejecutar',
    });
    if (!acepta) return;
    await conEspera(pulsado, 'Ejecutando...', () => ejecutar(tareas));
    void alTerminar();
  }

  pulsado.addEventListener('click', () =>
    ejecutarRobotManual().catch((error) => {
      console.warn('[Tesmor] Robot sin ejecutar:', error);
      mostrarNotificacion(`Error al ejecutar el robot: ${mensajeDe(error)}`, 'error', { dura: 6000 });
    }),
  );
}
