import type { Icono } from '../../estilos/iconos';
import { type Canal, CERDO_CAPITALISTA, CURIOSAMENTE, QUANTUM_FRACTURE } from '../comun/contenido/recomendados';

interface Libro {
  titulo: string;
  autor: string;
  imagen: string;
  descripcion: string;
  aprendizajes: string[];
  enlaceOficial: string;
}

interface Creador {
  nombre: string;
  plataforma: string;
  tema: string;
  imagen: string;
  descripcion: string;
  enlace: string;
  destacado: boolean;
}

interface Rutina {
  titulo: string;
  icono: Icono;
  descripcion: string;
  tag: string;
}

const enYouTube = ({ nombre, desc, url }: Canal) => ({
  nombre,
  plataforma: 'YouTube',
  descripcion: desc,
  enlace: url,
});

export const MENTALIDAD_DATA: { libros: Libro[]; influencers: Creador[]; rutinas: Rutina[] } = {
  libros: [
    {
      titulo: 'Hábitos atómicos',
      autor: 'James Clear',
      imagen: '/IMG/mentalidad/libro-habitos.svg',
      descripcion: 'Cómo cambiar lo que haces todos los días con pasos tan chicos que casi no cuestan.',
      aprendizajes: [
        'Empieza con algo que te tome dos minutos.',
        'Deja a la vista lo que quieres hacer y lejos lo que te distrae.',
        'Si un día fallas, retoma al siguiente.',
      ],
      enlaceOficial: 'https://jamesclear.com/atomic-habits',
    },
    {
      titulo: 'Mindset: la actitud del éxito',
      autor: 'Carol S. Dweck',
      imagen: '/IMG/mentalidad/libro-mindset.svg',
      descripcion: 'Una psicóloga explica qué cambia cuando crees que puedes mejorar en lo que hoy te cuesta.',
      aprendizajes: [
        'Las habilidades crecen con práctica, buenas estrategias y ayuda.',
        'Cambia «no puedo» por «todavía no me sale».',
        'Un error te da información; no dice quién eres.',
      ],
      enlaceOficial: 'https://www.penguinrandomhouse.com/books/44330/mindset-by-carol-s-dweck-phd/',
    },
    {
      titulo: 'Pequeño cerdo capitalista',
      autor: 'Sofía Macías',
      imagen: '/IMG/mentalidad/libro-cerdo.svg',
      descripcion: 'Dinero explicado desde México, con humor y en pesos. Sirve aunque tengas muy poco.',
      aprendizajes: [
        'Anota en qué se te va el dinero.',
        'Ponle nombre y fecha a lo que quieres ahorrar.',
        'Los gastos hormiga, esos chiquitos de diario, también suman.',
      ],
      enlaceOficial: 'https://www.pequenocerdocapitalista.com/',
    },
    {
      titulo: 'Aprender a aprender',
      autor: 'Barbara Oakley y Terrence Sejnowski, con Alistair McConville',
      imagen: '/IMG/mentalidad/libro-aprender.svg',
      descripcion: 'Una guía para adolescentes sobre lo que hace tu cerebro cuando estudias y cuando descansas.',
      aprendizajes: [
        'Alterna ratos de concentración con descansos de verdad.',
        'Cierra el cuaderno e intenta recordar: así se aprende.',
        'Un poco cada día funciona mejor que una sola noche larga.',
      ],
      enlaceOficial: 'https://barbaraoakley.com/books/learning-how-to-learn/',
    },
  ],
  influencers: [
    {
      ...enYouTube(CURIOSAMENTE),
      tema: 'Ciencia y cultura',
      imagen: '/IMG/mentalidad/creador-preguntas.svg',
      destacado: true,
    },
    {
      nombre: 'Radio Ambulante',
      plataforma: 'Podcast / Web',
      tema: 'Historias reales',
      imagen: '/IMG/mentalidad/creador-historias.svg',
      descripcion: 'Periodismo de toda América Latina contado como un buen cuento. Va muy bien en el camión.',
      enlace: 'https://radioambulante.org/',
      destacado: true,
    },
    {
      ...enYouTube(CERDO_CAPITALISTA),
      tema: 'Dinero',
      imagen: '/IMG/mentalidad/creador-dinero.svg',
      destacado: false,
    },
    {
      ...enYouTube(QUANTUM_FRACTURE),
      tema: 'Física',
      imagen: '/IMG/mentalidad/creador-fisica.svg',
      destacado: false,
    },
  ],
  rutinas: [
    {
      titulo: 'Solo dos minutos',
      icono: 'timer',
      descripcion:
        '¿No tienes ganas de empezar? Haz nada más los primeros dos minutos: abre el cuaderno y escribe la fecha. Muchas veces lo difícil es arrancar.',
      tag: 'Empezar',
    },
    {
      titulo: 'El celular, en otro cuarto',
      icono: 'target',
      descripcion:
        'Déjalo lejos y en silencio mientras estudias 25 minutos. Si esperas un mensaje, avisa antes a qué hora vas a contestar.',
      tag: 'Enfoque',
    },
    {
      titulo: 'Cierra tu día',
      icono: 'dark_mode',
      descripcion:
        'Antes de dormir, escribe algo que hoy salió bien y lo primero que harás mañana. Lo que queda en el papel ya no te lo llevas a la cama.',
      tag: 'Descanso',
    },
  ],
};
