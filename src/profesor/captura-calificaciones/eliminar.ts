import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';

interface Baja {
  titulo: string;
  texto?: string;
  /** A refusal is told in the question. */
  eliminar: () => Promise<void>;
  hecho: string;
}

/** Asks before one of the gradebook's records is deleted. True when it is gone. */
export async function preguntarYEliminar({ titulo, texto, eliminar, hecho }: Baja): Promise<boolean> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo,
    texto: texto ?? 'Esta acción no se puede deshacer.',
    confirmar: 'Sí, eliminar',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: eliminar,
  });
  if (confirmado) mostrarNotificacion(hecho, 'success');
  return confirmado;
}
