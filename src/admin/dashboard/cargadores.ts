import { cargarCalificaciones } from './academico/calificaciones';
import { cargarAlumnosEnRiesgo } from './academico/riesgo';
import { cargarAdeudosVencidos } from './finanzas/adeudos';
import { cargarBecasActivas } from './finanzas/becas';
import { cargarResumenFinanciero } from './finanzas/ciclo-escolar';
import { cargarCobranza } from './finanzas/cobranza';
import { cargarCobranzaDashboard } from './finanzas/dia';
import { cargarDiagnosticoIA } from './ia/diagnostico';
import { cargarAlertasSeguridad } from './seguridad/alertas';
import { cargarAuditoriaReciente } from './seguridad/auditoria';
import { cargarResumenSeguridad } from './seguridad/resumen';
import { cargarSaludDatos } from './seguridad/salud-datos';
import type { ClaveDeTarjeta } from './tablero/catalogo';
import { estaPermitida, isWidgetVisible } from './tablero/lienzo';

/** Fills a card, and fills it anew. It tells by itself what went wrong. */
type Cargador = () => unknown;

/** Filled also while nobody sees them: they are there at once when somebody adds them. */
const SIEMPRE: [ClaveDeTarjeta, Cargador][] = [
  ['dash_cobranza', cargarCobranza],
  ['dash_calificaciones', cargarCalificaciones],
];

/** Filled while they show, in this order. Those that share an answer share their loader. */
const AL_VERSE: Partial<Record<ClaveDeTarjeta, Cargador>> = {
  dash_ai_diagnostico: cargarDiagnosticoIA,
  dash_ai_anomalias: cargarDiagnosticoIA,
  dash_ai_predictivo_ews: cargarDiagnosticoIA,
  dash_alumnos_riesgo: cargarAlumnosEnRiesgo,
  dash_adeudos: cargarAdeudosVencidos,
  dash_becas: cargarBecasActivas,
  dash_resumen_financiero: cargarResumenFinanciero,
  dash_alertas_seguridad: cargarAlertasSeguridad,
  dash_seguridad_resumen: cargarResumenSeguridad,
  dash_cobranza_dia: cargarCobranzaDashboard,
  dash_auditoria: cargarAuditoriaReciente,
  dash_salud_datos: cargarSaludDatos,
};

/** Fills those of these cards that show and have a loader of their own. */
export function cargarTarjetas(claves = Object.keys(AL_VERSE)): void {
  const visibles = (Object.keys(AL_VERSE) as ClaveDeTarjeta[]).filter(
    (clave) => claves.includes(clave) && isWidgetVisible(clave),
  );
  for (const cargar of new Set(visibles.map((clave) => AL_VERSE[clave]))) cargar?.();
}

/** Whatever the statistics don't fill. */
export function cargarLasDemas(): void {
  for (const [clave, cargar] of SIEMPRE) if (estaPermitida(clave)) cargar();
  cargarTarjetas();
}
