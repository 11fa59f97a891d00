import type { ClaseEnCurso } from '../../comun/datos/asistencia-clases';
import { calcularProgresoSesion, type TiempoInfo } from './fase';

export type Situacion = 'active' | 'critical' | 'completed' | 'inactive';
export type Categoria = 'en-curso' | 'por-iniciar' | 'finalizada';

export interface ClaseClasificada extends ClaseEnCurso {
  total: number;
  porcentaje: number;
  situacion: Situacion;
  categoria: Categoria;
  tiempoInfo: TiempoInfo;
}

const TERMINADA = ['TERMINADA', 'FINALIZADA'];
const CORRIENDO = ['ACTIVA', 'EN_CURSO', 'EN CURSO'];
const MINIMO = 60;

const CATEGORIAS: Record<Situacion, Categoria> = {
  active: 'en-curso',
  critical: 'en-curso',
  completed: 'finalizada',
  inactive: 'por-iniciar',
};

/** Says how a class stands. Only the server makes it run; the clock can only end it. */
function situacionDe(estado: string, { estadoTiempo }: TiempoInfo, porcentaje: number, total: number): Situacion {
  const dicho = estado.trim().toUpperCase();
  if (TERMINADA.includes(dicho) || estadoTiempo === 'concluida') return 'completed';
  if (!CORRIENDO.includes(dicho)) return 'inactive';
  return porcentaje < MINIMO && total > 0 ? 'critical' : 'active';
}

export function clasificar(clase: ClaseEnCurso, ahora?: Date): ClaseClasificada {
  const { asistieron, enCurso, faltas, horario, horaInicio, horaFin, estado, porcentajeAsistencia } = clase;
  const total = asistieron + enCurso + faltas;
  const porcentaje = Math.round(porcentajeAsistencia ?? (total && ((asistieron + enCurso) / total) * 100));
  const tiempoInfo = calcularProgresoSesion(horario, horaInicio, horaFin, ahora);
  const situacion = situacionDe(estado, tiempoInfo, porcentaje, total);
  return { ...clase, total, porcentaje, tiempoInfo, situacion, categoria: CATEGORIAS[situacion] };
}
