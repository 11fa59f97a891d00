import { campo } from '../../pages/campo';
import { html } from '../../pages/html';
import { paginaDeModuloCon } from '../comun/pagina-de-modulo';
import { LABORATORIO } from './laboratorio';
import { UNIDAD_1 } from './unidad-1';
import { UNIDAD_2 } from './unidad-2';

const compromiso = (id: string, etiqueta: string, ayuda: string) =>
  campo({ id, etiqueta, ayuda, largo: true, atributos: html`rows="3" maxlength="1000"` });

export default paginaDeModuloCon({
  modulo: 4,
  leccion: {
    archivo: '/brivanta/audio/modulo4.mp3',
    duracion: '03:13',
    capitulos: [
      [0, 'Firme y comprensivo'],
      [48, 'Cuatro preguntas'],
      [81, 'Cuando alguien llega enojado'],
      [121, 'El acuerdo, por escrito'],
      [160, 'Ensaya esta semana'],
    ],
  },
  unidades: [UNIDAD_1, UNIDAD_2, LABORATORIO],
  parteA: {
    titulo: 'Minuta de acuerdo restaurativo',
    explicacion:
      'Escribe la minuta de Yaretzi, la estudiante del laboratorio, o la de un caso tuyo sin nombres. Es para ti: no se califica.',
    campos: [
      compromiso('minutaAlumno', 'Compromiso del estudiante', 'Algo que se pueda comprobar en 15 días.'),
      compromiso('minutaFamilia', 'Compromiso de su familia', 'Lo que hará para que el estudiante pueda cumplir.'),
      compromiso('minutaEscuela', 'Compromiso del plantel', 'Qué hará, quién, y en qué fecha se revisa el acuerdo.'),
    ],
  },
});
