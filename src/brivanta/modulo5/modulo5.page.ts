/*
 * Assembles the module's page from its audio lesson, units, declarations and certificate.
 */
import { casilla } from '../../pages/campo';
import { html } from '../../pages/html';
import { paginaDeModuloCon } from '../comun/pagina-de-modulo';
import { DIPLOMA } from './diploma';
import { LABORATORIO } from './laboratorio';
import { UNIDAD_1 } from './unidad-1';
import { UNIDAD_2 } from './unidad-2';

/**
 * The order of the units matters: the scripts open the plan as unit 3 and the certificate as unit
 * 4, so the laboratory must stay third. Chapters start at a second of the audio, in rising order;
 * the last one, at 136, is minute 2:16 of 2:49. The place for the notice is in the page from the
 * start, and empty, since a status region announces what is written into it later.
 */
export default paginaDeModuloCon({
  modulo: 5,
  leccion: {
    archivo: '/brivanta/audio/modulo5.mp3',
    duracion: '02:49',
    capitulos: [
      [0, 'Que no dependa de ti'],
      [32, 'Una meta de verdad'],
      [68, 'Cuatro sillas'],
      [105, 'Números que se leen juntos'],
      [136, 'Tu plan, y tu certificado'],
    ],
  },
  antes: html`<div id="avisoCertificado" role="status"></div>`,
  unidades: [UNIDAD_1, UNIDAD_2, LABORATORIO],
  parteA: {
    titulo: 'Declaraciones de aplicabilidad institucional',
    explicacion: 'Tu certificado dice que puedes llevar esto a tu plantel. Marca cada declaración si la haces tuya.',
    campos: [
      casilla({
        id: 'chkGobernanza',
        etiqueta: 'Voy a proponer un comité de permanencia con responsables, suplentes y una reunión cada 15 días.',
      }),
      casilla({
        id: 'chkTelemetria',
        etiqueta:
          'Voy a usar la asistencia de doble capa para ofrecer apoyo a tiempo, y a cuidar los datos de cada estudiante.',
      }),
      casilla({
        id: 'chkRestaurativo',
        etiqueta: 'Ante una falta voy a buscar un acuerdo que repare, antes que una sanción que aleje.',
      }),
    ],
  },
  despues: DIPLOMA,
});
