import { render } from 'lit-html';
import { dato } from '../../runtime/dato';
import { escribir, porId } from '../../runtime/elementos';
import { escribirGrado } from '../../runtime/formato/grado';
import { conMayuscula, primerNombre } from '../../runtime/formato/palabras';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { perfilGuardado } from '../comun/datos/perfil';

const SIN_DATO = '—';

/** Greets the student and says where they belong, as the device knows it. */
export function mostrarPerfil(): void {
  const { nombre = '', control, grado, grupo, turno, nombreInstitucion } = perfilGuardado() ?? {};
  escribir('alumno-nombre', conMayuscula(primerNombre(nombre).toLowerCase()) || 'Alumno');
  escribir('alumno-matricula', control || SIN_DATO);
  render(
    [
      dato('Matrícula', control || SIN_DATO),
      dato('Grado y grupo', `${escribirGrado(grado || SIN_DATO)} "${grupo || SIN_DATO}"`),
      dato('Turno escolar', turno || SIN_DATO),
      dato('Plantel', nombreInstitucion || leerLocal(CLAVE.nombreInstitucion) || SIN_DATO),
    ],
    porId('informacion-escolar'),
  );
}
