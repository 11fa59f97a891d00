import type { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { fueRechazado, quedaSinNoticia } from '../../../runtime/una-vez/noticia';

interface Cuenta<Alumno, Contacto> {
  abrir: (alumno: Alumno, contacto: Contacto) => Promise<unknown>;
  /** Whether somebody can sign in to it by now, after it was refused. */
  estaAbierta: (alumno: Alumno, negativa: PeticionRechazada) => Promise<boolean>;
}

/**
 * Opens an account once, and gives under which contact it is open. An answer may get lost: then the next try is
 * refused, although it was this page that opened the account. Gives nothing for one that somebody else has opened.
 */
export function prepararApertura<Alumno extends { id: string }, Contacto extends { telefono: string }>({
  abrir,
  estaAbierta,
}: Cuenta<Alumno, Contacto>) {
  const sinNoticia: { id: string; contacto: Contacto }[] = [];

  return async (alumno: Alumno, contacto: Contacto): Promise<Contacto | undefined> => {
    try {
      await abrir(alumno, contacto);
      return contacto;
    } catch (error) {
      if (quedaSinNoticia(error)) sinNoticia.push({ id: alumno.id, contacto });
      if (!fueRechazado(error) || !(await estaAbierta(alumno, error))) throw error;
      const enviados = sinNoticia.filter(({ id }) => id === alumno.id).map((uno) => uno.contacto);
      // Which of two telephones has arrived, nobody knows.
      return new Set(enviados.map(({ telefono }) => telefono)).size === 1 ? enviados[0] : undefined;
    }
  };
}
