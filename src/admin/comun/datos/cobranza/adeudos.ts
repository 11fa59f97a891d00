// Students who are behind with what they were charged.

import { leerAlumno } from '../../../../runtime/datos/alumno';
import { escribirGrado, nombrarGrupoYTurno } from '../../../../runtime/formato/grado';
import { sumarMontos } from '../../../../runtime/formato/monto';
import { pluralizar } from '../../../../runtime/formato/texto';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { cantidad, listaDe, numero, type Registro, texto } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

/** Reads what a student owes past the day, and how to reach his guardian. */
const leerAdeudo = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  total: cantidad(crudo, 'Total_Adeudo_Vencido', 'Total_Adeudo'),
  cargos: numero(crudo, 'Cargos_Vencidos') ?? 0,
  dias: numero(crudo, 'Max_Dias_Vencido') ?? 0,
  telefonoTutor: texto(crudo, 'TelefonoTutor'),
  correoTutor: texto(crudo, 'CorreoTutor'),
});

export type AdeudoVencido = ReturnType<typeof leerAdeudo>;

export const pedirAdeudosVencidos = () =>
  pedir('/api/dashboard/adeudos-vencidos', {
    leer: ({ data }) => listaDe(data, leerAdeudo),
    siSeNiega: 'No se pudieron cargar los datos.',
  });

function leerGrupo(crudo: Registro): string {
  const grado = texto(crudo, 'Grado');
  const deClase =
    grado &&
    nombrarGrupoYTurno({ grado: escribirGrado(grado), grupo: texto(crudo, 'Grupo'), turno: texto(crudo, 'Turno') });
  return texto(crudo, 'grupo') || deClase || 'Sin grupo';
}

function leerAtraso(crudo: Registro): string {
  const meses = numero(crudo, 'meses');
  if (meses !== undefined) return pluralizar(meses, 'mensualidad', 'mensualidades');
  const cargos = cantidad(crudo, 'Cargos_Vencidos');
  return cargos ? pluralizar(cargos, 'cargo', 'cargos') : '--';
}

function leerDeudor(crudo: Registro) {
  const alumno = leerAlumno(crudo);
  return {
    ...alumno,
    nombre: alumno.nombre || 'Alumno',
    grupo: leerGrupo(crudo),
    atraso: leerAtraso(crudo),
    saldo: numero(crudo, 'saldo', 'Total_Adeudo_Vencido') ?? 0,
    tutor: texto(crudo, 'tutor', 'CorreoTutor') || 'Tutor registrado',
    telefono: texto(crudo, 'telefono', 'TelefonoTutor'),
  };
}

export type Deudor = ReturnType<typeof leerDeudor>;

export const pedirDeudores = () =>
  pedir('/api/cobranza/adeudos/criticos', { leer: ({ data }) => listaDe(data, leerDeudor) });

/** Asks what all students together owe past the day. */
export const pedirTotalVencido = () =>
  pedirConAvisos('/api/cobranza/adeudos-vencidos', {
    leer(respuesta) {
      const montos = listaDe(respuesta.data, (crudo) => numero(crudo, 'Total_Adeudo') ?? 0);
      return { total: sumarMontos(montos), alumnos: cantidad(respuesta, 'count') || montos.length };
    },
  });
