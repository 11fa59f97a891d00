import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { conEspera } from '../../../runtime/controles';
import { boton, porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { ejecutarMotor } from '../../comun/datos/motor-de-riesgo';
import { avisarFallo } from '../comun/avisar';
import { cicloElegido } from './ciclo';

async function correr(): Promise<void> {
  try {
    const { procesados, altos, criticos } = await ejecutarMotor(cicloElegido());
    await abrirDialogo({
      icono: 'success',
      titulo: 'Motor ejecutado.',
      contenido: html`<p>Procesados: ${procesados || '?'}</p><p>Alto: ${altos} | Crítico: ${criticos}</p>`,
    });
  } catch (error) {
    return avisarFallo(error, 'Error de conexión al ejecutar el motor.');
  }
  void recargar(porId('criticos'));
  void recargar(porId('ejecuciones'));
}

/** Has the risk of all students worked out anew, once somebody has agreed, and shows what came of it. */
export async function ejecutar(): Promise<void> {
  const acepta = await confirmar({
    icono: 'question',
    titulo: '¿Ejecutar el motor de riesgo para todos los alumnos activos?',
    texto: 'Esto puede tomar varios segundos.',
    confirmar: 'Ejecutar motor',
  });
  if (acepta) await conEspera(boton('btn-ejecutar-motor'), 'Procesando...', correr);
}
