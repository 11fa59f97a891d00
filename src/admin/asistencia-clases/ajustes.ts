import { prepararFicha } from '../../runtime/dialogos/ficha';
import { botonPorId, porId } from '../../runtime/elementos';
import { type Configuracion, guardarConfiguracion, pedirConfiguracion } from '../comun/datos/asistencia-clases';
import { recargarCada } from './recarga';

/** Adds the unit to a stored period that is none of the choices: it stands there as a bare number. */
function nombrarPeriodo() {
  const [elegido] = porId('config-refresh', HTMLSelectElement).selectedOptions;
  if (elegido?.text === elegido?.value) elegido?.append(' segundos');
}

/** Prepares the settings' form. It shows what the server has now, so that a save changes only what was changed. */
export function prepararAjustes(): void {
  const ficha = prepararFicha<Configuracion>('modal-configuracion', {
    titulo: () => 'Configuración del sistema',
    alAbrir: nombrarPeriodo,
    releer: pedirConfiguracion,
    async guardar({ toleranciaEntrada, maximoAusencia, porcentajeMinimo, autoRefresh }) {
      const { autoRefresh: periodo } = await guardarConfiguracion({
        toleranciaEntrada: Number(toleranciaEntrada),
        maximoAusencia: Number(maximoAusencia),
        porcentajeMinimo: Number(porcentajeMinimo),
        autoRefresh: Number(autoRefresh),
      });
      recargarCada(periodo);
      return 'Configuración guardada correctamente';
    },
  });
  botonPorId('btn-configuracion').addEventListener('click', () => ficha.abrir(pedirConfiguracion));
}
