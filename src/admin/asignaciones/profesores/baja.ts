import { html, type TemplateResult } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { darDeBajaProfesor, reactivarProfesor as reactivar } from '../../comun/datos/profesores';
import { conId, profesores } from '../listas';

const nombreDe = (id: string): TemplateResult => html`<strong>${conId(profesores.filas(), id)?.nombre || id}</strong>`;

async function terminar(hecho: string, texto?: string): Promise<void> {
  mostrarNotificacion(hecho, 'success', { texto });
  prepararPanel('modal-detalle-profesor').cerrar();
  await recargar(porId('directorio-profesores'));
}

/** Asks, then has a teacher leave the school. Who still has classes stays, and it is said why. */
export async function eliminarProfesor(id: string): Promise<void> {
  if (!id) return;
  const { confirmado, valor: motivo } = await abrirDialogo({
    icono: 'warning',
    titulo: '¿Dar de baja al docente?',
    contenido: html`
      <p>¿Está seguro de que desea inactivar al docente ${nombreDe(id)}?</p>
      <p class="text-sm">Se cambiará su estado a <strong>INACTIVO</strong> y se bloqueará su acceso de usuario al sistema.</p>`,
    confirmar: 'Sí, dar de baja',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: () => darDeBajaProfesor(id),
  });
  if (motivo) await abrirDialogo({ icono: 'warning', titulo: 'No se puede dar de baja', texto: motivo });
  else if (confirmado) await terminar('Docente dado de baja', 'El estado del profesor ha cambiado a INACTIVO');
}

export async function reactivarProfesor(id: string): Promise<void> {
  if (!id) return;
  const { confirmado } = await abrirDialogo({
    icono: 'question',
    titulo: '¿Reactivar docente?',
    contenido: html`<p>¿Desea restablecer el estado <strong>ACTIVO</strong> del docente ${nombreDe(id)}?</p>`,
    confirmar: 'Sí, reactivar',
    cancelar: 'Cancelar',
    alConfirmar: () => reactivar(id),
  });
  if (confirmado) await terminar('Docente reactivado');
}
