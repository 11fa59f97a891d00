import { type Permiso, ROLES, tienePermiso } from '../modelo/permisos';
import type { Rol, Usuario } from '../modelo/tipos';
import { registrosDeTema } from './temas';
import type { Tienda } from './tienda';

/** The home page as one of the staff has laid it out. */
export interface Tablero {
  activeWidgets: string[];
  areas: Record<string, string[]>;
  widgetSizes: Record<string, string>;
  preset: string;
}

const VACIO: Tablero = { activeWidgets: [], areas: { canvas: [] }, widgetSizes: {}, preset: 'balanced' };

/** Every card, the most wanted ones first. */
const TARJETAS = [
  'dash_alertas_criticas',
  'dash_cobranza_dia',
  'dash_salud_datos',
  'dash_seguridad_resumen',
  'dash_ai_diagnostico',
  'dash_resumen_financiero',
  'dash_tendencia',
  'dash_resoluciones',
  'dash_asistencia_plantel',
  'dash_asistencia_clases',
  'dash_calendario',
  'dash_grupos_criticos',
  'dash_ai_anomalias',
  'dash_ai_predictivo_ews',
  'dash_cobranza',
  'dash_adeudos',
  'dash_becas',
  'dash_calificaciones',
  'dash_alumnos_riesgo',
  'dash_alertas_seguridad',
  'dash_auditoria',
] as const satisfies Permiso[];

/** Boards from before, by user: `control` laid one out when boards had several areas. */
const ANTERIORES: Record<string, Partial<Tablero>> = {
  admin: {
    activeWidgets: [...TARJETAS],
    areas: { canvas: [...TARJETAS] },
    widgetSizes: { dash_resoluciones: 'small' },
  },
  control: {
    areas: {
      pulso: ['dash_alertas_criticas', 'dash_salud_datos'],
      analitica: ['dash_asistencia_plantel', 'dash_tendencia'],
      operacion: ['dash_grupos_criticos', 'dash_alertas_criticas'],
    },
  },
};

/** Saved boards, by user. */
const guardados = registrosDeTema('tableros', () => new Map<number, Tablero>());

export const tableroDe = (tienda: Tienda, { Id_Usuario, Nom_Usuario }: Usuario): Tablero =>
  guardados(tienda).get(Id_Usuario) ?? { ...VACIO, ...ANTERIORES[Nom_Usuario] };

export function guardarTablero(tienda: Tienda, { Id_Usuario }: Usuario, tablero: Tablero): void {
  guardados(tienda).set(Id_Usuario, tablero);
}

const SUGERIDAS = 8;

/** Suggests a board for a role, as an AI would: one card doesn't exist, and one may be forbidden. */
export function sugerirTablero(rol: Rol) {
  const suyas = TARJETAS.filter((clave) => tienePermiso(rol, clave)).slice(0, SUGERIDAS);
  const ajena = TARJETAS.filter((clave) => !tienePermiso(rol, clave)).slice(0, 1);
  return {
    titulo: `Tablero sugerido para ${ROLES[rol]}`,
    rol: ROLES[rol],
    motivo: 'Reúne lo que tu rol consulta cada día, con lo urgente al principio.',
    ordenSugerido: [...suyas, ...ajena, 'dash_transporte'],
  };
}
