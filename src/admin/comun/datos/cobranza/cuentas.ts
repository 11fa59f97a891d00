// What a student owes the school and has paid, as the treasury asks for it.
import { pedirEstadoDeCuenta } from '../../../../runtime/datos/estado-cuenta';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../../runtime/registro';
import { conAvisos } from './peticion';

/** For the pages of payments and statements. */
export const pedirCuenta = (idAlumno: string) => conAvisos(pedirEstadoDeCuenta(idAlumno));

const leerMovimiento = (crudo: Registro) => ({
  tipo: texto(crudo, 'Tipo_Movimiento').toUpperCase(),
  descripcion: texto(crudo, 'Descripcion'),
  fecha: texto(crudo, 'Fecha_Movimiento'),
  folio: texto(crudo, 'Folio_Referencia'),
  /** Charges take away, payments add. */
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
