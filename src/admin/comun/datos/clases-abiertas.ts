import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';

/** A class whose teacher has begun it and not closed it. */
export interface ClaseAbierta {
  idSesion: string;
  idHorarioClase: string;
  /** Name that tells it from the others. */
  label: string;
  materia: string;
  profesor: string;
}

const leerClaseAbierta = (cruda: Registro): ClaseAbierta => ({
  idSesion: idDe(cruda.idSesion),
  idHorarioClase: idDe(cruda.idHorarioClase),
  label: texto(cruda, 'label'),
  materia: texto(cruda, 'materia'),
  profesor: texto(cruda, 'profesor'),
});

export const pedirClasesAbiertas = () =>
  pedir('/api/qr/clases-activas', { leer: ({ clases }) => listaDe(clases, leerClaseAbierta) });
