import { pedir } from '../../../../runtime/peticiones/pedir';
import { numero, registroDe } from '../../../../runtime/registro';
import type { Filtros } from './clases';
import { CALIFICACIONES } from './raiz';

/**
 * Makes the year's grades of a class out of its periods, and tells for how many students. `idGrado` is part of it:
 * other grades have groups with the same letter.
 */
export const cerrarCicloEscolar = ({ idCiclo, idMateria, idGrado, idGrupo }: Filtros & { idCiclo: string }) =>
  pedir(`${CALIFICACIONES}/cerrar-ciclo`, {
    cuerpo: { idCiclo, idMateria, idGrado, idGrupo },
    plazo: 60_000,
    siSeNiega: 'No se pudo cerrar el ciclo.',
    leer: ({ data }) => numero(registroDe(registroDe(data).resumen), 'procesados') ?? 0,
  });
