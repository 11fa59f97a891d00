// The amounts that concepts cost in one school cycle, where those are not the usual ones.
import { leerMonto } from '../../../../runtime/formato/monto';
import type { Datos } from '../../../../runtime/formulario/campos';
import type { SinRespuesta } from '../../../../runtime/peticiones/contestacion';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

const RAIZ = '/api/cobranza/config/conceptos-ciclo';

const leerMontoDeCiclo = (crudo: Registro) => ({
  id: idDe(crudo.Id),
  concepto: { id: idDe(crudo.Id_Concepto), nombre: texto(crudo, 'Concepto_Nombre') },
  codigoConcepto: texto(crudo, 'Concepto_Codigo'),
  ciclo: { id: idDe(crudo.Id_Ciclo), nombre: texto(crudo, 'Ciclo_Nombre', 'Id_Ciclo') },
  montoBase: numero(crudo, 'Monto_Base') ?? 0,
  monto: numero(crudo, 'Monto') ?? 0,
  /** Day of the month on which it falls due. */
  diaDeVencimiento: numero(crudo, 'Fecha_Vencimiento_Mes') || undefined,
  activo: siNo(crudo, 'Activo'),
});

export type MontoDeCiclo = ReturnType<typeof leerMontoDeCiclo>;

const leer = ({ data }: Registro) => listaDe(data, leerMontoDeCiclo);

export const pedirMontosDeCiclo = (idCiclo?: string) => pedirConAvisos(RAIZ, { filtros: { id_ciclo: idCiclo }, leer });

/** Asks for the amounts of all cycles. A server may show them only to who sets them, and finds the price by itself. */
export const pedirMontosPorCobrar = (): Promise<MontoDeCiclo[]> =>
  pedir(RAIZ, { leer }).catch((error: Partial<SinRespuesta>) => {
    if (error.estado === 403) return [];
    throw error;
  });

/** Saves an amount. A new one has no id yet. */
export const guardarMontoDeCiclo = (datos: Datos, id?: string) =>
  pedirConAvisos(RAIZ, {
    cuerpo: {
      id: id ?? null,
      id_concepto: Number(datos.concepto),
      id_ciclo: datos.ciclo,
      monto: leerMonto(datos.monto) ?? 0,
      fecha_vencimiento_mes: Number(datos.diaDeVencimiento) || null,
      activo: Boolean(datos.activo),
    },
  });

/** Deletes an amount. One that was charged stays, switched off; the answer says so. */
export const eliminarMontoDeCiclo = ({ id }: MontoDeCiclo) =>
  pedirConAvisos(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE' });
