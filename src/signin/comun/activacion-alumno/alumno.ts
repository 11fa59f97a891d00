import { campoPorId, escribir, porId } from '../../../runtime/elementos';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { esTelefono, leerTelefono } from '../../../runtime/formato/telefono';

/** A student as the server shows them before the account is active. Any of it may be missing. */
export interface AlumnoPorActivar {
  idAlumnado?: string | number;
  id?: string | number;
  nombre?: string;
  curp?: string;
  nroControl?: string;
  grado?: string;
  grupo?: string;
  turno?: string;
  email?: string;
  telefono?: string;
  /** Of the number on the school's list only the last two digits. */
  telefonoTutor?: string;
}

/** Shows whose account it is, and fills in what the school already knows. */
export function mostrarAlumno(alumno: AlumnoPorActivar, identificador: string): void {
  const { nombre, curp, nroControl, grado, grupo, turno, email, telefono, telefonoTutor } = alumno;
  escribir('activacion-alumno-nombre', nombre || 'Alumno Oficial');
  escribir('activacion-alumno-curp', curp || identificador || '-');
  escribir('activacion-alumno-control', nroControl || 'Sin asignar');
  escribir(
    'activacion-alumno-grupo',
    [nombrarGrupo({ grado, grupo }), turno && `(${turno})`].filter(Boolean).join(' ') || 'Activo',
  );
  const busqueda = new URLSearchParams({ busqueda: curp || identificador });
  porId('activacion-sin-celular', HTMLAnchorElement).href = `/alumnos/registro.html?${busqueda}`;
  campoPorId('activacion-email').value = email || (identificador.includes('@') ? identificador : '');
  campoPorId('activacion-telefono').value = leerTelefono(telefono);
  const deSuFamilia = leerTelefono(telefonoTutor);
  campoPorId('activacion-telefono-tutor').value = esTelefono(deSuFamilia) ? deSuFamilia : '';
}
