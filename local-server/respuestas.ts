type Codigo =
  | 'CONFLICTO'
  | 'CREDENCIALES_INVALIDAS'
  | 'DATOS_INVALIDOS'
  | 'DISPOSITIVO_NO_AUTORIZADO'
  | 'ESPERA'
  | 'NO_DISPONIBLE'
  | 'NO_ENCONTRADO'
  | 'SESION_INVALIDA'
  | 'SIN_PERMISO';

const ESTADO: Record<Codigo, number> = {
  CONFLICTO: 409,
  CREDENCIALES_INVALIDAS: 401,
  DATOS_INVALIDOS: 400,
  DISPOSITIVO_NO_AUTORIZADO: 403,
  ESPERA: 429,
  NO_DISPONIBLE: 501,
  NO_ENCONTRADO: 404,
  SESION_INVALIDA: 401,
  SIN_PERMISO: 403,
};

/** The service says no, with a message that people read as it stands. */
export class Rechazo extends Error {
  constructor(
    readonly codigo: Codigo,
    mensaje: string,
    /** Further fields of the answer. */
    readonly extras: Record<string, unknown> = {},
    readonly estado = ESTADO[codigo],
  ) {
    super(mensaje);
  }
}

export const datos = <T>(data: T) => ({ success: true, data });

export const exito = (message?: string) => ({ success: true, message });

/** Media type of spreadsheets. */
export const TIPO_HOJA = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
