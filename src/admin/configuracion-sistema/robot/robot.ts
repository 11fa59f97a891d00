import { prepararAjustes } from './ajustes';
import { prepararEjecucion } from './ejecucion';
import { prepararHistorial } from './historial';

/** Gives what loads the tab each time it is opened. */
export function configurarRobotFaltas(): () => void {
  const historial = prepararHistorial();
  const ajustes = prepararAjustes(historial.anotarEstado);
  const cargar = () => {
    void ajustes.cargar();
    historial.cargar();
  };
  prepararEjecucion({ leerAjustes: ajustes.leer, alTerminar: cargar });
  return cargar;
}
