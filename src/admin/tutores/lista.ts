import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { porId } from '../../runtime/elementos';
import { leerTelefono } from '../../runtime/formato/telefono';
import { pluralizar } from '../../runtime/formato/texto';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { type CifrasDeTutores, pedirTutores, type Tutor } from '../comun/datos/tutores';

const POR_PAGINA = 15;

const VISTAS: Record<string, (tutor: Tutor) => boolean> = {
  'con-alumnos': ({ hijos }) => hijos.length > 0,
  'sin-alumnos': ({ hijos }) => hijos.length === 0,
  activos: ({ activo }) => activo,
  inactivos: ({ activo }) => !activo,
};

/** Chooses what the list shows, as its chips do. */
function seleccionarChip(vista: string): void {
  const chips = [...porId('quick-filter-chips').querySelectorAll('input')];
  (chips.find(({ value }) => value === vista) ?? chips[0])?.click();
}

function mostrarCifras({ tutores, activos, vinculos, conAlumnos }: CifrasDeTutores): void {
  render(
    tiraDeCifras([
      { leyenda: 'Vínculos', valor: vinculos, detalle: 'Asignaciones' },
      {
        leyenda: 'Total tutores',
        valor: tutores,
        detalle: 'Padrón',
        ayuda: 'Ver todos los tutores',
        alPulsar: () => seleccionarChip(''),
      },
      {
        leyenda: 'Activos',
        valor: activos,
        detalle: 'Vigentes',
        ayuda: 'Filtrar tutores activos',
        alPulsar: () => seleccionarChip('activos'),
      },
      {
        leyenda: 'Con alumnos',
        valor: conAlumnos,
        detalle: 'Con dependientes',
        ayuda: 'Filtrar tutores con alumnos vinculados',
        alPulsar: () => seleccionarChip('con-alumnos'),
      },
    ]),
    porId('cifras'),
  );
}

interface Acciones {
  registrar: () => void;
  verHijos: (tutor: Tutor) => unknown;
  vincular: (tutor: Tutor) => unknown;
  editar: (tutor: Tutor) => unknown;
  eliminar: (tutor: Tutor) => unknown;
}

const nombreDe = ({ completo }: Tutor) => completo || 'tutor';

const columnas = ({ verHijos, vincular, editar, eliminar }: Acciones): Columna<Tutor>[] => [
  { papel: 'nombre', titulo: 'Tutor', celda: ({ completo }) => completo },
  {
    titulo: 'Teléfono',
    celda: ({ telefono, telefonoDeCuenta }) =>
      telefonoDeCuenta
        ? html`<span>${telefono}<span class="block text-sm text-ink-2">Entra con ${telefonoDeCuenta}</span></span>`
        : telefono,
  },
  { titulo: 'Correo electrónico', celda: ({ email }) => html`<span class="wrap-anywhere">${email || '—'}</span>` },
  {
    titulo: 'Alumnos vinculados',
    celda: (tutor) => html`
      <button type="button" class="tesmor-btn is-quiet ${tutor.hijos.length ? '' : 'opacity-70'}"
        aria-label="Ver ${pluralizar(tutor.hijos.length, 'alumno vinculado', 'alumnos vinculados')} a ${tutor.completo || 'este tutor'}"
        @click=${() => verHijos(tutor)}>Ver (${tutor.hijos.length})</button>`,
  },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: ({ activo }) => (activo ? insignia('Activo', 'ok') : insignia('Inactivo', 'bad')),
  },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (tutor) => [
      accion({
        icono: 'person_add',
        texto: 'Vincular alumno',
        leyenda: `Vincular alumno a ${nombreDe(tutor)}`,
        permiso: 'tutores_agregar',
        alPulsar: () => vincular(tutor),
      }),
      accion({
        icono: 'edit',
        texto: 'Editar tutor',
        leyenda: `Editar datos de ${nombreDe(tutor)}`,
        permiso: 'tutores_agregar',
        alPulsar: () => editar(tutor),
      }),
      accion({
        icono: 'delete',
        texto: 'Eliminar tutor',
        leyenda: `Eliminar a ${nombreDe(tutor)}`,
        permiso: 'tutores_agregar',
        alPulsar: () => eliminar(tutor),
      }),
    ],
  },
];

export function prepararTutores(acciones: Acciones) {
  const cifrasDe = new WeakMap<readonly Tutor[], CifrasDeTutores>();
  mostrarCifras({});
  const ninguno = {
    title: 'No se encontraron tutores con los filtros seleccionados',
    description: 'Puedes ajustar o limpiar los filtros activos, o registrar un nuevo tutor en el padrón escolar.',
    actionText: 'Registrar tutor',
    onAction: acciones.registrar,
    permiso: 'tutores_agregar',
  };
  return prepararLista<Tutor>('tutores', {
    filtros: 'filtros',
    async pedir(filtros) {
      const telefonoTutor = leerTelefono(filtros.telefonoTutor); // people paste "+52 55 1234 5678"
      const { tutores, cifras } = await pedirTutores({ ...filtros, telefonoTutor });
      cifrasDe.set(tutores, cifras);
      return tutores;
    },
    aqui: { vista: (tutor, vista) => VISTAS[vista]?.(tutor) ?? true },
    alRecibir: (tutores) => mostrarCifras(cifrasDe.get(tutores) ?? {}),
    clave: ({ id }) => id,
    columnas: columnas(acciones),
    cosas: 'tutores',
    porPagina: POR_PAGINA,
    vacio: ninguno,
    sinCoincidencias: ninguno,
  });
}
