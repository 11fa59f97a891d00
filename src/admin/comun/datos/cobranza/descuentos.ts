import { leerAlumno } from '../../../../runtime/datos/alumno';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../../runtime/registro';

function leerBeca(crudo: Registro) {
  const { nombre: alumno, control, grado, grupo } = leerAlumno(crudo);
  return {
    alumno,
    control,
    grado,
    grupo,
    tipo: texto(crudo, 'Tipo_Descuento', 'Nombre_Descuento'),
    nombre: texto(crudo, 'Nombre_Descuento'),
    /** In per cent. */
    porcentaje: numero(crudo, 'Porcentaje_Aplicado') ?? 0,
    ciclo: texto(crudo, 'Nombre_Ciclo'),
  };
}

export type Beca = ReturnType<typeof leerBeca>;

/** Who pays less this cycle, and why. */
export const pedirBecasActivas = () =>
  pedir('/api/cobranza/descuentos/activos', { leer: ({ data }) => listaDe(data, leerBeca) });
