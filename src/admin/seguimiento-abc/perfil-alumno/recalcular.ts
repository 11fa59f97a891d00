import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { conEspera } from '../../../runtime/controles';
import { boton } from '../../../runtime/elementos';
import { recalcularRiesgo } from '../../comun/datos/riesgo';
import { avisarFallo } from '../comun/avisar';

/** Has the student's risk worked out anew, once somebody has agreed. */
export async function preguntarPorRecalculo(id: string, alRecalcular: () => unknown): Promise<void> {
  const acepta = await confirmar({
    icono: 'question',
    titulo: '¿Recalcular el score de riesgo de este alumno?',
    confirmar: 'Recalcular',
  });
  if (!acepta) return;
  await conEspera(boton('btn-recalcular'), 'Calculando...', async () => {
    try {
      await recalcularRiesgo(id);
      await abrirDialogo({ icono: 'success', titulo: 'Score recalculado exitosamente.' });
      void alRecalcular();
    } catch (error) {
      await avisarFallo(error);
    }
  });
}
