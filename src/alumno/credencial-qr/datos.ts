import { leerRegistro, type Registro, texto } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { leerPerfil, type Perfil, pedirFicha, perfilGuardado, recordar, refrescarPerfil } from '../comun/datos/perfil';
import { guardarPropio } from '../comun/datos-propios';

/** Asks for the student's record, and gives it under the names that devices store. */
async function pedirGuardable(): Promise<Registro> {
  const { idAlumnado, nombreCompleto, nroControl, curp, grado, grupo, turno, foto, email, telefono, ...ficha } =
    await pedirFicha();
  const { nombreInstitucion, encuestaCompletada } = perfilGuardado() ?? {};
  return {
    alumno: {
      Id_Alumnado: idAlumnado,
      id: idAlumnado,
      Nombre_Completo: nombreCompleto,
      Nro_de_Control: nroControl,
      CURP: curp,
      Grado: grado,
      Grupo: grupo,
      Turno: turno,
      Foto: foto,
      Nombre_Ciclo: texto(ficha, 'Nombre_Ciclo', 'nombreCiclo', 'ciclo'),
      email,
      telefono,
    },
    curp,
    foto,
    // The school's record has neither of the two.
    tenantName: nombreInstitucion,
    encuestaCompletada: encuestaCompletada || undefined,
  };
}

async function refrescarFicha(): Promise<Perfil | undefined> {
  const perfil = await recordar(pedirGuardable());
  if (!perfil) return undefined;
  guardarPropio('curp', perfil.curp);
  if (perfil.foto) guardarPropio('foto', perfil.foto);
  return perfil;
}

const avisar = (error: unknown) => {
  console.warn('[Credencial] La escuela no dio los datos:', error);
  return undefined;
};

/** Asks the school for the student's data. Gives nothing without an answer. */
export const pedirDatos = async (): Promise<Perfil | undefined> =>
  navigator.onLine ? ((await refrescarFicha().catch(avisar)) ?? (await refrescarPerfil().catch(avisar))) : undefined;

/** Gives the student's data as the device remembers them, under any name that a version has used. */
export function datosGuardados(): Perfil | undefined {
  const claves = [CLAVE.alumno, CLAVE.perfilAlumno, CLAVE.usuarioAnterior, CLAVE.usuarioPrimero];
  for (const clave of claves) {
    const crudo = leerRegistro(leerLocal(clave));
    const perfil = crudo && leerPerfil(crudo);
    if (!crudo || !(crudo.alumno || crudo.user || perfil?.id)) continue;
    if (clave !== CLAVE.alumno) guardarLocal(CLAVE.alumno, JSON.stringify(crudo));
    return perfil ?? undefined;
  }
  return undefined;
}
