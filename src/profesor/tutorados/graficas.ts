import { colorDelServidor, type GraficaConEjes, type GraficaRedonda } from '../../runtime/grafica/grafica';
import type { Metricas } from '../comun/datos/tutorados';

/** Names of subjects are long: on a phone they stand beside the bars. */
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

/** From no risk to a critical one, where the server gives no colours. */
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
