import { html } from 'lit-html';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { porId } from '../../runtime/elementos';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { recargar } from '../../runtime/listas/cargar-en';
import { type Asignacion, desactivarAsignacion } from '../comun/datos/asignaciones';
import { asignaciones, conId } from './listas';

/** "Física, de Ana Ruiz, en 3° A Matutino: 5 horas a la semana" */
const cual = (una: Asignacion) =>
  `${una.materia || 'Sin materia'}, de ${una.profesor || 'nadie'}, en ${nombrarGrupoYTurno(una)}: ${una.horas} ${una.horas === 1 ? 'hora' : 'horas'} a la semana`;

/** Asks, then ends an assignment. A refusal is told in the question. */
export async function eliminarAsignacion(id: string): Promise<void> {
  if (!id) return;
  const una = conId(asignaciones.filas(), id);
  await preguntarYHacer({
    titulo: '¿Desactivar asignación?',
    contenido: html`
      <p><strong>${una ? cual(una) : id}</strong></p>
      <p>La asignación quedará inactiva para el profesor y grupo.</p>`,
    confirmar: 'Sí, desactivar',
    tono: 'peligro',
    hacer: () => desactivarAsignacion(id),
    hecho: 'Asignación desactivada',
    alTerminar: () => recargar(porId('lista-asignaciones')),
  });
}
