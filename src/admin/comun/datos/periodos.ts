import { dia } from '../../../runtime/datos/dia';
import type { Datos } from '../../../runtime/formulario/campos';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { crearUnico } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { alCargar } from './leer';

const RAIZ = '/api/calificaciones/periodos';

function leerPeriodo(crudo: Registro) {
  const suNumero = numero(crudo, 'Numero_Periodo');
  return {
    id: idDe(crudo.Id_Periodo),
    numero: suNumero,
    nombre: texto(crudo, 'Nombre', 'Nombre_Periodo') || `Período ${suNumero ?? ''}`.trim(),
    inicio: dia(crudo, 'Fecha_Inicio'),
    fin: dia(crudo, 'Fecha_Fin'),
    /** One of `ESTADOS_DE_PERIODO`, in capitals; empty where the server says nothing. */
    estado: texto(crudo, 'Estado').toUpperCase(),
    /** Number of grades that teachers have given in it. */
    calificaciones: numero(crudo, 'Total_Calificaciones') ?? 0,
  };
}

/** An evaluation period of a cycle. Its days are written `2026-10-09`. */
export type Periodo = ReturnType<typeof leerPeriodo>;

const leer = ({ data }: Registro) => listaDe(data, leerPeriodo);

export const pedirPeriodos = () => alCargar(pedir(RAIZ, { leer }));

export const pedirPeriodosDe = (idCiclo: string) =>
  alCargar(pedir(`/api/ciclos-escolares/${encodeURIComponent(idCiclo)}/periodos`, { leer }));

export const cambiarEstado = ({ id }: Periodo, estado: string) =>
  pedir(`${RAIZ}/${encodeURIComponent(id)}/estado`, {
    metodo: 'PUT',
    cuerpo: { estado },
    siSeNiega: 'Error al cambiar estado',
  });

/** Sends a period. The server says what is wrong, and at times in a second text with what. */
async function enviar(cuerpo: object): Promise<string> {
  try {
    return await pedir(RAIZ, { cuerpo, siSeNiega: 'Error al crear período' });
  } catch (error) {
    const detalle = error instanceof PeticionRechazada && texto(error.respuesta, 'detail');
    throw detalle ? new Error(`${(error as Error).message} - ${detalle}`) : error;
  }
}

const TIPO_COMUN = 1;

const cuerpoDe = ({ numero: suNumero = '', nombre, inicio, fin, limite }: Datos, idCiclo: string, tipo = '') => ({
  idCiclo,
  idTipoPeriodo: Number.parseInt(tipo, 10) || TIPO_COMUN,
  numeroPeriodo: Number.parseInt(suNumero, 10) || 1,
  nombre,
  fechaInicio: inicio,
  fechaFin: fin,
  fechaLimiteCaptura: limite || null,
});

/** Adds a period. The cycle has one of each number. */
const crear = (datos: Datos, idCiclo: string, cuerpo: object): Promise<string> =>
  crearUnico({
    que: ['período', cuerpo],
    hay: async () => (await pedirPeriodosDe(idCiclo)).some((uno) => tieneLoEscrito(uno, datos)),
    hacer: () => enviar(cuerpo),
  });

export const crearPeriodo = (datos: Datos, idCiclo: string) => crear(datos, idCiclo, cuerpoDe(datos, idCiclo));

/**
 * Adds a period with its type and its weight in the cycle's average. Servers read its fields under one of two names.
 */
export function crearPeriodoConPeso(datos: Datos, idCiclo: string) {
  const comun = cuerpoDe(datos, idCiclo, datos.tipo);
  const peso = datos.peso ? Number(datos.peso) : 100;
  return crear(datos, idCiclo, {
    ...comun,
    pesoProm: peso,
    id_ciclo: comun.idCiclo,
    id_tipo_periodo: comun.idTipoPeriodo,
    numero_periodo: comun.numeroPeriodo,
    fecha_inicio: comun.fechaInicio,
    fecha_fin: comun.fechaFin,
    fecha_limite_captura: comun.fechaLimiteCaptura,
    peso_promedio: peso,
  });
}
