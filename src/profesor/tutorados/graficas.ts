import { colorDelServidor, type GraficaConEjes, type GraficaRedonda } from '../../runtime/grafica/grafica';
import type { Metricas } from '../comun/datos/tutorados';

/** Tells whether the bars lie on their side: on a phone the subjects' long names only fit beside them. */
const acostada = () => innerWidth <= 900;

export const graficaDeMaterias = ({ materias }: Metricas): GraficaConEjes => ({
  tipo: acostada() ? 'horizontales' : 'barras',
  nombres: materias.nombres,
  series: [
    { nombre: 'Asistencias', valores: materias.asistencias, color: 'ok' },
    { nombre: 'Retardos', valores: materias.retardos, color: 'warn' },
    { nombre: 'Faltas', valores: materias.faltas, color: 'bad' },
  ],
});

/** Colours from no risk to a critical one, for when the server gives none. */
const COLORES = ['#10B981', '#3B82F6', '#F59E0B', '#EF4444', '#7C3AED'] as const;

export const graficaDeRiesgo = ({ riesgo: { niveles, alumnos, colores } }: Metricas): GraficaRedonda => ({
  tipo: 'anillo',
  partes: niveles.map((nombre, lugar) => ({
    nombre,
    valor: alumnos[lugar] ?? 0,
    color: colorDelServidor(colores[lugar] ?? '') ?? COLORES[lugar],
  })),
  detalle: ({ nombre, valor }) => `${nombre}: ${valor} alumno(s)`,
});
