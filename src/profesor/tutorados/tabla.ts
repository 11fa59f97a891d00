import { html } from 'lit-html';
import { dosLineas } from '../../runtime/dos-lineas';
import { porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { escribirCifra } from '../../runtime/formato/cifra';
import { pluralizar } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import { accion } from '../../runtime/listas/accion';
import { type Lista, prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import type { Tutorado } from '../comun/datos/tutorados';
import { tintaDeRiesgo } from '../comun/riesgo';
import { abrirFichaAlumno, enlaceAlChat, inicialDe } from './ficha';

const NIVELES = new Map([
  ['CRITICO', 'Crítico'],
  ['ALTO', 'Alto'],
  ['MEDIO', 'Medio'],
  ['BAJO', 'Bajo'],
]);

const nivelDe = ({ nivel }: Tutorado) => nivel.toUpperCase() || 'SIN_RIESGO';

function insigniaDeRiesgo(alumno: Tutorado) {
  const nombre = NIVELES.get(nivelDe(alumno));
  const texto = nombre ? `${nombre} (${alumno.puntos} pts)` : 'Sin riesgo';
  return html`<span class="tesmor-badge ${tintaDeRiesgo(nivelDe(alumno))}">${texto}</span>`;
}

/** Gives the colour of an attendance: the lower it is, the more it stands out. */
export const tintaDeAsistencia = (porcentaje: number, buena: string) =>
  porcentaje >= 85 ? buena : porcentaje >= 75 ? 'text-warn-ink' : 'text-bad-ink font-bold';

const asistencia = (porcentaje: number | undefined, buena: string) =>
  porcentaje === undefined
    ? '—'
    : html`<span class=${tintaDeAsistencia(porcentaje, buena)}>${escribirCifra(porcentaje, '%')}</span>`;

const chat = (alumno: Tutorado) =>
  alumno.idTutor
    ? html`<a class="tesmor-btn is-quiet w-auto! px-3!" href=${enlaceAlChat(alumno)} title="Enviar mensaje al tutor" aria-label="Chat con el tutor de ${alumno.nombre}">${icono('forum')}Chat</a>`
    : html`<button type="button" class="tesmor-btn is-quiet w-auto! px-3!" disabled>Sin tutor</button>`;

const COLUMNAS: Columna<Tutorado>[] = [
  {
    papel: 'nombre',
    titulo: 'Alumno',
    celda: (alumno) => html`<div class="flex items-center gap-3">
      <span class="grid size-9 flex-none place-items-center rounded-full bg-sunken text-ink-2" aria-hidden="true">${inicialDe(alumno)}</span>
      ${dosLineas(alumno.nombre, `No. ${alumno.control}`)}</div>`,
  },
  { titulo: 'Plantel', celda: ({ plantel }) => asistencia(plantel, 'text-ok-ink') },
  { titulo: 'Clases', celda: ({ clases }) => asistencia(clases, 'text-action-ink') },
  {
    titulo: 'Inasistencias',
    celda: ({ faltas, retardos }) =>
      html`<div><span class=${faltas ? 'text-bad-ink' : ''}>${pluralizar(faltas, 'falta', 'faltas')}</span><span class="block text-xs text-ink-2">${pluralizar(retardos, 'retardo', 'retardos')}</span></div>`,
  },
  { papel: 'estado', titulo: 'Alerta temprana', celda: insigniaDeRiesgo },
  {
    titulo: 'Tutor',
    celda: ({ tutor, telefonoTutor }) => dosLineas(tutor || 'Sin tutor vinculado', telefonoTutor || 'Sin teléfono'),
  },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (alumno) => [
      chat(alumno),
      accion({
        icono: 'visibility',
        texto: 'Ver ficha del alumno',
        leyenda: `Ver ficha de ${alumno.nombre}`,
        alPulsar: () => abrirFichaAlumno(alumno),
      }),
    ],
  },
];

let delGrupo: Tutorado[] = [];

export const alumnoDelGrupo = (id: string | number): Tutorado | undefined =>
  delGrupo.find((alumno) => alumno.id === String(id).trim());

let lista: Lista<Tutorado> | undefined;

const prepararAlumnos = () =>
  prepararLista<Tutorado>('alumnos', {
    filtros: 'filtros',
    pedir: async () => delGrupo,
    aqui: {
      nivel: (alumno, nivel) => nivelDe(alumno) === nivel,
      buscado: ({ nombre, control, tutor }, buscado) => coincide(buscado, nombre, control, tutor),
    },
    clave: ({ id }) => id,
    cosas: 'alumnos',
    columnas: COLUMNAS,
    vacio: { title: 'El grupo no tiene alumnos', description: 'Aparecerán aquí cuando control escolar los inscriba.' },
    sinCoincidencias: { title: 'No se encontraron alumnos para este criterio de búsqueda.', description: '' },
  });

/** Shows a group's students, and ends a search. */
export function mostrarAlumnos(alumnos: Tutorado[]): void {
  delGrupo = alumnos;
  porId('filtros', HTMLFormElement).reset();
  if (lista) void lista.consultar();
  else lista = prepararAlumnos();
}
