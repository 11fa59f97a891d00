import { html, type TemplateResult } from 'lit-html';
import { dosLineas } from '../../runtime/dos-lineas';
import { nombrarGrupo, nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { escribirHora } from '../../runtime/formato/hora-escolar';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import type { Columna } from '../../runtime/listas/tabla';
import type { HorarioClase } from '../comun/datos/horarios-clases';

/** Keeps a cell on one line, unless it is far too long for that. */
const enUnaLinea = (contenido: TemplateResult) => html`<div class="w-max max-w-36 wrap-anywhere">${contenido}</div>`;

export const columnas: Columna<HorarioClase>[] = [
  {
    papel: 'nombre',
    titulo: 'Materia / clave',
    celda: ({ materia, clave, ciclo }) =>
      dosLineas(materia || 'Sin materia', [clave, ciclo].filter(Boolean).join(' · ')),
  },
  {
    titulo: 'Docente / grupo',
    celda: (clase) => dosLineas(clase.profesor || 'Sin profesor', `${nombrarGrupo(clase)} (${clase.turno})`),
  },
  {
    titulo: 'Día y horario',
    celda: ({ dia, inicio, fin }) => enUnaLinea(dosLineas(dia, `${escribirHora(inicio)} - ${escribirHora(fin)}`)),
  },
  { titulo: 'Aula', celda: ({ aula }) => (aula ? enUnaLinea(insignia(aula)) : 'Sin aula') },
];

/** Names a class: "Física - Ana Ruiz (3° A Matutino) - Lunes". */
export const llamar = (clase: HorarioClase): string =>
  [`${clase.materia} - ${clase.profesor} (${nombrarGrupoYTurno(clase)})`, clase.dia, clase.ciclo]
    .filter(Boolean)
    .join(' - ');

export const VACIO = {
  icon: icono('event_note'),
  title: 'No hay horarios de clases que coincidan',
  description:
    'No se encontraron sesiones para los filtros seleccionados o aún no se han programado horarios para este ciclo.',
  actionText: 'Programar clase ahora',
};
