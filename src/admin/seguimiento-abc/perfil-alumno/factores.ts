import { html, nothing } from 'lit-html';
import { escribirCifra } from '../../../runtime/formato/cifra';
import { grafica } from '../../../runtime/grafica/grafica';
import type { PerfilDeRiesgo } from '../../comun/datos/riesgo';
import { DE_DINERO } from '../../comun/de-dinero';
import { escribir, scoreSuelto } from '../comun/formatos';

interface Factor {
  nombre: string;
  enRadar: string;
  score: keyof PerfilDeRiesgo['factores'];
  /** Score in the radar, where that is another one. */
  scoreEnRadar?: keyof PerfilDeRiesgo['factores'];
  /** Writes the figures behind the score. */
  detalle: (perfil: PerfilDeRiesgo) => string;
  /** Permissions of who may read them, where that isn't everybody here. */
  permisos?: string[];
}

const conParte = (asistencia: number | undefined, faltas: string) =>
  `${asistencia === undefined ? '' : escribir(asistencia, 1, '%')} (${faltas})`.trim();

export const FACTORES: Factor[] = [
  {
    nombre: 'Asistencia plantel',
    enRadar: 'Asist. Plantel',
    score: 'plantel',
    detalle: ({ asistencia, faltas, retardos }) => conParte(asistencia, `${faltas} faltas, ${retardos} retardos`),
  },
  {
    nombre: 'Asistencia clases',
    enRadar: 'Asist. Clases',
    score: 'clases',
    detalle: ({ clases: { asistencia, faltas, retardos, evasiones } }) =>
      conParte(asistencia, `${faltas} faltas, ${retardos} ret., ${evasiones} evasiones`),
  },
  {
    nombre: 'Calificaciones',
    enRadar: 'Calificaciones',
    score: 'calificaciones',
    detalle: ({ promedio }) => `Prom: ${promedio === undefined ? '-' : escribir(promedio)} (Pilar B: -- en este ciclo)`,
  },
  {
    nombre: 'Reprobadas',
    enRadar: 'Mat. Reprob.',
    score: 'reprobadas',
    detalle: ({ reprobadas }) => (reprobadas === undefined ? '0 mat.' : `${reprobadas} reprobadas`),
  },
  {
    nombre: 'Deuda',
    enRadar: 'Deuda',
    score: 'deuda',
    detalle: ({ deuda }) => (deuda === undefined ? '$0.00' : escribirCifra(deuda, '$')),
    permisos: DE_DINERO,
  },
  {
    nombre: 'Conducta',
    enRadar: 'Incidencias',
    score: 'conducta',
    scoreEnRadar: 'incidencias',
    detalle: ({ incidencias, observaciones }) =>
      `${incidencias ?? 0} incidencias bitácora, ${observaciones ?? 0} obs. de clase`,
  },
];

export const factores = (perfil: PerfilDeRiesgo) => html`
  <section class="tesmor-card factores" aria-label="Factores de riesgo">
    ${FACTORES.map(
      ({ nombre, score, detalle, permisos }) => html`
        <div>
          <h3 class="text-sm">${nombre}</h3>
          <p class="text-2xl">${scoreSuelto(perfil.factores[score])}</p>
          <p class="text-xs text-ink-2" data-permission-any=${permisos?.join() ?? nothing}>${detalle(perfil)}</p>
        </div>`,
    )}
  </section>`;

export const radar = ({ factores: scores }: PerfilDeRiesgo) => html`
  <section class="tesmor-card tesmor-chart-card [--chart-height:250px]" aria-labelledby="radar-titulo">
    <header><h2 id="radar-titulo">Radar factores</h2></header>
    ${grafica({
      tipo: 'radar',
      nombres: FACTORES.map(({ enRadar }) => enRadar),
      series: [
        {
          nombre: 'Score',
          valores: FACTORES.map(({ score, scoreEnRadar = score }) => scores[scoreEnRadar] ?? 0),
          color: '#EF4444',
        },
      ],
      maximo: 1,
    })}
  </section>`;
