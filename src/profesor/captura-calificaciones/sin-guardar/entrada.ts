import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import type { Enlace } from '../../../runtime/avisos/fallo';

/** Leads to the sign-in whoever could not save. What was typed waits on the device, at the place that `donde` names. */
export async function ofrecerEntrada({ texto, href }: Enlace, donde: string): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Tu sesión expiró',
    texto: `Tus calificaciones siguen escritas aquí. Las encuentras en ${donde} cuando inicies sesión de nuevo.`,
    confirmar: texto,
    cancelar: 'Ahora no',
  });
  if (confirmado) location.href = href;
}
