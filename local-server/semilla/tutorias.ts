import { clasesActivas, tomarGrupo } from '../tienda/personas/tutorias';
import type { Tienda } from '../tienda/tienda';
import { GRADO_EN_CURSO } from './planes';

const SUYOS = ['A', 'C'];

/** Makes `docente` the tutor of the class going on now and of another one. The last class still has none. */
export function sembrarTutorias(tienda: Tienda) {
  const [docente, , ...colegas] = tienda.profesores.values();
  clasesActivas(tienda).forEach((clase, lugar, { length }) => {
    const esSuyo = clase.Id_Grado === GRADO_EN_CURSO && SUYOS.includes(clase.Id_Grupo.trim());
    const tutor = esSuyo ? docente : colegas[lugar];
    if (tutor && (esSuyo || lugar < length - 1 || length < 3)) tomarGrupo(tienda, tutor, clase);
  });
}
