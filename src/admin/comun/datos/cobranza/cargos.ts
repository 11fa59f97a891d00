// The students' charges.
import { type Cargo, leerCargo } from '../../../../runtime/datos/estado-cuenta';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

const RAIZ = '/api/cobranza/cargos';

/** Time for a large school's 22,000 charges a year. */
const PLAZO = 60_000;

interface FiltrosDeCargos {
  ciclo?: string;
  concepto?: string;
  /** State of the charge, or "VENCIDO". */
  estado?: string;
  alumno?: string;
}

/** Asks for the charges that the filters leave, with their totals. */
export const pedirCargos = ({ ciclo, concepto, estado, alumno }: FiltrosDeCargos) =>
  pedirConAvisos(RAIZ, {
    filtros: { id_ciclo: ciclo, id_concepto: concepto, estado, busqueda: alumno },
    leer({ data, resumen }) {
      const sumas = registroDe(resumen);
      return {
        cargos: listaDe(data, leerCargo),
        total: numero(sumas, 'total_cargos') ?? 0,
        pendiente: numero(sumas, 'total_pendiente') ?? 0,
        vencidos: numero(sumas, 'total_vencidos') ?? 0,
      };
    },
    plazo: PLAZO,
    siSeNiega: 'Error al cargar cargos',
  });

/** Totals of the charges that the filters leave. */
export type TotalesDeCargos = Omit<Awaited<ReturnType<typeof pedirCargos>>, 'cargos'>;

export interface CargoNuevo {
  idAlumno: string;
  idConcepto: string;
  idCiclo: string;
  /** Without it the concept's own amount is charged, less the student's scholarship. */
  monto?: number;
  fecha?: string;
  vence?: string;
  descripcion?: string;
}

/** Charges one student for something that was forgotten at its time. */
export const registrarCargo = (cargo: CargoNuevo) =>
  pedirConAvisos(RAIZ, {
    cuerpo: {
      id_alumnado: cargo.idAlumno,
      id_concepto: Number(cargo.idConcepto),
      id_ciclo: cargo.idCiclo,
      monto: cargo.monto,
      fecha_cargo: cargo.fecha || undefined,
      fecha_vencimiento: cargo.vence || undefined,
      descripcion: cargo.descripcion || undefined,
    },
    siSeNiega: 'Error al registrar cargo',
  });

const deUno = ({ id }: Pick<Cargo, 'id'>) => `${RAIZ}/${encodeURIComponent(id)}`;

/** Corrects a charge, which the server allows only while nothing has been paid of it. */
export const corregirCargo = (
  cargo: Cargo,
  { monto, vence, observaciones }: Pick<Cargo, 'monto' | 'vence' | 'observaciones'>,
) =>
  pedirConAvisos(deUno(cargo), {
    metodo: 'PUT',
    cuerpo: { monto_original: monto, fecha_vencimiento: vence || null, observaciones: observaciones || null },
  });

export const eliminarCargo = (cargo: Cargo) => pedirConAvisos(deUno(cargo), { metodo: 'DELETE' });

const leerBalance = (datos: Registro) => ({
  ciclo: texto(datos, 'Nombre_Ciclo') || 'Ciclo activo',
  esperado: numero(datos, 'Total_Esperado'),
  recaudado: numero(datos, 'Total_Recaudado'),
  pendiente: numero(datos, 'Total_Pendiente'),
  alumnos: numero(datos, 'Alumnos_Con_Cargos'),
  /** How many of them owe something past its day, from whatever cycle. */
  deudores: numero(datos, 'Alumnos_Con_Adeudo'),
  cargos: numero(datos, 'Total_Cargos'),
  pagados: numero(datos, 'Cargos_Pagados'),
  parciales: numero(datos, 'Cargos_Parciales'),
  pendientes: numero(datos, 'Cargos_Pendientes'),
  /** In per cent. */
  avance: numero(datos, 'Porcentaje_Recaudacion'),
});

export type Balance = ReturnType<typeof leerBalance>;

/** Asks what this cycle should bring in, and has. Gives nothing where nobody has been charged. */
export const pedirBalanceDelCiclo = () =>
  pedir('/api/dashboard/resumen-financiero', {
    leer: ({ data }) => (data ? unoDe(data, leerBalance) : undefined),
  });
