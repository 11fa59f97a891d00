import { html } from '../../../pages/html';
import type { Fragment } from '../../../pages/page';
import { canalizacion } from '../canalizacion/marcado';
import { escaner } from '../captura/escaner/marcado';
import { proyector } from '../captura/proyector/marcado';
import { paseDeVoz } from '../captura/voz/marcado';
import { expediente, radarEvasion } from '../expediente/marcado';
import { resumenDelGrupo } from '../resumen/marcado';
import { salidaTemporal } from '../salida-temporal/marcado';

/** The tools' dialogs, which their script puts into the open page. */
export default {
  path: '/components/pase-lista-herramientas.html',
  fragment: html`
${escaner}
${proyector}
${paseDeVoz}
${resumenDelGrupo}
${radarEvasion}
${expediente}
${canalizacion}
${salidaTemporal}`,
} satisfies Fragment;
