import { campo } from '../../pages/campo';
import { html } from '../../pages/html';
import { paginaDeModuloCon } from '../comun/pagina-de-modulo';
import { EXPEDIENTES_SANDBOX } from './expedientes';
import { LABORATORIO } from './laboratorio';
import { UNIDAD_1 } from './unidad-1';
import { UNIDAD_2 } from './unidad-2';

const EN_RIESGO = EXPEDIENTES_SANDBOX.filter(({ semaforo }) => semaforo === 'ROJO' || semaforo === 'NARANJA');

const casos = [
  ['', 'Elige un expediente'] as const,
  ...EN_RIESGO.map(({ matricula, nombre, scoreEWS }) => [matricula, `${nombre}, ${scoreEWS} puntos`] as const),
];

export default paginaDeModuloCon({
  modulo: 2,
  leccion: {
    archivo: '/brivanta/audio/modulo2.mp3',
    duracion: '03:40',
    capitulos: [
      [0, 'Tres señales'],
      [48, 'El tiempo que se pierde'],
      [97, 'Un puntaje y cuatro colores'],
      [160, 'Veinticuatro y cuarenta y ocho horas'],
      [193, 'Detrás de cada número'],
    ],
  },
  unidades: [UNIDAD_1, UNIDAD_2, LABORATORIO],
  parteA: {
    titulo: 'Reporte técnico de auditoría institucional',
    explicacion:
      'Elige los dos casos más urgentes del laboratorio y explica qué harías con ellos. El reporte es para ti: no se califica.',
    campos: [
      campo({ id: 'auditCaso1', etiqueta: 'Primer caso crítico', opciones: casos }),
      campo({ id: 'auditCaso2', etiqueta: 'Segundo caso crítico', opciones: casos }),
      campo({
        id: 'auditJustificacion',
        etiqueta: 'Justificación',
        ayuda: 'Qué datos de sus fichas los hacen más urgentes que los demás.',
        largo: true,
        atributos: html`rows="4" maxlength="1000"`,
      }),
      campo({
        id: 'auditProtocolo',
        etiqueta: 'Protocolo de intervención',
        ayuda: 'Qué harías en las primeras 24 y 48 horas, y quién.',
        largo: true,
        atributos: html`rows="4" maxlength="1000"`,
      }),
    ],
  },
});
