import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { dosLineas } from '../../runtime/dos-lineas';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import type { Columna } from '../../runtime/listas/tabla';
import { borrarHorarioPlantel, type HorarioPlantel } from '../comun/datos/horarios-plantel';
import { conError } from '../comun/horarios/fallo';
import { formatTime } from '../comun/horarios/horas';

export const columnas: Columna<HorarioPlantel>[] = [
  {
    papel: 'nombre',
    titulo: 'Grupo / turno',
    celda: ({ grado, grupo, turno }) =>
      dosLineas(`${grado || 'Sin grado'} ${grupo || 'Sin grupo'}`, turno || 'Sin turno'),
  },
  { titulo: 'Día', celda: ({ dia }) => dia || 'Sin día' },
  {
    titulo: 'Jornada',
    celda: ({ entrada, salida }) =>
      html`<span class="whitespace-nowrap">${insignia(formatTime(entrada), 'info')} – ${insignia(formatTime(salida), 'ok')}</span>`,
  },
];

/** "3° A (Matutino) - Lunes" */
export const llamar = ({ grado, grupo, turno, dia }: HorarioPlantel): string => `${grado} ${grupo} (${turno}) - ${dia}`;

/** Asks first. A refusal is told in the question. */
export async function eliminar(horario: HorarioPlantel, alEliminar: () => unknown): Promise<void> {
  const { id, entrada, salida } = horario;
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: '¿Eliminar este horario?',
    texto: `${llamar(horario)}, de ${formatTime(entrada)} a ${formatTime(salida)}. Esta acción no se puede deshacer.`,
    confirmar: 'Sí, eliminar',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: async () => void (await conError(borrarHorarioPlantel(id))),
  });
  if (!confirmado) return;
  alEliminar();
  await abrirDialogo({
    icono: 'success',
    titulo: 'Eliminado',
    texto: 'Horario eliminado correctamente',
    confirmar: false,
    cierraEn: 2000,
  });
}

export const VACIO = {
  icon: icono('schedule'),
  title: 'No hay horarios registrados',
  description: 'No se encontraron horarios de entrada/salida para el plantel con los filtros actuales.',
  actionText: 'Registrar Horario',
};
