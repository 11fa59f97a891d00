import { html } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { vacio } from '../../runtime/avisos/vacio';
import { escribir, mostrar } from '../../runtime/elementos';
import { decirGrupo } from '../../runtime/formato/grado';
import { formatearHora } from '../../runtime/formato/hora';
import { grafica } from '../../runtime/grafica/grafica';
import { icono } from '../../runtime/icono';
import { insignia, type Tono } from '../../runtime/insignia';
import { cargarJuntos } from '../../runtime/listas/cargar-juntos';
import { porPartes } from '../../runtime/listas/por-partes';
import { type Incidencia, type Incidencias, pedirIncidencias } from '../comun/datos/asistencia-clases';

const TIPOS: Record<string, { tono: Tono; dibujo: Icono; dice: (minutos: number) => string }> = {
  SALIDA_TEMPORAL: {
    tono: 'warn',
    dibujo: 'hourglass_top',
    dice: (minutos) => `EN SANITARIO (${minutos}m / 15m máx)`,
  },
  SALIDA_SIN_RETORNO: { tono: 'bad', dibujo: 'warning', dice: () => 'EXCEDIÓ 15 MIN · FALTA' },
  NO_ENTRO_CLASE: { tono: 'bad', dibujo: 'warning', dice: () => 'NO ENTRÓ' },
};
const EXCEDIDO: (typeof TIPOS)[string] = { tono: 'warn', dibujo: 'warning', dice: () => 'TIEMPO EXCEDIDO' };

const renglon = ({ tipo, nombreAlumno, materia, aula, grupo, descripcion, hora, minutosAusente }: Incidencia) => {
  const { tono, dibujo, dice } = TIPOS[tipo] ?? EXCEDIDO;
  return html`
    <li class="py-3 pr-4 wrap-anywhere">
      <span class="key num">${formatearHora(hora)}</span>
      <p class="flex flex-wrap items-center gap-x-3 gap-y-1"><strong>${nombreAlumno}</strong>${insignia(dice(minutosAusente), tono, dibujo)}</p>
      <p class="text-sm text-ink-2">${materia} · Aula: ${aula}${grupo && ` · Grupo: ${grupo}`}</p>
      <p class="text-sm">${descripcion}</p>
    </li>`;
};

/** Entries that a phone's screen holds. */
const CABEN = 4;

const claveDe = ({ hora, nombreAlumno }: Incidencia) => `${hora} ${nombreAlumno}`;

const bitacora = ({ incidencias }: Incidencias) =>
  incidencias.length
    ? html`<ul class="tesmor-register [--margin:64px]">${porPartes(incidencias, claveDe, renglon, CABEN)}</ul>`
    : vacio({
        icon: icono('check_circle'),
        title: 'No hay incidencias reportadas hoy',
        description: 'Aquí estarán las salidas del aula y quien no entró a clase.',
      });

const anillo = ({ resumen: { total, enBanioAhora, noEntroClase, salidaSinRetorno, tiempoExcedido } }: Incidencias) => {
  escribir('total-incidencias', total);
  const partes = [
    { nombre: 'En sanitario ahora', valor: enBanioAhora, color: 4 as const },
    { nombre: 'No entró a clase', valor: noEntroClase, color: 'bad' as const },
    { nombre: 'Salida sin retorno', valor: salidaSinRetorno, color: 5 as const },
    { nombre: 'Tiempo excedido', valor: tiempoExcedido, color: 1 as const },
  ];
  const suma = partes.reduce((todas, { valor }) => todas + valor, 0);
  return grafica({ id: 'incidencias-chart', tipo: 'anillo', partes, centro: [String(suma), 'Total'] });
};

const fuera = ({ nombreAlumno, materia, aula, grupo, hora, minutosAusente }: Incidencia) => html`
  <li class="flex flex-wrap wrap-anywhere items-start justify-between gap-x-3 rounded-control bg-warn-soft px-4 py-3 text-warn-ink">
    <div class="min-w-0 flex-1 basis-40">
      <strong>${nombreAlumno}</strong>
      <p class="text-sm">${materia} · Aula ${aula}${grupo && ` · ${decirGrupo(grupo)}`}</p>
    </div>
    <div class="text-sm">
      <strong class="num flex items-center gap-1">${icono('hourglass_top')}${minutosAusente}m / 15m</strong>
      <p>Salida: ${formatearHora(hora)}</p>
    </div>
  </li>`;

/** Draws who is out of the room now. While nobody is, their panel is hidden. */
function salidas({ incidencias }: Incidencias) {
  const deSalida = incidencias.filter(({ tipo }) => tipo === 'SALIDA_TEMPORAL');
  mostrar(deSalida.length > 0, 'panel-salidas-temporales');
  escribir('badge-total-en-banio', deSalida.length);
  return html`<ul class="grid gap-3 sm:grid-cols-2 xl:grid-cols-3">${deSalida.map(fuera)}</ul>`;
}

/** Loads the day's incidents: their kinds, their log, and who is out of the room. */
export const cargarIncidencias = () =>
  cargarJuntos(pedirIncidencias, {
    'tipos-incidencias': anillo,
    'incidencias-list': bitacora,
    'lista-salidas-temporales': salidas,
  });
