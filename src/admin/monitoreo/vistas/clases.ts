import { html } from 'lit-html';
import { debounce } from '../../../runtime/debounce';
import { campoPorId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { formatearHora } from '../../../runtime/formato/hora';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import type { Columna } from '../../../runtime/listas/tabla';
import type { ClaseVigilada } from '../../comun/datos/monitoreo';
import { enviarRecordatorioDocente } from '../acciones/recordatorio';
import { aulaEnTabla } from '../aula';
import { ponerFilas } from './tabla';

const horarioDe = ({ horaInicio, horaFin }: ClaseVigilada) =>
  `${formatearHora(horaInicio)} - ${formatearHora(horaFin)}`;

/** Keeps a time or a room on one line. */
const enUnaLinea = (texto: unknown) => html`<span class="whitespace-nowrap">${texto}</span>`;

export const columnaDeHorario: Columna<ClaseVigilada> = {
  titulo: 'Horario',
  celda: (clase) => enUnaLinea(horarioDe(clase)),
};

export const columnaDeSalon = (titulo: string, siFalta: string): Columna<ClaseVigilada> => ({
  titulo,
  celda: ({ salon }) => enUnaLinea(salon || siFalta),
});

export const columnaDeAviso = (texto: string): Columna<ClaseVigilada> => ({
  titulo: 'Acción directiva',
  papel: 'acciones',
  celda: (clase) => html`
    <button type="button" class="tesmor-btn print:hidden" aria-label="${texto} a ${clase.profesor}: ${clase.materia}, ${horarioDe(clase)}"
      @click=${() => enviarRecordatorioDocente(clase)}>${icono('notifications')}${texto}</button>`,
});

const retraso = ({ minutosDeRetraso }: ClaseVigilada) => `Retraso (${minutosDeRetraso} min)`;

export function estadoDe(clase: ClaseVigilada) {
  if (clase.estado === 'EN_CURSO') return insignia('En curso', 'ok');
  if (clase.estado === 'PENDIENTE_AHORA') return enUnaLinea(insignia(retraso(clase), 'warn'));
  if (clase.estado === 'NO_IMPARTIDA') return insignia('No impartida', 'bad');
  return insignia('Finalizada', 'info');
}

const LISTA = {
  id: 'lista-directivo-clases',
  clave: ({ idHorarioClase }: ClaseVigilada) => idHorarioClase,
  vacia: 'Sin registros de clases para el filtro actual',
  columnas: [
    { titulo: 'Docente', papel: 'nombre', celda: ({ profesor }) => profesor },
    { titulo: 'Materia', celda: ({ materia }) => materia },
    columnaDeHorario,
    { titulo: 'Aula', celda: aulaEnTabla },
    columnaDeSalon('Salón', 'Sin salón'),
    { titulo: 'Estado', papel: 'estado', celda: estadoDe },
    columnaDeAviso('Avisar'),
  ] satisfies Columna<ClaseVigilada>[],
};

let todas: ClaseVigilada[] | undefined;

/** Draws the classes that the search leaves. It holds for later answers, too. */
function dibujarClases() {
  if (!todas) return;
  const busqueda = campoPorId('input-busqueda-dir-clases').value;
  ponerFilas(
    LISTA,
    todas.filter(({ profesor, materia, salon, grupo }) => coincide(busqueda, profesor, materia, salon, grupo)),
  );
}

export function ponerClases(clases: ClaseVigilada[]): void {
  todas = clases;
  dibujarClases();
}

export const escucharBusqueda = (): void =>
  campoPorId('input-busqueda-dir-clases').addEventListener('input', debounce(dibujarClases));
