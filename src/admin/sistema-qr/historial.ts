import { html } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { comoCsv, descargarCsv } from '../../runtime/csv';
import { dosLineas } from '../../runtime/dos-lineas';
import { botonPorId, porId } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { formatoDeMomento } from '../../runtime/formato/forma-propia';
import { pluralizar } from '../../runtime/formato/texto';
import { insignias } from '../../runtime/insignia';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
import { abrirFiltros } from '../../runtime/listas/filtros';
import { paginas } from '../../runtime/listas/paginas';
import { type Columna, tabla } from '../../runtime/listas/tabla';
import { type Checkin, pedirCheckins } from '../comun/datos/sistema-qr';

const POR_PAGINA = 50;
const LISTA = 'lista-historial';

let registros: Checkin[] = [];
/** Page of the list. It stays when the list is asked for anew, as far as there is one then. */
let pagina = 1;

const fechaYHora = formatoDeMomento('dd MMM yyyy, HH:mm');

/** Writes a moment: "13 oct 2026, 07:05". What is no date is shown as it came. */
const formatearFechaHora = (fecha: string): string => fechaYHora(fecha) || fecha || '-';

const puntualidad = insignias({
  '': ['A tiempo', 'ok'],
  A_TIEMPO: ['A tiempo', 'ok'],
  TOLERANCIA: ['En tolerancia', 'warn'],
  RETARDO: ['Retardo', 'bad'],
});

const columnas: Columna<Checkin>[] = [
  { titulo: 'Fecha/Hora', celda: ({ fecha }) => formatearFechaHora(fecha) },
  { papel: 'nombre', titulo: 'Alumno', celda: ({ alumno, idAlumno }) => dosLineas(alumno || 'Sin nombre', idAlumno) },
  { titulo: 'Movimiento', celda: ({ movimiento }) => (movimiento === 'ENTRADA' ? '→ Entrada' : '← Salida') },
  { titulo: 'Contexto', celda: ({ contexto }) => (contexto === 'PLANTEL' ? 'Plantel' : 'Clase') },
  { papel: 'estado', titulo: 'Estado', celda: (uno) => puntualidad(uno.puntualidad) },
  { titulo: 'Modo', celda: ({ modo }) => (modo === 'ONLINE' ? 'Online' : 'Offline') },
];

function renderizarHistorial(recibidos: Checkin[]) {
  registros = recibidos;
  const total = registros.length;
  if (!total)
    return vacio({
      title: 'No hay registros de check-in',
      description: 'Los registros aparecerán aquí cuando se proyecte un QR y los alumnos escaneen.',
    });
  pagina = Math.min(Math.max(1, pagina), Math.ceil(total / POR_PAGINA));
  const anteriores = (pagina - 1) * POR_PAGINA;
  return [
    tabla({
      columnas,
      filas: registros.slice(anteriores, anteriores + POR_PAGINA),
      clave: ({ fecha, idAlumno, movimiento }) => [fecha, idAlumno, movimiento].join(),
    }),
    total > POR_PAGINA
      ? paginas({
          pagina,
          porPagina: POR_PAGINA,
          total,
          alCambiar: (otra) => cambiarPaginaHistorial(otra - pagina),
        })
      : html`<p class="p-4 text-sm" role="status">${pluralizar(total, 'registro', 'registros')}</p>`,
  ];
}

export function cambiarPaginaHistorial(delta: number): void {
  pagina += delta;
  redibujar(porId(LISTA));
}

export const historialComoCsv = (filas: readonly Checkin[]): string =>
  comoCsv(
    ['Fecha/Hora', 'ID Alumno', 'Nombre', 'Movimiento', 'Contexto', 'Estado', 'Modo'],
    filas.map(({ fecha, idAlumno, alumno, movimiento, contexto, puntualidad, modo }) => [
      formatearFechaHora(fecha),
      idAlumno,
      alumno,
      movimiento,
      contexto,
      puntualidad,
      modo,
    ]),
  );

/** Saves the records of all pages as CSV. */
function exportarHistorial(): void {
  if (!registros.length) {
    mostrarNotificacion('No hay datos para exportar', 'error');
    return;
  }
  descargarCsv(historialComoCsv(registros), `historial_qr_${hoy()}.csv`);
}

/** Gives what loads the list of scanned codes for the chosen dates. */
export function prepararHistorial(): () => Promise<void> {
  const fechas = abrirFiltros('filtro-historial');
  function cargarHistorial() {
    fechas.aplicar();
    registros = [];
    return cargarEn(porId(LISTA), () => pedirCheckins(fechas.valores()), renderizarHistorial);
  }
  fechas.escuchar({ alPedir: cargarHistorial, alCambiar: cargarHistorial });
  botonPorId('exportar').addEventListener('click', exportarHistorial);
  return cargarHistorial;
}
