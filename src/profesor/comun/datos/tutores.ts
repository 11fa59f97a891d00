// A student's guardians, and what a teacher writes to them.
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, siNo, texto } from '../../../runtime/registro';
import type { Escrito } from './mensajes';
import { siHayNegativa } from './negativa';

const leerTutor = (crudo: Registro) => ({
  id: idDe(crudo.id_tutor),
  nombre: texto(crudo, 'nombre'),
  parentesco: texto(crudo, 'parentesco') || 'Tutor',
  esPrincipal: siNo(crudo, 'es_principal'),
  /** True where nobody reads yet what he is sent. */
  sinCuenta: siNo(crudo, 'sin_cuenta'),
});

export type Tutor = ReturnType<typeof leerTutor>;

/** Asks for a student's guardians. A refusal means that there are none. */
export const pedirTutores = (idAlumno: string): Promise<Tutor[]> =>
  pedir(`/api/profesor-asistencia/tutores/${encodeURIComponent(idAlumno)}`, {
    leer: ({ data }) => listaDe(data, leerTutor),
  }).catch(siHayNegativa([]));

export const escribirATutor = ({ idTutor, idAlumnado, asunto, texto: mensaje }: Escrito): Promise<string> =>
  pedir('/api/profesor-asistencia/enviar-mensaje-tutor', {
    cuerpo: { id_tutor: Number(idTutor), id_alumnado: idAlumnado, asunto, mensaje },
    siSeNiega: 'Error',
  });
