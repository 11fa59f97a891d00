import { html } from 'lit-html';
import { dosLineas } from '../../../runtime/dos-lineas';
import { escribir, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { esTelefono, leerTelefono } from '../../../runtime/formato/telefono';
import { insignia } from '../../../runtime/insignia';
import { accion } from '../../../runtime/listas/accion';
import { redibujar } from '../../../runtime/listas/cargar-en';
import { prepararLista } from '../../../runtime/listas/lista';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import { escucharSegmentos } from '../../../runtime/segmentos';
import { estaActivo, estaDeBaja, type Profesor } from '../../comun/datos/profesores';
import { circuloDe } from '../../comun/iniciales';
import { cargaDe } from '../carga';
import { abrirModalNuevaAsignacion } from '../editor/editor';
import { profesores } from '../listas';
import { textosDeVacio, vacioDelTodo } from '../vacios';
import { abrirModalEditarProfesor } from './alta';
import { eliminarProfesor, reactivarProfesor } from './baja';
import { verDetalleProfesor } from './ficha';

const nombreDe = ({ nombre }: Profesor) => nombre || 'Sin nombre';

const acciones = (uno: Profesor) => [
  accion({
    icono: 'visibility',
    texto: 'Ver ficha completa',
    leyenda: `Ver la ficha de ${nombreDe(uno)}`,
    alPulsar: () => verDetalleProfesor(uno.id),
  }),
  accion({
    icono: 'edit',
    texto: 'Editar profesor',
    leyenda: `Editar a ${nombreDe(uno)}`,
    alPulsar: () => abrirModalEditarProfesor(uno.id),
  }),
  estaDeBaja(uno)
    ? accion({
        icono: 'undo',
        texto: 'Reactivar profesor',
        leyenda: `Reactivar a ${nombreDe(uno)}`,
        alPulsar: () => reactivarProfesor(uno.id),
      })
    : accion({
        icono: 'block',
        texto: 'Dar de baja docente',
        leyenda: `Dar de baja a ${nombreDe(uno)}`,
        alPulsar: () => eliminarProfesor(uno.id),
      }),
];

/** Badge of a teacher's state: "ACTIVO", "INACTIVO". */
const insigniaDeEstado = (uno: Profesor) => insignia(uno.estado, estaActivo(uno) ? 'ok' : undefined);

function tarjeta(uno: Profesor) {
  const carga = cargaDe('idProfesor', uno.id);
  return html`
    <li class="ficha">
      <header>
        ${circuloDe(nombreDe(uno))}
        <div><h2>${nombreDe(uno)}</h2><p>ID: ${uno.id} • No. ${uno.numero || 'S/N'}</p></div>
        ${insigniaDeEstado(uno)}
      </header>
      <p>${uno.telefono || 'Sin teléfono'}<br>${uno.correo || 'Sin correo'}</p>
      <p>CURP: ${uno.curp || 'S/C'} • RFC: ${uno.rfc || 'S/R'}</p>
      <p><strong>${carga?.materias ?? '--'} materia(s) en ${carga?.grupos ?? '--'} grupo(s)</strong>${carga?.salvedad && ` · ${carga.salvedad}`}</p>
      <footer>${acciones(uno)}
        <button type="button" class="tesmor-btn" aria-label="Asignar materia a ${nombreDe(uno)}" @click=${() => abrirModalNuevaAsignacion(uno.id)}>+ Asignar</button>
      </footer>
    </li>`;
}

const columnas: Columna<Profesor>[] = [
  { papel: 'nombre', titulo: 'Profesor', celda: (uno) => dosLineas(nombreDe(uno), `ID: ${uno.id}`) },
  { titulo: 'Nro. Empleado', celda: ({ numero }) => numero || 'S/N' },
  { titulo: 'CURP / RFC', celda: ({ curp, rfc }) => dosLineas(curp || 'Sin CURP', rfc || 'Sin RFC') },
  {
    titulo: 'Contacto',
    celda: ({ telefono, correo }) =>
      html`<div class="wrap-anywhere">${telefono || 'Sin teléfono'}<br>${correo || 'Sin correo'}</div>`,
  },
  {
    titulo: 'Carga actual',
    celda({ id }) {
      const carga = cargaDe('idProfesor', id);
      return dosLineas(`${carga?.materias ?? '--'} mat. / ${carga?.grupos ?? '--'} gru.`, carga?.salvedad ?? '');
    },
  },
  { papel: 'estado', titulo: 'Estado', celda: insigniaDeEstado },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (uno) => [
      ...acciones(uno),
      accion({
        icono: 'add',
        texto: 'Asignar materia',
        leyenda: `Asignar materia a ${nombreDe(uno)}`,
        alPulsar: () => abrirModalNuevaAsignacion(uno.id),
      }),
    ],
  },
];

/** Tells whether a whole number was written, and is this one: people paste "+52 55 1234 5678". */
const esSuTelefono = (escrito: string, telefono: string) =>
  esTelefono(leerTelefono(escrito)) && leerTelefono(escrito) === leerTelefono(telefono);

const NINGUNO = 'No se encontraron profesores';

/** Prepares the list of all teachers, also those who have left. */
export function prepararDirectorio(): void {
  let enTabla = false;
  escucharSegmentos('vista-profesores', (vista) => {
    enTabla = vista === 'tabla';
    redibujar(porId('directorio-profesores'));
  });
  prepararLista<Profesor>('directorio-profesores', {
    filtros: 'filtros-profesores',
    pedir: profesores.traer,
    aqui: {
      buscar: ({ nombre, numero, telefono, curp, rfc }, escrito) =>
        coincide(escrito, nombre, numero, telefono, curp, rfc) || esSuTelefono(escrito, telefono),
    },
    alRecibir: (_, quedan) => escribir('total-profesores-badge', quedan.length),
    clave: ({ id }) => id,
    dibujar: (visibles) =>
      enTabla
        ? tabla({ columnas, filas: visibles, clave: ({ id }) => id })
        : html`<ul class="fichas">${visibles.map(tarjeta)}</ul>`,
    cosas: 'profesores',
    vacio: vacioDelTodo(NINGUNO),
    sinCoincidencias: textosDeVacio(NINGUNO),
  });
}
