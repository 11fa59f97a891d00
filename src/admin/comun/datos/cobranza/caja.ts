// The cash desk: its sessions, its cuts, and what it has taken.
import { leerAlumno } from '../../../../runtime/datos/alumno';
import { dia } from '../../../../runtime/datos/dia';
import type { SinRespuesta } from '../../../../runtime/peticiones/contestacion';
import { pedir } from '../../../../runtime/peticiones/pedir';
import {
  cantidad,
  esRegistro,
  idDe,
  listaDe,
  numero,
  type Registro,
  registroDe,
  texto,
  unoDe,
} from '../../../../runtime/registro';
import { conAvisos, pedirConAvisos } from './peticion';

const RAIZ = '/api/cobranza/caja';

const leerSesion = (cruda: Registro) => ({
  id: idDe(cruda.Id_Corte),
  folio: texto(cruda, 'Folio_Corte'),
  fecha: dia(cruda, 'Fecha_Corte'),
  /** The time as the server writes it. */
  desde: texto(cruda, 'Hora_Apertura'),
  /** Amount in the drawer at that time. */
  fondo: numero(cruda, 'Fondo_Inicial') ?? 0,
  /** Name of who made the cut; of a session that is on, of who opened it, where the server tells. */
  usuario: texto(cruda, 'Nombre_Usuario'),
});

export type SesionDeCaja = ReturnType<typeof leerSesion>;

/** Asks for the session that is on. Gives nothing while the cash desk is closed. */
export const pedirCajaAbierta = () =>
  pedir(`${RAIZ}/abierta`, {
    leer({ data }): SesionDeCaja | undefined {
      const sesion = leerSesion(registroDe(data));
      return sesion.id ? sesion : undefined;
    },
  });

/** Asks for the session that is on, with the notices of the pages of payments and cuts. */
export const pedirSesionAbierta = () => conAvisos(pedirCajaAbierta());

export const abrirCaja = (idCaja: string, fondo: number) =>
  pedirConAvisos(`${RAIZ}/abrir`, { cuerpo: { id_caja: Number(idCaja), fondo_inicial: fondo } });

/** Closes the cash desk. `contado` is what lies in the drawer. */
export const cerrarCaja = ({ id }: SesionDeCaja, contado: number, observaciones: string) =>
  pedirConAvisos(`${RAIZ}/cerrar`, { cuerpo: { id_corte: Number(id), efectivo_contado: contado, observaciones } });

const leerMovimiento = (crudo: Registro) => ({
  folio: texto(crudo, 'Folio_Recibo', 'Folio'),
  /** The time as the server writes it. */
  hora: texto(crudo, 'Hora_Pago', 'Fecha_Pago', 'Fecha'),
  alumno: leerAlumno(crudo).nombre,
  concepto: texto(crudo, 'Concepto', 'Nombre_Concepto') || 'Pago',
  metodo: texto(crudo, 'Metodo_Pago', 'Metodo') || 'Efectivo',
  monto: numero(crudo, 'Monto_Total', 'Monto') ?? 0,
});

export type MovimientoDeCaja = ReturnType<typeof leerMovimiento>;

function leerReporte(crudo: Registro) {
  const general = registroDe(crudo.informacionGeneral);
  const pagos = listaDe(crudo.listaPagos, leerMovimiento);
  return {
    /** Session that it is about; empty where the server leaves it out, as the id asked for says it. */
    sesion: leerSesion(general),
    /** Amount that lay in the drawer when it was closed. */
    contado: numero(general, 'Total_Efectivo'),
    ingresos: numero(general, 'Total_Ingresos') ?? 0,
    operaciones: cantidad(general, 'Cantidad_Operaciones') || pagos.length,
    pagos,
  };
}

export type ReporteDeCaja = ReturnType<typeof leerReporte>;

/** Asks what a session has taken, payment by payment. */
export const pedirReporteDeCaja = (idSesion: string) =>
  pedirConAvisos(`${RAIZ}/reporte/${encodeURIComponent(idSesion)}`, { leer: ({ data }) => unoDe(data, leerReporte) });

const leerCorte = (crudo: Registro) => ({
  ...leerSesion(crudo),
  ingresos: numero(crudo, 'Total_Ingresos') ?? 0,
  efectivo: numero(crudo, 'Total_Efectivo') ?? 0,
});

export type Corte = ReturnType<typeof leerCorte>;

/** Asks for the cuts, the newest first. A server that keeps no history of them has none. */
export async function pedirCortes(): Promise<Corte[]> {
  try {
    return await pedirConAvisos(`${RAIZ}/historial`, { leer: ({ data }) => listaDe(data, leerCorte) });
  } catch (error) {
    if ((error as Partial<SinRespuesta>).estado === 404) return [];
    throw error;
  }
}

const leerCaja = (datos: Registro) => ({
  ingresosDeHoy: numero(datos, 'Ingresos_Hoy'),
  ingresosDelMes: numero(datos, 'Ingresos_Mes'),
  adeudos: numero(datos, 'Total_Adeudo'),
  pagosDeHoy: numero(datos, 'Pagos_Hoy'),
});

export type Caja = ReturnType<typeof leerCaja>;

export const pedirCajaDeHoy = () =>
  pedir('/api/dashboard/cobranza-dashboard', { leer: ({ data }) => unoDe(data, leerCaja) });

const leerCifras = (crudas: Registro) => ({
  ingresosDeHoy: numero(crudas, 'Ingresos_Hoy', 'totalHoy') ?? 0,
  ingresosDelMes: numero(crudas, 'Ingresos_Mes', 'totalMes') ?? 0,
  vencido: numero(crudas, 'Total_Vencido', 'totalAdeudos') ?? 0,
  pagosDeHoy: numero(crudas, 'Pagos_Hoy', 'transaccionesHoy') ?? 0,
  deudores: numero(crudas, 'Alumnos_Con_Adeudo', 'alumnosAdeudo') ?? 0,
  /** What families have to pay by a day of this month. */
  metaDelMes: numero(crudas, 'Meta_Mes') ?? 0,
});

export type CifrasDeTesoreria = ReturnType<typeof leerCifras>;

/** Asks for the figures on which the treasury starts the day. */
export const pedirCifras = () =>
  pedir('/api/cobranza/dashboard/kpis', {
    leer: ({ data }) => unoDe(data, (crudo) => leerCifras(esRegistro(crudo.estadisticas) ? crudo.estadisticas : crudo)),
  });
