import { html } from '../../pages/html';
import { explicaciones, fuentes, tarjetaPlegable } from '../comun/contenido/marcado';
import { calculadoraDeAgua, calculadoraDeSueno, guiaDeRespiracion, temporizadorDeRutina } from './herramientas';

const comun = { clase: 'sb-card', claseCabeza: 'sb-card-header' };

const sueno = tarjetaPlegable({
  ...comun,
  id: 'card-pilar-sueno',
  dibujo: 'dark_mode',
  titulo: '1. Hábitos de sueño y sincronización del ritmo circadiano',
  texto: 'Por qué dormir también es estudiar, y a qué hora te conviene acostarte.',
  insignias: ['Sueño', 'Calculadora de ciclos integrada'],
  contenido: html`${explicaciones([
    [
      'Lo que pasa mientras duermes',
      'Tu cerebro repasa lo que aprendiste en el día y lo guarda mejor. En la adolescencia, además, el reloj del cuerpo se atrasa y el sueño te llega más tarde. No es flojera: es biología. Por eso vale la pena cuidar la hora de acostarte.',
    ],
    [
      'Lo que puedes probar esta noche',
      [
        'Acuéstate y levántate a horas parecidas, también el fin de semana.',
        'Deja el celular lejos de la cama un rato antes de dormir. Si una hora te parece mucho, empieza con media.',
        'Por la tarde cambia el café, el refresco de cola y las bebidas energéticas por agua.',
        'Si no te duermes, levántate, haz algo tranquilo con poca luz y vuelve cuando tengas sueño.',
      ],
    ],
  ])}${calculadoraDeSueno}${fuentes('Paruthi et al. (2016), Carskadon (2011) y Chang et al. (2015).')}`,
});

const nutricion = tarjetaPlegable({
  ...comun,
  id: 'card-pilar-nutricion',
  dibujo: 'restaurant',
  titulo: '2. Alimentación inteligente, curva de glucosa y ayuno simple',
  texto: 'Comer para tener energía pareja en clase, sin dietas ni prohibiciones.',
  insignias: ['Alimentación', 'Calculadora de hidratación'],
  contenido: html`${explicaciones([
    [
      'Energía que dura',
      'Un jugo o unas galletas solas suben rápido el azúcar en la sangre, y al rato suele volver el hambre. Si los acompañas con algo de fibra o proteína, la energía llega más despacio y dura más. No hace falta nada caro: frijoles con tortilla, huevo, fruta entera o un puño de cacahuates.',
    ],
    [
      'El «ayuno simple» es dormir',
      'Es solo la pausa de la noche, entre la cena y el desayuno. Estás creciendo: no te saltes comidas ni hagas dietas por tu cuenta. Desayunar, aunque sea poco, ayuda a poner atención. Si la comida o tu cuerpo te preocupan seguido, cuéntaselo a alguien de confianza; mereces apoyo.',
    ],
  ])}${calculadoraDeAgua}${fuentes('Adolphus et al. (2013) y Popkin et al. (2010).')}`,
});

const ejercicio = tarjetaPlegable({
  ...comun,
  id: 'card-pilar-ejercicio',
  dibujo: 'fitness_center',
  titulo: '3. Activación física, calistenia y neurobiología del movimiento',
  texto: 'Moverte despeja la cabeza, y no necesitas gimnasio ni equipo.',
  insignias: ['Movimiento', 'Rutina guiada 15 min'],
  contenido: html`${explicaciones([
    [
      'Lo que le hace a tu cerebro',
      'Cuando te mueves, el cuerpo produce más BDNF, una proteína que cuida a las neuronas y les ayuda a conectarse. Es una de las razones por las que mucha gente piensa mejor y se siente de mejor humor después de hacer ejercicio.',
    ],
    [
      'Cuánto y cómo',
      [
        'A tu edad se recomiendan unos 60 minutos al día. Caminar rápido, bailar y echar una cascarita cuentan, y no tienen que ser seguidos.',
        'Tres días a la semana, suma algo de fuerza, como esta rutina.',
        'Ve a tu ritmo: pocas repeticiones bien hechas valen más que muchas a la carrera.',
        'Si algo te duele o te mareas, para. Si tienes una lesión, asma o un problema del corazón, pregunta antes a tu médico.',
      ],
    ],
  ])}${temporizadorDeRutina}${fuentes('Cotman et al. (2007), Erickson et al. (2011) y Bull et al. (2020).')}`,
});

const enlace = 'text-action-ink font-semibold underline underline-offset-4';

const mente = tarjetaPlegable({
  ...comun,
  id: 'card-pilar-mente',
  dibujo: 'psychology',
  titulo: '4. Bienestar emocional, psicología y gestión de la ansiedad',
  texto: 'La ansiedad se entiende, se calma y se platica.',
  insignias: ['Emociones', 'Respirador anti-ansiedad'],
  contenido: html`${explicaciones([
    [
      'La alarma de tu cuerpo',
      'La ansiedad acelera el corazón y la respiración para protegerte. Sentirla antes de un examen es normal. Ayuda ponerle nombre («me da nervios exponer») y soltar el aire despacio, como en la guía de esta tarjeta. Si casi todos los días sientes tristeza, miedo o pocas ganas de todo, no tienes que cargarlo a solas.',
    ],
    [
      'Con quién puedes hablar',
      [
        html`En tu escuela te escuchan tu tutor o tutora de grupo, orientación y trabajo social. También puedes <a href="/alumnos/ews-soporte.html" class="${enlace}">pedir apoyo desde aquí</a>.`,
        html`A cualquier hora, la Línea de la Vida: <a href="tel:8009112000" class="${enlace} whitespace-nowrap">800 911 2000</a>. Es gratis.`,
        html`Si tú o alguien más corre peligro, llama al <a href="tel:911" class="${enlace}">911</a>.`,
      ],
    ],
  ])}${guiaDeRespiracion}${fuentes('Balban et al. (2023) y Lieberman et al. (2007).')}`,
});

export const pilares = html`${sueno}${nutricion}${ejercicio}${mente}`;
