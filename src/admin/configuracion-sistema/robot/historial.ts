import { html, render } from 'lit-html';
import { dato } from '../../../runtime/dato';
import { botonPorId, porId } from '../../../runtime/elementos';
import { formatearDiaYHora } from '../../../runtime/formato/fecha';
import { insignia, insignias } from '../../../runtime/insignia';
import { type Lista, prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import { type Corrida, type EstadoDelRobot, pedirCorridas } from '../../comun/datos/robot-faltas';
import { escribirMomento } from './ajustes';

const estadoDe = insignias({
  EXITOSO: ['EXITOSO', 'ok'],
  ERROR: ['ERROR', 'bad'],
  OMITIDO: ['OMITIDO', 'warn'],
  EN_PROCESO: ['EN_PROCESO', 'info'],
});

const duracionDe = ({ duracion }: Corrida) => (duracion ? `${duracion} ms` : '—');

const COLUMNAS: Columna<Corrida>[] = [
  { papel: 'nombre', titulo: 'Fecha', celda: ({ fecha }) => formatearDiaYHora(fecha) },
  { titulo: 'Tipo', celda: ({ tipo }) => insignia(tipo || '—', tipo === 'MANUAL' ? 'info' : undefined) },
  { papel: 'cifra', titulo: 'F. Plantel', celda: ({ faltasPlantel }) => faltasPlantel },
  { papel: 'cifra', titulo: 'F. Clases', celda: ({ faltasClases }) => faltasClases },
  { papel: 'estado', titulo: 'Estado', celda: ({ estado }) => estadoDe(estado) },
  { papel: 'cifra', titulo: 'Duración', celda: duracionDe },
  { titulo: 'Observaciones', celda: ({ observaciones }) => observaciones },
];

/** Draws the last run: the history has its figures, the robot's state its hour, also where the other fails. */
function dibujarUltima(estado?: EstadoDelRobot, corrida?: Corrida): void {
  const observaciones = corrida?.observaciones || estado?.observaciones;
  render(
    html`<dl class="grid grid-cols-2 gap-4 lg:grid-cols-5">
        ${dato('Fecha y hora', escribirMomento(corrida?.fecha || estado?.ultimaEjecucion || ''))}
        ${dato('Faltas plantel', corrida?.faltasPlantel ?? estado?.procesados ?? '—')}
        ${dato('Faltas clases', corrida?.faltasClases ?? '—')}
        ${dato('Estado', corrida ? estadoDe(corrida.estado) : '—')}
        ${dato('Duración', corrida ? duracionDe(corrida) : '—')}
      </dl>
      <p class="mt-4 text-sm text-ink-2">Observaciones: ${observaciones || '—'}</p>`,
    porId('ultima-ejecucion'),
  );
}

export function prepararHistorial() {
  let lista: Lista<Corrida> | undefined;
  let estado: EstadoDelRobot | undefined;
  let ultima: Corrida | undefined;

  const abrir = () =>
    prepararLista<Corrida>('historial-del-robot', {
      pedir: pedirCorridas,
      alRecibir([primera = ultima]) {
        ultima = primera;
        dibujarUltima(estado, ultima);
      },
      clave: ({ fecha, tipo }) => `${fecha} ${tipo}`,
      columnas: COLUMNAS,
      cosas: 'ejecuciones',
      porPagina: 10,
      vacio: { title: 'No hay ejecuciones registradas', description: 'Aquí estará lo que el robot haga cada día.' },
    });

  /** Loads the list, which begins when somebody first opens the tab. */
  function cargar(): void {
    if (lista) void lista.recargar();
    else lista = abrir();
  }

  dibujarUltima();
  botonPorId('actualizar-historial').addEventListener('click', cargar);
  return {
    cargar,
    anotarEstado(leido: EstadoDelRobot) {
      estado = leido;
      dibujarUltima(estado, ultima);
    },
  };
}
