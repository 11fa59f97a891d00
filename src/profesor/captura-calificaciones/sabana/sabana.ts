import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { SIN_ELECCION } from '../carga';
import { type ClaseCargada, claseCargada } from '../clase-cargada';
import { ponerVista } from '../vistas';
import { imprimirActa, prepararActa } from './acta';
import { cerrarCiclo } from './cierre';
import { exportarExcel } from './excel';
import { renderModoSabana } from './tabla';

const SIN_ALUMNOS = 'Carga los datos del grupo primero';

function alPulsar(id: string, accion: (clase: ClaseCargada) => unknown, siFalta: string, alcanzaSinAlumnos = false) {
  porId(id).addEventListener('click', () => {
    const clase = claseCargada();
    if (clase && (alcanzaSinAlumnos || clase.alumnos.length)) accion(clase);
    else mostrarNotificacion(siFalta, 'warning');
  });
}

/** Wires the grade sheet and what leaves the page with it. */
export function prepararSabana(): void {
  ponerVista('sabana', renderModoSabana);
  prepararActa();
  alPulsar('btn-exportar-excel', exportarExcel, SIN_ALUMNOS);
  alPulsar('btn-imprimir-acta', imprimirActa, SIN_ALUMNOS);
  alPulsar('btn-cierre-ciclo', cerrarCiclo, SIN_ELECCION, true);
}
