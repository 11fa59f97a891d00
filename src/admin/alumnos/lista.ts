import { html } from 'lit-html';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { dejoLaEscuela, type Expediente, esHuerfano, pedirExpedientes } from '../comun/datos/alumnos';
import { bastanLosFiltros, buscaSinTutor, SIN_TUTOR, unirEstados } from './filtros';
import { recordarLista } from './regreso';

/** Longest list of students that is shown. Where the school has more, the list says so. */
export const TOPE_DEL_PADRON = 2000;

const esActivo = ({ estado }: Expediente) => estado.toLowerCase() === 'activo';

const situacion = (alumno: Expediente) =>
  esHuerfano(alumno)
    ? insignia('Huérfano', 'bad', 'warning')
    : insignia(alumno.estado || 'N/A', esActivo(alumno) ? 'ok' : 'bad');

const nombreDe = ({ nombre }: Expediente) => nombre || 'Sin nombre';

function registrarHuella({ id, control }: Expediente): void {
  recordarLista();
  location.assign(`/admin/Biometria/registro-huella.html?${new URLSearchParams({ id, nro: control })}`);
}

interface Acciones {
  promover: () => unknown;
  darDeBaja: (alumnos: Expediente[]) => unknown;
  reasignar: (alumno: Expediente) => unknown;
  verDetalles: (alumno: Expediente) => unknown;
  editar: (alumno: Expediente) => unknown;
  eliminar: (alumno: Expediente) => unknown;
}

const columnas = ({ reasignar, verDetalles, editar, eliminar }: Acciones): Columna<Expediente>[] => [
  { papel: 'orden', titulo: '#', celda: (_, lugar) => lugar },
  { papel: 'nombre', titulo: 'Nombre completo', celda: nombreDe },
  { titulo: 'No. control', celda: ({ control }) => control },
  {
    titulo: 'Grado y grupo',
    celda({ grado, grupo }) {
      const clase = [grado.nombre, grupo.nombre].filter(Boolean).join(' - ');
      return clase && html`<span class="@min-[1000px]:whitespace-nowrap">${clase}</span>`;
    },
  },
  { titulo: 'Turno', celda: ({ turno }) => turno.nombre },
  { papel: 'estado', titulo: 'Estado', celda: situacion },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (alumno) => [
      esHuerfano(alumno) || dejoLaEscuela(alumno)
        ? accion({
            icono: 'assignment_ind',
            texto: 'Reasignar grupo y turno',
            leyenda: `Reasignar grupo y turno a ${nombreDe(alumno)}`,
            permiso: 'alumnos_editar',
            alPulsar: () => reasignar(alumno),
          })
        : '',
      accion({
        icono: 'visibility',
        texto: 'Ver detalles',
        leyenda: `Ver detalles de ${nombreDe(alumno)}`,
        alPulsar: () => verDetalles(alumno),
      }),
      accion({
        icono: 'edit',
        texto: 'Editar',
        leyenda: `Editar datos de ${nombreDe(alumno)}`,
        permiso: 'alumnos_editar',
        alPulsar: () => editar(alumno),
      }),
      accion({
        icono: 'delete',
        texto: 'Eliminar',
        leyenda: `Eliminar a ${nombreDe(alumno)}`,
        permiso: 'alumnos_eliminar',
        alPulsar: () => eliminar(alumno),
      }),
      accion({
        icono: 'fingerprint',
        texto: 'Registrar huella',
        leyenda: `Registrar huella de ${nombreDe(alumno)}`,
        alPulsar: () => registrarHuella(alumno),
      }),
    ],
  },
];

const estaCortada = (recibidos: readonly Expediente[]) => html`
  ${
    recibidos.length < TOPE_DEL_PADRON || buscaSinTutor()
      ? ''
      : html`<p class="tesmor-notice is-mute m-4" role="status">${icono('info')}Se muestran los primeros 2,000 alumnos. Usa los filtros para encontrar a los demás.</p>`
  }`;

/** Prepares the list of the school's students. */
export function prepararAlumnos(acciones: Acciones) {
  const ninguno = {
    title: 'No se encontraron alumnos con los criterios seleccionados',
    description: 'Intenta ajustar los filtros de búsqueda o restablecerlos.',
  };
  const lista = prepararLista<Expediente>('alumnos', {
    filtros: 'filtros',
    // The server doesn't know who lacks a guardian: they are found among all students.
    pedir: (filtros) => pedirExpedientes(filtros, buscaSinTutor() ? undefined : TOPE_DEL_PADRON),
    aqui: { vista: ({ idTutor, tutorNombre }, vista) => vista !== SIN_TUTOR || !(idTutor || tutorNombre) },
    clave: ({ id }) => id,
    columnas: columnas(acciones),
    alerta: esHuerfano,
    cosas: 'alumnos',
    lote: {
      nombre: nombreDe,
      cuenta: ['alumno seleccionado', 'alumnos seleccionados'],
      botones: (elegidos) => html`
        <button type="button" class="tesmor-btn" data-permission="alumnos_editar" @click=${() => acciones.promover()}>Promover</button>
        <button type="button" class="tesmor-btn is-danger" data-permission="alumnos_eliminar" @click=${() => acciones.darDeBaja(elegidos)}>Eliminar</button>`,
    },
    guia: {
      title: 'Aplica filtros para consultar alumnos',
      description: html`Para optimizar la velocidad del sistema en planteles con matrícula amplia, selecciona un grado, grupo o turno, o escribe en el buscador y haz clic en <strong>Consultar</strong>.`,
      actionText: 'Ver registros generales',
      basta: bastanLosFiltros,
    },
    vacio: ninguno,
    sinCoincidencias: ninguno,
    alPie: estaCortada,
  });
  unirEstados(lista.consultar);
  return lista;
}
