import { html } from 'lit-html';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { ejecutarMotor } from '../../comun/datos/motor-de-riesgo';
import { cicloElegido } from './ciclo';

/** Has the risk of all students worked out anew, once somebody has agreed, and shows what came of it. */
export const ejecutar = () =>
  preguntarYHacer({
    icono: 'question',
    titulo: '¿Ejecutar el motor de riesgo para todos los alumnos activos?',
    texto: 'Esto puede tomar varios segundos.',
    confirmar: 'Ejecutar motor',
    mientras: ['Procesando...'],
    hacer: () => ejecutarMotor(cicloElegido()),
    hecho: ({ procesados, altos, criticos }) => ({
      titulo: 'Motor ejecutado.',
      contenido: html`<p>Procesados: ${procesados || '?'}</p><p>Alto: ${altos} | Crítico: ${criticos}</p>`,
    }),
    alTerminar() {
      void recargar(porId('criticos'));
      void recargar(porId('ejecuciones'));
    },
  });
