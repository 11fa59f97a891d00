// Payments at the window.
import { leerAlumno } from '../../../../runtime/datos/alumno';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

function leerPago(crudo: Registro) {
  const { nombre, control } = leerAlumno(crudo);
  return {
    folio: texto(crudo, 'folio', 'Folio'),
    nombre: nombre || 'Alumno',
    control,
    concepto: texto(crudo, 'concepto', 'Concepto') || 'Cuota escolar',
    metodo: texto(crudo, 'metodo', 'Metodo_Pago') || 'Efectivo',
    monto: numero(crudo, 'monto', 'Monto') ?? 0,
    hora: texto(crudo, 'hora') || 'Hoy',
  };
}

export type PagoReciente = ReturnType<typeof leerPago>;

export const pedirPagosRecientes = () =>
  pedir('/api/cobranza/pagos/recientes', {
    filtros: { limit: 10 },
    leer: ({ data }) => listaDe(data, leerPago),
  });

interface PagoNuevo {
  idAlumno: string;
  idMetodo: string;
  total: number;
  /** Charges, each of which is paid whole. */
  cargos: readonly { id: string; saldo: number }[];
  referencia: string;
  observaciones: string;
}

/** Time for a payment. Whoever gives up sooner hands back money that the server still books. */
const PLAZO = 60_000;

/** Settles the charges, and gives the receipt's folio. */
export const registrarPago = ({ idAlumno, idMetodo, total, cargos, referencia, observaciones }: PagoNuevo) =>
  pedirConAvisos('/api/cobranza/pagos', {
    cuerpo: {
      id_alumnado: idAlumno,
      id_metodo_pago: Number(idMetodo),
      monto_total: total,
      cargos: cargos.map(({ id, saldo }) => ({ id_cargo: Number(id), monto: saldo })),
      referencia_pago: referencia || null,
      observaciones: observaciones || null,
    },
    plazo: PLAZO,
    leer: ({ data }) => texto(registroDe(data), 'folio_recibo', 'folio'),
  });

const leerInstitucion = (cruda: Registro) => ({
  nombre: texto(cruda, 'Nombre_institucion'),
  direccion: texto(cruda, 'Direccion_institucion'),
});

/** School that signs the receipt. */
export type Institucion = ReturnType<typeof leerInstitucion>;

export const pedirInstitucion = () =>
  pedirConAvisos('/api/cobranza/institucion', { leer: ({ data }) => leerInstitucion(registroDe(data)) });
