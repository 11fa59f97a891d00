// The robot's switch, with a notice of what else must be on for it to work by itself.
import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import { botonPorId, campoPorId, escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { type EstadoDelRobot, encenderRobot } from '../../comun/datos/robot-faltas';

interface Faltante {
  /** Word in place of "Activo", where the robot does nothing. */
  estado?: string;
  texto: string;
  ajuste: keyof EstadoDelRobot;
}

function loQueFalta(robot: EstadoDelRobot): Faltante | undefined {
  if (!robot.estadoRobot) return undefined;
  if (!robot.ejecucionAutomatica)
    return {
      estado: 'Sin programar',
      texto: 'Por ahora el robot no avisa a nadie: falta encender «Ejecución automática» y guardar.',
      ajuste: 'ejecucionAutomatica',
    };
  if (!robot.procesarPlantel && !robot.procesarClases)
    return {
      estado: 'Sin tareas',
      texto: 'Por ahora el robot no registra nada: falta encender «Procesar plantel» o «Procesar clases» y guardar.',
      ajuste: 'procesarPlantel',
    };
  if (robot.enviarNotificaciones) return undefined;
  return {
    texto:
      'El robot registra las faltas sin que los tutores se enteren: falta encender «Enviar notificaciones» y guardar.',
    ajuste: 'enviarNotificaciones',
  };
}

/** Switches a setting on without saving it: the hour of the day may want a look first. */
function encender(ajuste: string): void {
  const casilla = campoPorId(`robot-${ajuste}`);
  if (!casilla.checked) casilla.click();
  botonPorId('guardar-robot').focus();
}

const aviso = ({ texto, ajuste }: Faltante) => html`
  <p class="tesmor-notice is-warn flex-wrap">
    ${icono('warning')}<span class="min-w-0 grow basis-48">${texto}</span>
    <button type="button" class="tesmor-btn" @click=${() => encender(ajuste)}>Encender</button>
  </p>`;

export function prepararInterruptor() {
  let robot: EstadoDelRobot | undefined;

  function mostrar(leido: EstadoDelRobot): void {
    robot = leido;
    const falta = loQueFalta(leido);
    const { estadoRobot } = leido;
    campoPorId('encender-robot').checked = estadoRobot;
    escribir('estado-robot', estadoRobot ? (falta?.estado ?? 'Activo') : 'Inactivo');
    porId('estado-robot').className = estadoRobot ? (falta?.estado ? 'text-warn-ink' : 'text-ok-ink') : 'text-bad-ink';
    render(falta ? aviso(falta) : '', porId('falta-al-robot'));
  }

  const ponerEn = (encendido: boolean) => robot && mostrar({ ...robot, estadoRobot: encendido });

  return {
    mostrar,
    async cambiar(encendido: boolean): Promise<void> {
      try {
        await encenderRobot(encendido);
        ponerEn(campoPorId('encender-robot').checked); // somebody may have pressed it again
        mostrarNotificacion(`Robot ${encendido ? 'activado' : 'desactivado'} correctamente`, 'success');
      } catch (error) {
        console.warn('[Tesmor] Robot sin cambiar:', error);
        ponerEn(!encendido);
        mostrarNotificacion('Error al cambiar estado del robot', 'error', { texto: mensajeDe(error, '') });
      }
    },
  };
}
