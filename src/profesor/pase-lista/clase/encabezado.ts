import { escribir, mostrar } from '../../../runtime/elementos';
import { textoGrado, textoGrupo, textoHorario } from '../../comun/datos/clases';
import { state } from '../estado';

/** Shows which class is open, and tells whether there is one. */
export function mostrarClase(): boolean {
  const clase = state.claseSeleccionada;
  mostrar(clase === null, 'estado-inicial');
  mostrar(clase !== null, 'panel-clase');
  if (!clase) return false;
  const grado = textoGrado(clase);
  escribir('clase-titulo', `${clase.materia} - ${grado && `${grado} · `}${textoGrupo(clase)}`);
  escribir('clase-horario', textoHorario(clase));
  return true;
}
