import { escribir, mostrar } from '../../../runtime/elementos';
import { cederElPaso } from '../../../runtime/inicio/documento';
import { idDe } from '../../../runtime/registro';
import { textoGrado, textoGrupo, textoHorario } from '../../comun/datos/clases';
import { dejarClase, quedarse } from '../dejar-clase';
import { renderizarClases } from '../dia/tarjetas';
import { state } from '../estado';
import { abrirSesion, sesionAbierta } from '../sesion';
import { llevarALaClase } from './a-la-vista';
import { cargarAlumnos, cargarPresenciaPlantel } from './lista';

/** Parts that only the new class's list brings back. */
const AVISOS = [
  'banner-activacion-clase',
  'banner-lista-vieja',
  'banner-clase-consecutiva',
  'banner-radar-evasion',
  'btn-ver-radar-evasion',
  'btn-todos-presentes',
];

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
  renderizarClases();
  mostrar(false, 'estado-inicial', ...AVISOS);
  mostrar(true, 'panel-clase');
  const grado = textoGrado(clase);
  escribir('clase-titulo', `${clase.materia} - ${grado && `${grado} · `}${textoGrupo(clase)}`);
  escribir('clase-horario', textoHorario(clase));
  llevarALaClase();
  await cederElPaso();
  window.TesmorLayout?.closeSidebarMobile();
  await Promise.all([cargarAlumnos(), cargarPresenciaPlantel()]);
}
