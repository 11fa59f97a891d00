import { html, render } from 'lit-html';
import { botonPorId, escribir, mostrar, porId } from '../../runtime/elementos';

const BANCO = [
  {
    pregunta: '¿Por qué releer tus apuntes suele enseñarte menos que cerrar el cuaderno y tratar de recordar?',
    respuesta:
      'Al releer, todo te suena y parece que ya lo sabes. Al recordar sin ver practicas lo que te pedirá el examen, descubres qué te falta y haces más fuerte el recuerdo.',
  },
  {
    pregunta:
      '¿Qué ganas al mezclar varios tipos de ejercicio en lugar de hacer primero todos los de un tipo y luego todos los del otro?',
    respuesta:
      'Cuando vienen en bloque ya sabes qué método toca. Mezclados, tienes que reconocer cada ejercicio y elegir cómo resolverlo, igual que en el examen. Cuesta más al practicar, pero se recuerda mejor.',
  },
  {
    pregunta: '¿Cuáles son las tres zonas de una hoja Cornell y para qué sirve cada una?',
    respuesta:
      'La columna ancha es para las notas de clase; la angosta, para preguntas y palabras clave con las que te pones a prueba; la franja de abajo, para un resumen con tus palabras.',
  },
  {
    pregunta: '¿En qué se nota que entiendes algo y no solo sabes cómo se llama?',
    respuesta:
      'En que puedes explicarlo con palabras sencillas, dar un ejemplo tuyo y decir qué pasaría si algo cambiara. Con el puro nombre solo puedes repetirlo.',
  },
];

/** Asks questions to answer from memory. The answers are neither checked nor kept. */
export function prepararRecuerdo(): void {
  const escrito = porId('recall-input', HTMLTextAreaElement);
  let lugar = 0;
  const mostrarPregunta = () => {
    const { pregunta = '', respuesta = '' } = BANCO[lugar] ?? {};
    escribir('recall-question', pregunta);
    render(html`<strong>Respuesta Científica:</strong> ${respuesta}`, porId('recall-answer-box'));
    mostrar(false, 'recall-answer-box');
    escrito.value = '';
  };
  botonPorId('btn-reveal-recall').addEventListener('click', () => mostrar(true, 'recall-answer-box'));
  botonPorId('btn-next-recall').addEventListener('click', () => {
    lugar = (lugar + 1) % BANCO.length;
    mostrarPregunta();
  });
  mostrarPregunta();
}
