/*
 * Describes the page of module 1 as data for paginaDeModuloCon: the audio lesson with its
 * chapters, three units and a diagnostic matrix. The matrix asks for one push factor, one pull
 * factor and an action in the participant's own words, limited to 1000 characters.
 */
import { campo } from '../../pages/campo';
import { html } from '../../pages/html';
import { eleccion } from '../comun/eleccion';
import { paginaDeModuloCon } from '../comun/pagina-de-modulo';
import { LABORATORIO } from './laboratorio';
import { UNIDAD_1 } from './unidad-1';
import { UNIDAD_2 } from './unidad-2';

/**
 * The order of unidades matters beyond the layout. The laboratory stands third, and the simulator
 * marks unit 3 as complete and goes to unit 4 when its last case ends. Putting another unit before
 * the laboratory means changing those two numbers in simulador.ts as well.
 */
export default paginaDeModuloCon({
  modulo: 1,
  leccion: {
    archivo: '/brivanta/audio/modulo1.mp3',
    duracion: '04:32',
    capitulos: [
      [0, 'El abandono es un proceso'],
      [69, 'Los primeros 60 días'],
      [129, 'Lo que empuja y lo que jala'],
      [189, 'Del dato a la conversación'],
      [251, 'Para tu próxima semana'],
    ],
  },
  unidades: [UNIDAD_1, UNIDAD_2, LABORATORIO],
  parteA: {
    titulo: 'Matriz de diagnóstico institucional',
    explicacion:
      'Piensa en tu plantel. Elige lo que más empuja desde dentro y lo que más jala desde fuera, y escribe cómo vas a responder. La matriz es para ti: no se califica.',
    campos: [
      campo({
        id: 'matrizPush',
        etiqueta: 'Factor push: lo que más empuja desde dentro',
        opciones: eleccion(
          'Reglas que responden igual a causas distintas',
          'Sanciones que alejan de las clases',
          'Reprobar temprano y sin ayuda',
          'Clases en las que pocos participan',
          'Estudiantes que no tienen con quién estar',
        ),
      }),
      campo({
        id: 'matrizPull',
        etiqueta: 'Factor pull: lo que más jala desde fuera',
        opciones: eleccion(
          'Horarios de trabajo que chocan con las clases',
          'Pasaje, materiales y otros gastos',
          'Cuidado de hermanos, hijos o personas enfermas',
          'Embarazo o formación de una familia',
          'Distancia y seguridad en el camino',
        ),
      }),
      campo({
        id: 'matrizAccion',
        etiqueta: 'Tu acción para los próximos 60 días',
        ayuda: 'Qué harás, con quién y desde cuándo.',
        largo: true,
        atributos: html`rows="4" maxlength="1000"`,
      }),
    ],
  },
});
