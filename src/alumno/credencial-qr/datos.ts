import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { type Ficha, pedirFicha } from '../comun/datos/ficha';
import { guardarPropio } from '../comun/datos-propios';
import {
  alumnoDe,
  cicloDelAlumno,
  idDelAlumno,
  leerPerfil,
  type Perfil,
  refrescarAlumno,
} from '../comun/perfil-guardado';

const comoPerfil = ({ idAlumnado, ...ficha }: Ficha): Perfil => ({
  alumno: {
    Id_Alumnado: idAlumnado,
    id: idAlumnado,
    Nombre_Completo: ficha.nombreCompleto,
    Nro_de_Control: ficha.nroControl,
    CURP: ficha.curp,
    Grado: ficha.grado,
    Grupo: ficha.grupo,
    Turno: ficha.turno,
    Foto: ficha.foto,
    Nombre_Ciclo: cicloDelAlumno(ficha),
    email: ficha.email,
    telefono: ficha.telefono,
  },
  curp: ficha.curp,
  foto: ficha.foto,
});

async function refrescarFicha(): Promise<Perfil | undefined> {
  const token = leerLocal(CLAVE.tokenAlumno);
  const perfil = comoPerfil(await pedirFicha());
  const otraPersona = leerLocal(CLAVE.tokenAlumno) !== token;
  if (otraPersona) return undefined;
  guardarLocal(CLAVE.alumno, JSON.stringify(perfil));
  guardarPropio('curp', (perfil.curp ?? '').trim());
  if (perfil.foto) guardarPropio('foto', perfil.foto);
  return perfil;
}

const avisar = (error: unknown) => {
  console.warn('[Credencial] La escuela no dio los datos:', error);
  return undefined;
};

/** The student's data as the school has them now. */
export const pedirDatos = async (): Promise<Perfil | undefined> =>
  navigator.onLine ? ((await refrescarFicha().catch(avisar)) ?? (await refrescarAlumno().catch(avisar))) : undefined;

const nombraAlumno = (perfil: Perfil) => Boolean(perfil.alumno || perfil.user || idDelAlumno(alumnoDe(perfil)));

/** The student's data as the device remembers them, under any name that a version has used. */
export function datosGuardados(): Perfil | undefined {
  const claves = [CLAVE.alumno, CLAVE.perfilAlumno, CLAVE.usuarioAnterior, CLAVE.usuarioPrimero];
  for (const clave of claves) {
    const perfil = leerPerfil(leerLocal(clave));
    if (!perfil || !nombraAlumno(perfil)) continue;
    if (clave !== CLAVE.alumno) guardarLocal(CLAVE.alumno, JSON.stringify(perfil));
    return perfil;
  }
  return undefined;
}
