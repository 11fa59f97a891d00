import { conMotivo } from '../../runtime/controles';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { SIN_ELEGIR } from '../comun/buscador-alumno';
import { type Tutor, vincularAlumno } from '../comun/datos/tutores';
import { prepararEleccion } from './eleccion';

export function prepararVinculo(alGuardar: () => unknown) {
  const eleccion = prepararEleccion({ id: 'vinculo', detalle: ({ id }) => id, sigue: 'vincular-parentesco' });
  const ficha = prepararFicha<Pick<Tutor, 'id'>>('modal-vincular', {
    titulo: () => 'Vincular alumno',
    alAbrir: () => eleccion.elegir(),
    mientras: 'Vinculando...',
    async guardar({ parentesco = '', principal }, tutor) {
      const alumno = eleccion.elegido();
      if (!alumno || !tutor) throw new Error(SIN_ELEGIR);
      try {
        await vincularAlumno(tutor.id, { id: alumno.id, parentesco, principal: Boolean(principal) });
      } catch (error) {
        throw conMotivo('No se pudo vincular el alumno', error);
      }
      return 'Alumno vinculado';
    },
    alGuardar,
  });
  return { abrir: (id: string) => ficha.abrir({ id }), elegir: eleccion.elegir };
}
