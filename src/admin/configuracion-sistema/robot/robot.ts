import { prepararAjustes } from './ajustes';
import { prepararEjecucion } from './ejecucion';
import { prepararHistorial } from './historial';

/** Prepares the robot's tab, and gives what loads it each time it is opened. */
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
