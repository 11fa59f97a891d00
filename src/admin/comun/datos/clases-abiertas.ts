import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';

const leerClaseAbierta = (cruda: Registro) => ({
  idSesion: idDe(cruda.idSesion),
  idHorarioClase: idDe(cruda.idHorarioClase),
  /** Name that tells it from the others. */
  label: texto(cruda, 'label'),
  materia: texto(cruda, 'materia'),
  profesor: texto(cruda, 'profesor'),
});

/** A class whose teacher has begun it and not closed it. */
export type ClaseAbierta = ReturnType<typeof leerClaseAbierta>;

export const pedirClasesAbiertas = () =>
  pedir('/api/qr/clases-activas', { leer: ({ clases }) => listaDe(clases, leerClaseAbierta) });
