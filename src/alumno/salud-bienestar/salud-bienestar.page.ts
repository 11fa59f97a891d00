import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { decalogo, indice, pancarta, referencias, seccion, tarjetasDeVideo } from '../comun/contenido/marcado';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';
import { CONSEJOS, REFERENCIAS, VIDEOS } from './lecturas';
import { pilares } from './pilares';

export default paginaAlumno({
  path: '/alumnos/salud-bienestar.html',
  title: 'Salud y bienestar — Tesmor',
  scripts: ['/js/alumno/salud-bienestar.js'],
  styles: ['/css/salud-bienestar.css'],
  contenido: html`${encabezado({
    titulo: 'Salud integral y bienestar estudiantil',
    texto: 'Dormir, comer, moverte y calmarte: lo básico, con herramientas para hoy.',
    volver: AL_INICIO,
  })}
${pancarta({
  insignia: 'Bio-hackeo y bienestar integral',
  titulo: 'Salud, rendimiento y bienestar estudiantil',
  texto:
    'Aprendes con todo el cuerpo. Aquí hay cuatro temas, lo que se sabe de cada uno y algo para probar. Empieza por lo que hoy necesites.',
})}
${indice({
  clase: 'sb-quick-nav',
  clasePastilla: 'sb-nav-pill',
  secciones: [
    ['seccion-pilares', '4 pilares de salud'],
    ['seccion-videos-salud', 'Videos de autoridad'],
    ['seccion-decalogo', 'Decálogo de bienestar'],
    ['seccion-referencias', 'Fuentes y citas APA'],
  ],
})}
${seccion({
  id: 'seccion-pilares',
  titulo: 'Los 4 pilares del alto rendimiento bio-psicológico',
  texto: 'Haz clic en cada pilar para explorar la evidencia científica y usar las herramientas interactivas.',
  contenido: pilares,
})}
${seccion({
  id: 'seccion-videos-salud',
  titulo: 'Videos de autoridad y conferencias maestras',
  texto: 'Están en inglés: activa los subtítulos en español.',
  contenido: tarjetasDeVideo(VIDEOS),
})}
${seccion({
  id: 'seccion-decalogo',
  titulo: 'Decálogo del estudiante saludable y de alto rendimiento',
  contenido: decalogo(CONSEJOS),
})}
${seccion({
  id: 'seccion-referencias',
  titulo: 'Referencias bibliográficas y fuentes médicas (normas APA)',
  contenido: referencias(REFERENCIAS),
})}`,
});
