import { leerAlumno } from '../../../../runtime/datos/alumno';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../../runtime/registro';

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
