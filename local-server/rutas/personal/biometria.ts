/*
 * Keeps students' fingerprints in `tienda.huellas` and tells which of the two a student has. Both
 * routes build their key with `llave`, which looks the student up first, so a print saved under
 * one identifier is found under another.
 */
import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { exigir, idDe, leerAlumno, textoDe } from '../leer';

export const biometria: Area = ({ ruta, tienda }) => {
  const llave = (alumno: unknown, numero: number) => `${leerAlumno(tienda, alumno).Id_Alumnado} ${numero}`;

  ruta('GET', '/api/biometria/estado/:alumnoId', 'personal:alumnos', ({ params: { alumnoId } }) =>
    datos({
      tieneHuella1: tienda.huellas.has(llave(alumnoId, 1)),
      tieneHuella2: tienda.huellas.has(llave(alumnoId, 2)),
    }),
  );

  ruta('POST', '/api/biometria/registrar-huella', 'personal:alumnos', ({ cuerpo }) => {
    const numero = idDe(cuerpo.numeroHuella);
    const huella = textoDe(cuerpo.huella);
    exigir([1, 2].includes(numero), 'Solo se registran dos huellas por alumno.');
    // Empty text fails too, because the pattern needs one character before the padding.
    exigir(/^[A-Za-z\d+/]+=*$/.test(huella), 'La huella llegó vacía o dañada.');
    tienda.huellas.set(llave(cuerpo.idAlumnado, numero), huella);
    return { ...datos({ bytes: Buffer.from(huella, 'base64').length }), message: 'Huella registrada' };
  });
};
