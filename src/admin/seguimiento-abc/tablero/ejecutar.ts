import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { ejecutarMotor } from '../../comun/datos/motor-de-riesgo';
import { mandar } from '../comun/mandar';
import { cicloElegido } from './ciclo';

/** Has the risk of all students worked out anew, once somebody has agreed, and shows what came of it. */
export async function ejecutar(): Promise<void> {
  const acepta = await confirmar({
    icono: 'question',
    titulo: '¿Ejecutar el motor de riesgo para todos los alumnos activos?',
    texto: 'Esto puede tomar varios segundos.',
    confirmar: 'Ejecutar motor',
  });
  if (!acepta) return;
  const resumen = await mandar('btn-ejecutar-motor', {
    mientras: 'Procesando...',
    enviar: () => ejecutarMotor(cicloElegido()),
    siNadieContesta: 'Error de conexión al ejecutar el motor.',
  });
  if (!resumen) return;
  const { procesados, altos, criticos } = resumen;
  await abrirDialogo({
    icono: 'success',
    titulo: 'Motor ejecutado.',
    contenido: html`<p>Procesados: ${procesados || '?'}</p><p>Alto: ${altos} | Crítico: ${criticos}</p>`,
  });
  void recargar(porId('criticos'));
  void recargar(porId('ejecuciones'));
}
