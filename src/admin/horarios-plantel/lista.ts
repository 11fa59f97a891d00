import { html } from 'lit-html';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { dosLineas } from '../../runtime/dos-lineas';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { escribirHora } from '../../runtime/formato/hora-escolar';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import type { Columna } from '../../runtime/listas/tabla';
import { borrarHorarioPlantel, type HorarioPlantel } from '../comun/datos/horarios-plantel';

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
      html`<span class="whitespace-nowrap">${insignia(escribirHora(entrada), 'info')} – ${insignia(escribirHora(salida), 'ok')}</span>`,
  },
];

/** Names a school day: "3° A (Matutino) - Lunes". */
export const llamar = (horario: HorarioPlantel): string =>
  `${nombrarGrupo(horario)} (${horario.turno}) - ${horario.dia}`;

export function eliminar(horario: HorarioPlantel, alEliminar: () => unknown): Promise<boolean> {
  const { id, entrada, salida } = horario;
  return preguntarYHacer({
    titulo: '¿Eliminar este horario?',
    texto: `${llamar(horario)}, de ${escribirHora(entrada)} a ${escribirHora(salida)}. Esta acción no se puede deshacer.`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => borrarHorarioPlantel(id),
    siFalla: 'Error',
    hecho: { titulo: 'Eliminado', texto: 'Horario eliminado correctamente', cierraEn: 2000 },
    alTerminar: alEliminar,
  });
}

export const VACIO = {
  icon: icono('schedule'),
  title: 'No hay horarios registrados',
  description: 'No se encontraron horarios de entrada/salida para el plantel con los filtros actuales.',
  actionText: 'Registrar Horario',
};
