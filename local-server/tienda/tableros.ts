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

/** Every card, in the order in which a day is read: is all well, what is to be done, who is here, the money, the rest. */
const TARJETAS = [
  'dash_ai_diagnostico',
  'dash_alertas_criticas',
  'dash_cobranza_dia',
  'dash_salud_datos',
  'dash_seguridad_resumen',
  'dash_resoluciones',
  'dash_calendario',
  'dash_asistencia_plantel',
  'dash_asistencia_clases',
  'dash_tendencia',
  'dash_grupos_criticos',
  'dash_resumen_financiero',
  'dash_cobranza',
  'dash_adeudos',
  'dash_becas',
  'dash_calificaciones',
  'dash_alumnos_riesgo',
  'dash_alertas_seguridad',
  'dash_ai_anomalias',
  'dash_ai_predictivo_ews',
  'dash_auditoria',
] as const satisfies Permiso[];

const SUGERIDAS = 9;

/** Cards with which a role begins. */
const PRIMERAS: Partial<Record<Rol, (typeof TARJETAS)[number][]>> = {
  '8': ['dash_cobranza_dia', 'dash_resumen_financiero', 'dash_cobranza', 'dash_adeudos'],
};

const tarjetasPara = (rol: Rol) =>
  [...new Set([...(PRIMERAS[rol] ?? []), ...TARJETAS])].filter((clave) => tienePermiso(rol, clave)).slice(0, SUGERIDAS);

/** Areas of a board that `control` laid out when boards had several. */
const ANTERIORES: Record<string, Tablero['areas']> = {
  control: {
    pulso: ['dash_alertas_criticas', 'dash_salud_datos'],
    analitica: ['dash_asistencia_plantel', 'dash_tendencia'],
    operacion: ['dash_grupos_criticos', 'dash_alertas_criticas'],
  },
};

/** Saved boards, by user. */
const guardados = registrosDeTema('tableros', () => new Map<number, Tablero>());

/** Gives somebody's own board; until they have saved one, their role's. */
export function tableroDe(tienda: Tienda, { Id_Usuario, Nom_Usuario, Id_ROL }: Usuario): Tablero {
  const anterior = ANTERIORES[Nom_Usuario];
  const canvas = tarjetasPara(Id_ROL);
  return (
    guardados(tienda).get(Id_Usuario) ?? {
      activeWidgets: anterior ? [] : canvas,
      areas: anterior ?? { canvas },
      widgetSizes: {},
      preset: 'balanced',
    }
  );
}

export function guardarTablero(tienda: Tienda, { Id_Usuario }: Usuario, tablero: Tablero): void {
  guardados(tienda).set(Id_Usuario, tablero);
}

/** Suggests a board for a role, as an AI would: one card doesn't exist, and one may be forbidden. */
export function sugerirTablero(rol: Rol) {
  const ajena = TARJETAS.filter((clave) => !tienePermiso(rol, clave)).slice(0, 1);
  return {
    titulo: `Tablero sugerido para ${ROLES[rol]}`,
    rol: ROLES[rol],
    motivo: 'Reúne lo que tu rol consulta cada día, con lo urgente al principio.',
    ordenSugerido: [...tarjetasPara(rol), ...ajena, 'dash_transporte'],
  };
}
