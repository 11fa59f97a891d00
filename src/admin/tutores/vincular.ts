import { conMotivo } from '../../runtime/controles';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir } from '../../runtime/elementos';
import { enumerar } from '../../runtime/formato/texto';
import { SIN_ELEGIR } from '../comun/buscador-alumno';
import { type Tutor, vincularAlumno } from '../comun/datos/tutores';
import { prepararEleccion } from './eleccion';

/** Says whose account it is: somebody may have opened it in a mother's name, and would see her child, too. */
function decirDeQuienEs({ completo, telefono, hijos }: Tutor): string {
  const nombres = enumerar(hijos.map(({ nombre }) => nombre));
  const cuenta = [completo, telefono].filter(Boolean).join(', ');
  return nombres ? `${cuenta}. Ya puede ver a ${nombres}.` : cuenta;
}

export function prepararVinculo(alGuardar: () => unknown) {
  const eleccion = prepararEleccion({ id: 'vinculo', detalle: ({ id }) => id, sigue: 'vincular-parentesco' });
  const ficha = prepararFicha<Tutor>('modal-vincular', {
    titulo: () => 'Vincular alumno',
    alAbrir(tutor) {
      eleccion.elegir();
      if (tutor) escribir('vincular-tutor', decirDeQuienEs(tutor));
    },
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
  return { abrir: ficha.abrir, elegir: eleccion.elegir };
}
