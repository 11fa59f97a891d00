/*
 * Assembles the module 3 page from an audio lesson, three units and the Part A form, and exports
 * what `paginaDeModuloCon` makes of them. The units bring their own markup, while `campo` and
 * `eleccion` build the form fields. The laboratory contributes only empty containers, whose cards
 * are drawn later in the browser.
 */
import { campo } from '../../pages/campo';
import { html } from '../../pages/html';
import { eleccion } from '../comun/eleccion';
import { paginaDeModuloCon } from '../comun/pagina-de-modulo';
import { LABORATORIO } from './laboratorio';
import { UNIDAD_1 } from './unidad-1';
import { UNIDAD_2 } from './unidad-2';

/**
 * The order of `unidades` matters because the texts cite units by number: the laboratory refers to
 * the three questions of unit 2, and unit 2 calls the ten cases unit 3 and Part A unit 4. The
 * choices for level 1 repeat measures explained in `UNIDAD_1`, and those for level 2 come from
 * `UNIDAD_2`, so a change to either text may need one here. Read as seconds, the last chapter
 * start, 193, is 3:13 and falls inside the 03:38 recording.
 */
export default paginaDeModuloCon({
  modulo: 3,
  leccion: {
    archivo: '/brivanta/audio/modulo3.mp3',
    duracion: '03:38',
    capitulos: [
      [0, 'Tres niveles de apoyo'],
      [55, 'Por qué no mandar a todos al comité'],
      [105, 'Quince días'],
      [139, 'Un plan que cabe en una hoja'],
      [193, 'Quien está sin estar'],
    ],
  },
  unidades: [UNIDAD_1, UNIDAD_2, LABORATORIO],
  parteA: {
    titulo: 'Ficha de diseño de intervención MTSS',
    explicacion:
      'Piensa en tu plantel. Elige qué reforzarás en los dos primeros niveles, y escribe cómo responderán a un caso grave. La ficha es para ti: no se califica.',
    campos: [
      campo({
        id: 'fichaMTSS_N1',
        etiqueta: 'Nivel 1, universal: lo que reforzarás para todos',
        opciones: eleccion(
          'Una tutoría grupal fija cada semana',
          'Reglas claras e iguales para todos',
          'Una encuesta breve de clima escolar',
          'La revisión de los datos de todo el plantel',
          'La enseñanza de la materia que más se reprueba',
        ),
      }),
      campo({
        id: 'fichaMTSS_N2',
        etiqueta: 'Nivel 2, focalizado: el apoyo breve que ofrecerás',
        opciones: eleccion(
          'Compañeros tutores por materia',
          'Mediación entre estudiante y docente',
          'Contratos de permanencia con metas a 15 días',
          'Una junta de datos mensual por grupo',
        ),
      }),
      campo({
        id: 'fichaMTSS_N3',
        etiqueta: 'Nivel 3, intensivo: cómo responderán a un caso grave',
        ayuda: 'Quién convoca al comité, quién será responsable del plan y a qué servicio de tu zona canalizarían.',
        largo: true,
        atributos: html`rows="4" maxlength="1000"`,
      }),
    ],
  },
});
