import { html, type TemplateResult } from 'lit-html';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { darDeBajaProfesor, reactivarProfesor as reactivar } from '../../comun/datos/profesores';
import { conId, profesores } from '../listas';

const nombreDe = (id: string): TemplateResult => html`<strong>${conId(profesores.filas(), id)?.nombre || id}</strong>`;

/** Shows who works here now. What a teacher gave last year ends with him. */
async function terminar(): Promise<void> {
  prepararPanel('modal-detalle-profesor').cerrar();
  await Promise.all(['directorio-profesores', 'lista-asignaciones'].map((id) => recargar(porId(id))));
}

/** Asks, then has a teacher leave the school. Who still has classes stays, and it is said why. */
export async function eliminarProfesor(id: string): Promise<void> {
  if (!id) return;
  await preguntarYHacer<string | undefined>({
    titulo: '¿Dar de baja al docente?',
    contenido: html`
      <p>¿Está seguro de que desea inactivar al docente ${nombreDe(id)}?</p>
      <p class="text-sm">Se cambiará su estado a <strong>INACTIVO</strong> y se bloqueará su acceso de usuario al sistema.</p>`,
    confirmar: 'Sí, dar de baja',
    tono: 'peligro',
    hacer: () => darDeBajaProfesor(id),
    hecho: (motivo) =>
      motivo
        ? { icono: 'warning', titulo: 'No se puede dar de baja', texto: motivo }
        : { mensaje: 'Docente dado de baja', texto: 'El estado del profesor ha cambiado a INACTIVO' },
    alTerminar: (motivo) => motivo || terminar(),
  });
}

export async function reactivarProfesor(id: string): Promise<void> {
  if (!id) return;
  await preguntarYHacer({
    icono: 'question',
    titulo: '¿Reactivar docente?',
    contenido: html`<p>¿Desea restablecer el estado <strong>ACTIVO</strong> del docente ${nombreDe(id)}?</p>`,
    confirmar: 'Sí, reactivar',
    hacer: () => reactivar(id),
    hecho: 'Docente reactivado',
    alTerminar: terminar,
  });
}
