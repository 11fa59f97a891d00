import { html } from 'lit-html';
import { barra } from '../../runtime/barra';
import { dosLineas } from '../../runtime/dos-lineas';
import { coincide } from '../../runtime/formato/busqueda';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { alCargar } from '../comun/datos/leer';
import { HORAS_REGLAMENTARIAS, type Prestador, pedirPadron } from '../comun/datos/servicio-social';
import { avanceDe, situacionDe, tieneEstatus } from './situacion';

const NADIE = {
  title: 'No se encontraron alumnos para este criterio de búsqueda.',
  description: '',
};

interface Acciones {
  acreditar: (prestador: Prestador) => unknown;
  liberar: (prestador: Prestador) => unknown;
  verConstancia: (prestador: Prestador) => unknown;
}

const progreso = (uno: Prestador) => html`
  <div class="min-w-36 whitespace-nowrap">${uno.horas} / ${HORAS_REGLAMENTARIAS} hrs <span class="text-ink-2">${avanceDe(uno)}%</span>
  ${barra(avanceDe(uno), situacionDe(uno).tono === 'ok' ? 'mt-1 text-action' : 'mt-1 text-warn')}</div>`;

function botones(uno: Prestador, { acreditar, liberar, verConstancia }: Acciones) {
  const { acredita, libera } = situacionDe(uno);
  if (!acredita)
    return accion({
      icono: 'workspace_premium',
      texto: 'Descargar constancia',
      leyenda: `Descargar constancia de ${uno.nombre}`,
      alPulsar: () => verConstancia(uno),
    });
  return [
    accion({
      icono: 'add',
      texto: 'Acreditar horas',
      leyenda: `Acreditar horas a ${uno.nombre}`,
      alPulsar: () => acreditar(uno),
    }),
    libera
      ? html`<button type="button" class="tesmor-btn" title="Liberar servicio" aria-label="Liberar a ${uno.nombre}" @click=${() => liberar(uno)}>Liberar</button>`
      : '',
  ];
}

const columnas = (acciones: Acciones): Columna<Prestador>[] => [
  {
    titulo: 'Alumno',
    papel: 'nombre',
    celda: ({ nombre, control, carrera }) => dosLineas(nombre, [control, carrera].filter(Boolean).join(' · ')),
  },
  { titulo: 'Dependencia receptora', celda: ({ dependencia }) => dependencia },
  { titulo: 'Programa / proyecto', celda: ({ programa }) => programa },
  { titulo: 'Progreso de horas', celda: progreso },
  {
    titulo: 'Estatus',
    papel: 'estado',
    celda(uno) {
      const { texto, tono } = situacionDe(uno);
      return insignia(texto, tono);
    },
  },
  { titulo: 'Acciones', papel: 'acciones', celda: (uno) => botones(uno, acciones) },
];

const contiene = ({ nombre, control, dependencia, carrera }: Prestador, buscado: string) =>
  coincide(buscado, nombre, control, dependencia, carrera);

/** Prepares the list of students in social service. `alRecibir` gets them all, whatever the filters leave. */
export const prepararPadron = (acciones: Acciones, alRecibir: (padron: readonly Prestador[]) => void) =>
  prepararLista<Prestador>('padron-ss', {
    filtros: 'filtros-ss',
    pedir: () => alCargar(pedirPadron(), 'Error al consultar alumnos en servicio social.'),
    aqui: { estatus: tieneEstatus, busqueda: contiene },
    alRecibir,
    clave: ({ id }) => id,
    columnas: columnas(acciones),
    cosas: 'alumnos',
    vacio: NADIE,
    sinCoincidencias: NADIE,
  });
