import { html } from 'lit-html';
import { escribir, porId } from '../../runtime/elementos';
import { conMiles } from '../../runtime/formato/texto';
import { grafica } from '../../runtime/grafica/grafica';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { escucharSegmentos } from '../../runtime/segmentos';
import {
  type Periodo,
  pedirGrupos,
  pedirIngreso,
  pedirTendencia,
  pedirTurnos,
} from '../comun/datos/asistencia-plantel';
import { avisandoUnaVez, empezarCarga } from './fallos';

type Respuesta<Pedir extends (periodo: Periodo) => Promise<unknown>> = Awaited<ReturnType<Pedir>>;

const conLeyenda = (leyenda: string, dibujo: unknown) =>
  html`<p class="mb-3 text-sm text-ink-2">${leyenda}</p>${dibujo}`;

function dibujarIngreso({ porcentaje, mensaje }: Respuesta<typeof pedirIngreso>) {
  escribir('porcentaje-ingreso', `${porcentaje}%`);
  porId('medidor-ingreso').style.setProperty('--lleno', String(porcentaje));
  const partes = [
    { nombre: 'Ingresaron', valor: porcentaje },
    { nombre: 'Pendientes', valor: Math.max(0, 100 - porcentaje), color: 'resto' as const },
  ];
  return conLeyenda(mensaje || 'Ingreso registrado hoy', grafica({ tipo: 'anillo', partes, unidad: '%' }));
}

/** The second colour means absences in the charts beside this one. */
const COLORES_DE_TURNOS = [1, 3, 5, 4] as const;

function dibujarTurnos(turnos: Respuesta<typeof pedirTurnos>) {
  const total = turnos.reduce((suma, { valor }) => suma + valor, 0);
  const partes = turnos.map((turno, lugar) => ({ ...turno, color: COLORES_DE_TURNOS[lugar] }));
  return conLeyenda(`Total asistencias registradas: ${conMiles(total)}`, grafica({ tipo: 'anillo', partes }));
}

const dibujarTendencia = (dias: Respuesta<typeof pedirTendencia>) =>
  grafica({
    tipo: 'lineas',
    nombres: dias.map(({ dia }) => dia),
    series: [
      { nombre: 'Asistencias', valores: dias.map(({ presentes }) => presentes) },
      { nombre: 'Faltas', valores: dias.map(({ faltas }) => faltas) },
    ],
  });

let periodo: Periodo = 'Semana';
let tipo: 'bar' | 'line' = 'bar';

const dibujarGrupos = (grupos: Respuesta<typeof pedirGrupos>) =>
  grafica({
    tipo: tipo === 'line' ? 'lineas' : 'apiladas',
    nombres: grupos.map(({ nombre }) => nombre),
    series: [
      { nombre: 'Asistió', valores: grupos.map(({ asistio }) => asistio) },
      { nombre: 'Faltó', valores: grupos.map(({ falto }) => falto) },
    ],
  });

/** Lets the groups' chart show another period, or the same answer in another way. */
export function prepararGrupos(): void {
  const lugar = porId('por-grupo');
  escucharSegmentos('periodo', (elegido) => {
    periodo = elegido === 'Mes' ? 'Mes' : 'Semana';
    lugar.dataset.mientras = `Cargando asistencia (${periodo})...`;
    empezarCarga();
    void recargar(lugar);
  });
  escucharSegmentos('tipo', (elegido) => {
    tipo = elegido === 'line' ? 'line' : 'bar';
    redibujar(lugar);
  });
}

const GRAFICAS = ['ingreso-general', 'por-grupo', 'por-turno', 'tendencia'];

const cargar = <Dato>(id: string, pedir: () => Promise<Dato>, dibujar: (datos: Dato) => unknown) =>
  cargarEn(porId(id), () => avisandoUnaVez(pedir()), dibujar);

export const cargarGraficas = () =>
  Promise.all([
    cargar('ingreso-general', pedirIngreso, dibujarIngreso),
    cargar('por-grupo', () => pedirGrupos(periodo), dibujarGrupos),
    cargar('por-turno', pedirTurnos, dibujarTurnos),
    cargar('tendencia', pedirTendencia, dibujarTendencia),
  ]);

export const recargarGraficas = () => Promise.all(GRAFICAS.map((id) => recargar(porId(id))));
