import { html } from 'lit-html';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { conMiles } from '../../../runtime/formato/texto';
import { insignia } from '../../../runtime/insignia';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import { type Ejecucion, pedirEjecuciones } from '../../comun/datos/motor-de-riesgo';
import { NIVELES } from '../comun/niveles';
import { sinFilas } from './sin-filas';

const en = ({ tinta }: (typeof NIVELES)['ALTO'], cuantos: number) => html`<strong class=${tinta}>${cuantos}</strong>`;

const COLUMNAS: Columna<Ejecucion>[] = [
  { papel: 'nombre', titulo: 'Fecha', celda: ({ inicio }) => inicio },
  { papel: 'estado', titulo: 'Tipo', celda: ({ tipo }) => insignia(tipo, tipo === 'MANUAL' ? 'info' : 'ok') },
  { papel: 'cifra', titulo: 'Procesados', celda: ({ procesados }) => conMiles(procesados) },
  { papel: 'cifra', titulo: 'Alto', celda: ({ altos }) => en(NIVELES.ALTO, altos) },
  { papel: 'cifra', titulo: 'Crítico', celda: ({ criticos }) => en(NIVELES.CRITICO, criticos) },
  {
    papel: 'cifra',
    titulo: 'Escaladas',
    celda: ({ escaladas }) => (escaladas ? html`<span class="text-warn-ink">↑ ${escaladas}</span>` : undefined),
  },
  {
    papel: 'cifra',
    titulo: 'Duración',
    celda: ({ segundos }) => (segundos === undefined ? undefined : `${segundos}s`),
  },
  { titulo: 'Ejecutado por', celda: ({ quien }) => quien },
];

function dibujar(ejecuciones: Ejecucion[]) {
  const [ultima] = ejecuciones;
  if (!ultima) return sinFilas('No se han ejecutado ejecuciones aún.');
  escribir('ews-ultima-ejecucion', `Última: ${ultima.inicio || '?'}`);
  mostrar(true, 'ews-ultima-ejecucion');
  return tabla({ columnas: COLUMNAS, filas: ejecuciones, clave: ({ inicio }) => inicio });
}

export const cargarEjecuciones = () => cargarEn(porId('ejecuciones'), pedirEjecuciones, dibujar);
