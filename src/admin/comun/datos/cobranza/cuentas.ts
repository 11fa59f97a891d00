// A student's account, as the treasury asks for it: what he owes and has paid.
import { leerAlumno } from '../../../../runtime/datos/alumno';
import { pedirEstadoDeCuenta } from '../../../../runtime/datos/estado-cuenta';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, texto } from '../../../../runtime/registro';
import { conAvisos } from './peticion';

/** Asks for a student's account, for the pages of payments and statements. */
export const pedirCuenta = (idAlumno: string) => conAvisos(pedirEstadoDeCuenta(idAlumno));

/** Gives the address of the page where staff read a student's account. */
export const paginaDeCuenta = (idAlumno: string): string =>
  `/admin/cobranza/estado-cuenta.html?${new URLSearchParams({ alumno: idAlumno })}`;

const leerSaldo = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  curp: texto(crudo, 'CURP'),
  idGrupo: idDe(crudo.Id_Grupo),
  /** "Activo", or why the student left. Many schools don't say. */
  estado: texto(crudo, 'Estado_Alu'),
  saldo: numero(crudo, 'Saldo_Pendiente') || numero(crudo, 'saldo') || 0,
  vencido: crudo.Tiene_Vencidos === 1 || crudo.vencido === true,
});

/** Balance of a student: what he owes in all. Below 0 the school owes it. */
export type Saldo = ReturnType<typeof leerSaldo>;

/** Asks for the balances of all students, also of a school with thousands. */
export const pedirSaldos = () =>
  pedir('/api/alumnos', {
    plazo: 60_000,
    leer: ({ data }) => listaDe(data, leerSaldo),
  });

const leerMovimiento = (crudo: Registro) => ({
  tipo: texto(crudo, 'Tipo_Movimiento').toUpperCase(),
  descripcion: texto(crudo, 'Descripcion'),
  fecha: texto(crudo, 'Fecha_Movimiento'),
  folio: texto(crudo, 'Folio_Referencia'),
  /** Charges are below 0, payments above. */
  monto: numero(crudo, 'Monto') ?? 0,
});

export type Movimiento = ReturnType<typeof leerMovimiento>;

export const pedirMovimientos = (idAlumno: string) =>
  pedir(`/api/cobranza/historial-movimientos/${encodeURIComponent(idAlumno)}`, {
    leer({ data }) {
      if (!Array.isArray(data)) throw new TypeError('La respuesta no trae movimientos');
      return listaDe(data, leerMovimiento);
    },
  });
