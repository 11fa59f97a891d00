// Lists the latest records at the gate and in class, with four filters.
import { html } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { escribirDiaYMes } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { insignia, type Tono } from '../../runtime/insignia';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
import { escucharSegmentos } from '../../runtime/segmentos';
import { pedirHistorialDeAsistencia, type RegistroDeAsistencia, type Resultado } from '../comun/datos/historial';

/** Number of records that a phone shows at once. */
const PARTE = 8;

const FILTROS: Record<string, (uno: RegistroDeAsistencia) => boolean> = {
  plantel: ({ lugar }) => lugar === 'plantel',
  aula: ({ lugar }) => lugar === 'aula',
  incidencias: ({ resultado }) => resultado === 'falta' || resultado === 'retardo',
};

const elegido = { filtro: 'todos', cuantos: PARTE };

const RESULTADOS: Record<Resultado, [texto: string, tono?: Tono, icono?: Icono]> = {
  falta: ['Falta', 'bad', 'close'],
  retardo: ['Retardo', 'warn', 'schedule'],
  justificada: ['Justificada', 'info', 'shield'],
  puntual: ['Puntual'],
};

function resultadoDe({ resultado, retraso }: RegistroDeAsistencia) {
  const [texto, tono, dibujo] = RESULTADOS[resultado];
  if (!tono) return html`<span class="tesmor-badge is-plain">${icono('check')}${texto}</span>`;
  return insignia(resultado === 'retardo' && retraso ? `${texto} (${retraso} min)` : texto, tono, dibujo);
}

const LUGARES = { plantel: 'Torniquete', aula: 'Aula' };

/** Lets a date like "05/10/2026" break after its strokes: the column is narrow. */
const enColumna = (dia: string) => dia.split('/').map((parte, lugar) => (lugar ? html`/<wbr>${parte}` : parte));

const fila = (uno: RegistroDeAsistencia) => html`
  <article class="registro">
    <p class="key num">${enColumna(escribirDiaYMes(uno.fecha))}</p>
    <div class="grow">
      <h3>${uno.concepto || 'Clase'}</h3>
      <p>${[LUGARES[uno.lugar], `${uno.hora || '--:--'} hrs`, uno.detalle].filter(Boolean).join(' • ')}</p>
    </div>
    ${resultadoDe(uno)}
  </article>`;

const sinRegistros = (hayOtros: boolean) =>
  vacio({
    icon: icono('check_circle'),
    title: 'Sin registros',
    description:
      hayOtros && elegido.filtro === 'incidencias'
        ? '¡Excelente! No tienes faltas ni retardos registrados en tus últimos movimientos.'
        : 'No se encontraron registros de asistencia para el filtro seleccionado.',
  });

function elegir(novedad: Partial<typeof elegido>): void {
  Object.assign(elegido, novedad);
  redibujar(porId('lista-historial'));
}

const verMas = () => html`
  <p><button type="button" class="tesmor-btn is-quiet" @click=${() => elegir({ cuantos: elegido.cuantos + 3 * PARTE })}>Ver más registros</button></p>`;

function dibujarHistorial(registros: RegistroDeAsistencia[]) {
  const suyos = registros.filter(FILTROS[elegido.filtro] ?? (() => true));
  if (!suyos.length) return sinRegistros(registros.length > 0);
  return html`${suyos.slice(0, elegido.cuantos).map(fila)}${suyos.length > elegido.cuantos ? verMas() : ''}`;
}

export const escucharFiltros = (): void =>
  escucharSegmentos('historial-filters-group', (filtro) => elegir({ filtro, cuantos: PARTE }));

export const cargarHistorialAsistencia = (): Promise<void> =>
  cargarEn(porId('lista-historial'), pedirHistorialDeAsistencia, dibujarHistorial);
