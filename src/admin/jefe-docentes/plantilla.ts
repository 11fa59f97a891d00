import { html } from 'lit-html';
import { barra } from '../../runtime/barra';
import { dosLineas } from '../../runtime/dos-lineas';
import { coincide } from '../../runtime/formato/busqueda';
import { pluralizar } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { pedirClasesDeHoy } from '../comun/datos/jefatura';
import { alCargar } from '../comun/datos/leer';
import { estaDeBaja, type Profesor, pedirProfesores } from '../comun/datos/profesores';
import { jornadaDe } from './clases-hoy';

export type Docente = Pick<Profesor, 'id' | 'nombre' | 'correo' | 'estado' | 'materias' | 'horas'> &
  ReturnType<typeof jornadaDe>;

/** Asks for the roster. Without today's classes it still says who teaches what. */
async function pedirPlantilla(): Promise<Docente[]> {
  const [profesores, clases] = await Promise.all([
    pedirProfesores(),
    pedirClasesDeHoy().catch((error) => {
      console.warn('[JefeDocentes] Plantilla sin clases de hoy:', error);
      return [];
    }),
  ]);
  return profesores.map(({ id, numero, nombre, correo, estado, materias, horas }, lugar) => ({
    id: id || numero || `PROF${lugar}`,
    nombre: nombre || 'Docente',
    correo,
    estado,
    materias,
    horas,
    ...jornadaDe(id, clases),
  }));
}

function tonoDeCumplimiento(porcentaje: number): 'ok' | 'warn' | 'bad' {
  if (porcentaje >= 90) return 'ok';
  return porcentaje >= 70 ? 'warn' : 'bad';
}

const cumplimiento = ({ cumplimiento: porcentaje }: Docente) =>
  porcentaje === undefined
    ? '—'
    : html`<div class="min-w-20 text-${tonoDeCumplimiento(porcentaje)}-ink">${porcentaje}%${barra(porcentaje, 'mt-1')}</div>`;

const enlace = (href: string, texto: string, nombre: string, dibujo: 'calendar_month' | 'assignment_ind') => html`
  <a class="tesmor-btn is-quiet is-icon" href=${href} title=${texto} aria-label="${texto} de ${nombre}">${icono(dibujo)}</a>`;

const COLUMNAS: Columna<Docente>[] = [
  {
    titulo: 'Profesor',
    papel: 'nombre',
    celda: (docente) =>
      dosLineas(docente.nombre, [estaDeBaja(docente) && 'Inactivo', docente.correo].filter(Boolean).join(' · ')),
  },
  { titulo: 'Materias activas', celda: ({ materias }) => pluralizar(materias, 'asignatura', 'asignaturas') },
  { titulo: 'Carga semanal', celda: ({ horas }) => `${horas} hrs / semana` },
  { titulo: 'Cumplimiento hoy', celda: cumplimiento },
  { titulo: 'Último pase', celda: ({ ultimoPase }) => ultimoPase ?? 'Sin registro' },
  {
    titulo: 'Acciones',
    papel: 'acciones',
    celda: ({ id, nombre }) => [
      enlace(`/admin/horarios-clases.html?profesor=${encodeURIComponent(id)}`, 'Ver horario', nombre, 'calendar_month'),
      enlace('/admin/asignaciones.html', 'Ver asignaciones', nombre, 'assignment_ind'),
    ],
  },
];

const NADIE = { title: 'No se encontraron profesores que coincidan con la búsqueda.', description: '' };

/** Prepares the list of the school's teachers. `alRecibir` gets them all, whatever is searched for. */
export const prepararPlantilla = (alRecibir: (docentes: readonly Docente[]) => void) =>
  prepararLista<Docente>('plantilla-docente', {
    filtros: 'filtros-plantilla',
    pedir: () => alCargar(pedirPlantilla(), 'Error al consultar plantilla de profesores.'),
    aqui: {
      busqueda: ({ nombre, correo }, buscado) => coincide(buscado, nombre, correo),
    },
    alRecibir,
    clave: ({ id }) => id,
    columnas: COLUMNAS,
    cosas: 'docentes',
    vacio: NADIE,
    sinCoincidencias: NADIE,
  });
