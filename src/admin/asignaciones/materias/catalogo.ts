import { html } from 'lit-html';
import { dosLineas } from '../../../runtime/dos-lineas';
import { escribir, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { insignia } from '../../../runtime/insignia';
import { accion } from '../../../runtime/listas/accion';
import { redibujar } from '../../../runtime/listas/cargar-en';
import { prepararLista } from '../../../runtime/listas/lista';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import { escucharSegmentos } from '../../../runtime/segmentos';
import type { Materia } from '../../comun/datos/materias';
import { cargaDe } from '../carga';
import { abrirModalNuevaAsignacion } from '../editor/editor';
import { materias } from '../listas';
import { textosDeVacio, vacioDelTodo } from '../vacios';
import { verDetalleMateria } from './ficha';

function tarjeta(una: Materia) {
  const carga = cargaDe('idMateria', una.id);
  return html`
    <li class="ficha">
      <header>
        <div><p>${insignia(una.clave || 'CLV', 'info')} Grado: ${una.idGrado || 'General'}</p><h2>${una.nombre}</h2></div>
      </header>
      <p>${una.descripcion || 'Sin descripción curricular registrada'}</p>
      <p>Impartida por: <strong>${carga ? carga.docentes.join(', ') || 'Sin docente asignado' : '--'}</strong><br>
        En ${carga?.grupos ?? '--'} grupo(s)${carga?.salvedad && ` · ${carga.salvedad}`}</p>
      <footer>
        <button type="button" class="tesmor-btn" aria-label="Ver ficha de ${una.nombre}" @click=${() => verDetalleMateria(una.id)}>Ver ficha</button>
        <button type="button" class="tesmor-btn" aria-label="Asignar docente a ${una.nombre}" @click=${() => abrirModalNuevaAsignacion('', una.id)}>+ Asignar Docente</button>
      </footer>
    </li>`;
}

const columnas: Columna<Materia>[] = [
  {
    papel: 'nombre',
    titulo: 'Materia',
    celda: ({ nombre, descripcion }) => dosLineas(nombre, descripcion || 'Sin descripción'),
  },
  { titulo: 'Clave', celda: ({ clave }) => clave || 'CLV' },
  { titulo: 'Grado / Semestre', celda: ({ idGrado }) => `Grado ${idGrado || 'General'}` },
  { titulo: 'Docentes', celda: ({ id }) => `${cargaDe('idMateria', id)?.docentes.length ?? '--'} docente(s)` },
  {
    titulo: 'Grupos',
    celda({ id }) {
      const carga = cargaDe('idMateria', id);
      return dosLineas(`${carga?.grupos ?? '--'} grupo(s)`, carga?.salvedad ?? '');
    },
  },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (una) => [
      accion({
        icono: 'visibility',
        texto: 'Ver ficha de materia',
        leyenda: `Ver ficha de ${una.nombre}`,
        alPulsar: () => verDetalleMateria(una.id),
      }),
      accion({
        icono: 'add',
        texto: 'Asignar docente',
        leyenda: `Asignar docente a ${una.nombre}`,
        alPulsar: () => abrirModalNuevaAsignacion('', una.id),
      }),
    ],
  },
];

const NINGUNA = 'No se encontraron materias';

/** Prepares the list of the curriculum's subjects. */
export function prepararCatalogo(): void {
  let enTabla = false;
  escucharSegmentos('vista-materias', (vista) => {
    enTabla = vista === 'tabla';
    redibujar(porId('catalogo-materias'));
  });
  prepararLista<Materia>('catalogo-materias', {
    filtros: 'filtros-materias',
    pedir: materias.traer,
    aqui: {
      buscar: ({ nombre, clave }, escrito) => coincide(escrito, nombre, clave),
      grado: ({ idGrado }, elegido) => idGrado === elegido,
    },
    alRecibir: (_, quedan) => escribir('total-materias-badge', quedan.length),
    clave: ({ id }) => id,
    dibujar: (visibles) =>
      enTabla
        ? tabla({ columnas, filas: visibles, clave: ({ id }) => id })
        : html`<ul class="fichas">${visibles.map(tarjeta)}</ul>`,
    cosas: 'materias',
    vacio: vacioDelTodo(NINGUNA),
    sinCoincidencias: textosDeVacio(NINGUNA),
  });
}
