import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { recargar } from '../../runtime/listas/cargar-en';

/** A list has one record more, or one less: the figures above it count them. */
export function recargarConCifras(lista: string): void {
  void recargar(porId(lista));
  void recargar(porId('cifras'));
}

interface Baja {
  titulo: string;
  texto: string;
  confirmar: string;
  quitar: () => Promise<unknown>;
  /** Said when it is done. */
  hecho: string;
}

/** Asks, then takes a record from its list. A refusal is told in the question. */
export async function quitarDe(lista: string, { quitar, hecho, ...pregunta }: Baja): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: quitar,
    ...pregunta,
  });
  if (!confirmado) return;
  mostrarNotificacion(hecho, 'success');
  recargarConCifras(lista);
}
