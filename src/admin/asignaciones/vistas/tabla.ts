import { html } from 'lit-html';
import { dosLineas } from '../../../runtime/dos-lineas';
import { escribirGrado } from '../../../runtime/formato/grado';
import { insignia } from '../../../runtime/insignia';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import type { Asignacion } from '../../comun/datos/asignaciones';
import { insigniaDeBaja, insigniaDeSalvedad } from '../vigencia';
import { acciones } from './acciones';

const gradoDe = ({ grado, idGrado }: Asignacion) => grado || (idGrado && escribirGrado(idGrado, '° Sem.'));

const TEXTOS = { ver: 'Ver detalles completos', horario: 'Programar horario', eliminar: 'Eliminar' };

const columnas: Columna<Asignacion>[] = [
  { papel: 'nombre', titulo: 'Profesor', celda: (una) => html`${una.profesor || 'N/A'} ${insigniaDeBaja(una)}` },
  {
    titulo: 'Materia',
    celda: (una) => dosLineas(una.materia || 'N/A', [gradoDe(una), una.clave].filter(Boolean).join(' · ')),
  },
  { titulo: 'Grupo', celda: ({ grupo }) => grupo },
  { titulo: 'Turno', celda: ({ turno }) => turno || 'N/A' },
  { titulo: 'Horas programadas', celda: ({ horas }) => `${horas} hrs` },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: (una) => insigniaDeSalvedad(una) || insignia('Activa', 'ok'),
  },
  { papel: 'acciones', titulo: 'Acciones', celda: (una) => acciones(una, TEXTOS) },
];

export const tablaDeAsignaciones = (filas: readonly Asignacion[]) => tabla({ columnas, filas, clave: ({ id }) => id });
