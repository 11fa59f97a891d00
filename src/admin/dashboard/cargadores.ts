import { cargarCalificaciones } from './academico/calificaciones';
import { cargarAlumnosEnRiesgo } from './academico/riesgo';
import { cargarAdeudosVencidos } from './finanzas/adeudos';
import { cargarBecasActivas } from './finanzas/becas';
import { cargarResumenFinanciero } from './finanzas/ciclo-escolar';
import { cargarCobranza } from './finanzas/cobranza';
import { cargarCobranzaDelDia } from './finanzas/dia';
import { cargarDiagnosticoIA } from './ia/diagnostico';
import { cargarAlertasSeguridad } from './seguridad/alertas';
import { cargarAuditoriaReciente } from './seguridad/auditoria';
import { cargarResumenSeguridad } from './seguridad/resumen';
import { cargarSaludDatos } from './seguridad/salud-datos';
import type { ClaveDeTarjeta } from './tablero/catalogo';
import { claveDe, estaPermitida, tarjetasVisibles } from './tablero/lienzo';

/** Fills a card, and fills it anew. It tells by itself what went wrong. */
type Cargador = () => unknown;

/** Loaders of the cards. Cards that share an answer share their loader. */
const CARGADORES: Partial<Record<ClaveDeTarjeta, Cargador>> = {
  dash_ai_diagnostico: cargarDiagnosticoIA,
  dash_ai_anomalias: cargarDiagnosticoIA,
  dash_ai_predictivo_ews: cargarDiagnosticoIA,
  dash_alumnos_riesgo: cargarAlumnosEnRiesgo,
  dash_adeudos: cargarAdeudosVencidos,
  dash_becas: cargarBecasActivas,
  dash_resumen_financiero: cargarResumenFinanciero,
  dash_alertas_seguridad: cargarAlertasSeguridad,
  dash_seguridad_resumen: cargarResumenSeguridad,
  dash_cobranza: cargarCobranza,
  dash_cobranza_dia: cargarCobranzaDelDia,
  dash_calificaciones: cargarCalificaciones,
  dash_auditoria: cargarAuditoriaReciente,
  dash_salud_datos: cargarSaludDatos,
};

/** Cards that are filled also while nobody sees them: they are there at once when somebody adds them. */
const SIEMPRE: ClaveDeTarjeta[] = ['dash_cobranza', 'dash_calificaciones'];

const aLaVista = () => tarjetasVisibles().map(claveDe);

/** Fills cards in the board's order, the first one first. */
function cargar(claves: ClaveDeTarjeta[]) {
  for (const llenar of new Set(claves.map((clave) => CARGADORES[clave]))) llenar?.();
}

/** Fills these cards, but for those that are always filled. */
export const cargarTarjetas = (claves = aLaVista()): void => cargar(claves.filter((clave) => !SIEMPRE.includes(clave)));

/** Fills all cards that the school's statistics don't. */
export const cargarLasDemas = (): void => cargar([...aLaVista(), ...SIEMPRE.filter(estaPermitida)]);
