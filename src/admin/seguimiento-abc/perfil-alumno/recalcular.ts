import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { recalcularRiesgo } from '../../comun/datos/riesgo';
import { mandar } from '../comun/mandar';

/** Has the student's risk worked out anew, once somebody has agreed. */
export async function preguntarPorRecalculo(id: string, alRecalcular: () => unknown): Promise<void> {
  const acepta = await confirmar({
    icono: 'question',
    titulo: '¿Recalcular el score de riesgo de este alumno?',
    confirmar: 'Recalcular',
  });
  if (!acepta) return;
  const hecho = await mandar('btn-recalcular', { mientras: 'Calculando...', enviar: () => recalcularRiesgo(id) });
  if (hecho === undefined) return;
  await abrirDialogo({ icono: 'success', titulo: 'Score recalculado exitosamente.' });
  void alRecalcular();
}
