import { pedir } from '../../../runtime/peticiones/pedir';
import { numero, registroDe, siNo } from '../../../runtime/registro';
import { pedirAlumno } from './alumnos';

/** One of the two fingerprints that the school has of a student; it doesn't know of which fingers. */
export type NumeroDeHuella = 1 | 2;

/** Says that the request comes from one of the school's desktops, whatever shows the page there. */
const cabeceras = { 'X-Client-Platform': 'desktop' };

export const pedirDueno = (clave: string) => pedirAlumno(clave, cabeceras);

export const pedirRegistradas = (idAlumno: string) =>
  pedir(`/api/biometria/estado/${encodeURIComponent(idAlumno)}`, {
    cabeceras,
    leer({ data }): NumeroDeHuella[] {
      const estado = registroDe(data);
      return ([1, 2] as const).filter((una) => siNo(estado, `tieneHuella${una}`));
    },
  });

/** Stores a fingerprint, and gives its size. */
export const registrarHuella = (idAlumnado: string, numeroHuella: NumeroDeHuella, huella: string) =>
  pedir('/api/biometria/registrar-huella', {
    cuerpo: { idAlumnado, huella, numeroHuella },
    cabeceras,
    leer: ({ data }) => numero(registroDe(data), 'bytes') ?? 0,
  });
