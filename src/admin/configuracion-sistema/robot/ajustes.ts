import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conMotivo } from '../../../runtime/controles';
import { dato } from '../../../runtime/dato';
import { botonPorId, campoPorId, mostrar, porId } from '../../../runtime/elementos';
import { formatoDeMomento } from '../../../runtime/formato/forma-propia';
import { leerFormulario } from '../../../runtime/formulario/campos';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { respetarLoAjeno } from '../../../runtime/formulario/lo-ajeno';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { type EstadoDelRobot, guardarAjustes, pedirEstado, type Tareas } from '../../comun/datos/robot-faltas';
import { prepararInterruptor } from './interruptor';

const FORMULARIO = 'ajustes-robot';
export const escribirMomento = formatoDeMomento('d MMM yyyy, hh:mm a.m.', '—');

const informacion = ({ modificado, modificadoPor, ultimaExitosa }: EstadoDelRobot) => html`
  ${dato('Última modificación', escribirMomento(modificado))}
  ${dato('Modificado por', modificadoPor || '—')}
  ${dato('Última ejecución exitosa', escribirMomento(ultimaExitosa))}`;

/** Reads the robot's tasks off their boxes, saved or not. */
export function tareasElegidas(): Tareas {
  const { procesarPlantel, procesarClases, enviarNotificaciones } = leerFormulario(FORMULARIO);
  return {
    procesarPlantel: Boolean(procesarPlantel),
    procesarClases: Boolean(procesarClases),
    enviarNotificaciones: Boolean(enviarNotificaciones),
  };
}

/**
 * Prepares the robot's settings. Nothing can be used before the school's own have been read: a save would write others
 * over them, and a run would do what is switched off.
 */
export function prepararAjustes(alLeer: (estado: EstadoDelRobot) => void) {
  const loAjeno = respetarLoAjeno(FORMULARIO);
  const interruptor = prepararInterruptor();

  function mostrarEstado(estado: EstadoDelRobot): void {
    loAjeno.ponerAlDia(estado);
    interruptor.mostrar(estado);
    render(informacion(estado), porId('informacion-del-robot'));
    mostrar(true, FORMULARIO);
    for (const control of [campoPorId('encender-robot'), botonPorId('guardar-robot'), botonPorId('ejecutar-robot')])
      control.disabled = false;
    alLeer(estado);
  }

  let ultima = 0;
  /** Last change of the switch. Its presses are sent one after the other. */
  let cambiando = Promise.resolve();

  /** Shows the settings that the school has now, with what this person changed and has not saved. */
  async function leer(): Promise<void> {
    const esta = ++ultima;
    await cambiando;
    const estado = await pedirEstado();
    if (esta === ultima) mostrarEstado(estado);
  }

  const lugar = porId('lectura-del-robot');
  const nada = () => '';
  const cargar = () => (ultima ? recargar(lugar) : cargarEn(lugar, leer, nada));

  function alPulsarInterruptor(): void {
    const encendido = campoPorId('encender-robot').checked;
    cambiando = cambiando.then(() => interruptor.cambiar(encendido));
    void cargar(); // what is being read already would put the switch back
  }

  campoPorId('encender-robot').addEventListener('change', alPulsarInterruptor);
  prepararFormulario(FORMULARIO, {
    mientras: 'Guardando...',
    async guardar() {
      try {
        await leer();
        const { intervaloMinutos, horaEjecucionDiaria, ejecucionAutomatica } = leerFormulario(FORMULARIO);
        const ajustes = {
          ...tareasElegidas(),
          ejecucionAutomatica: Boolean(ejecucionAutomatica),
          intervaloMinutos: intervaloMinutos || '60',
          horaEjecucionDiaria: horaEjecucionDiaria || '08:00',
        };
        await guardarAjustes({ ...ajustes, estadoRobot: campoPorId('encender-robot').checked });
        loAjeno.anotar(ajustes);
      } catch (error) {
        throw conMotivo('Error al guardar configuración', error);
      }
      mostrarNotificacion('Configuración guardada correctamente', 'success');
      void recargar(lugar);
    },
  });
  return { cargar, leer };
}
