import { cederElPaso } from '../../../runtime/inicio/documento';
import { idDe } from '../../../runtime/registro';
import { dejarClase, quedarse } from '../dejar-clase';
import { state } from '../estado';
import { abrirSesion, sesionAbierta } from '../sesion';
import { llevarALaClase } from './a-la-vista';
import { cargarAlumnos, cargarPresenciaPlantel } from './lista';

/** Opens one of the day's classes. */
export async function seleccionarClase(idHorarioClase: string | number): Promise<void> {
  await cederElPaso(); // the browser lays the page out for the press itself: it had better do so before the page changes
  const id = idDe(idHorarioClase);
  if (id === sesionAbierta()?.idClase) {
    quedarse();
    return llevarALaClase();
  }
  const clase = state.clases.find((una) => idDe(una.id) === id);
  if (!clase || !(await dejarClase())) return;
  abrirSesion(clase);
  llevarALaClase();
  await cederElPaso();
  window.TesmorLayout?.closeSidebarMobile();
  await Promise.all([cargarAlumnos(), cargarPresenciaPlantel()]);
}
