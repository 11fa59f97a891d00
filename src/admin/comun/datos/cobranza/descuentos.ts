// Scholarships and discounts: the kinds that the school grants, and who has one.
import { leerAlumno } from '../../../../runtime/datos/alumno';
import { dia } from '../../../../runtime/datos/dia';
import { leerMonto } from '../../../../runtime/formato/monto';
import type { Datos } from '../../../../runtime/formulario/campos';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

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

/** Asks who pays less this cycle, and why. */
export const pedirBecasActivas = () =>
  pedir('/api/cobranza/descuentos/activos', { leer: ({ data }) => listaDe(data, leerBeca) });

const RAIZ = '/api/cobranza/config/tipos-descuento';

const leerTipo = (crudo: Registro) => ({
  id: idDe(crudo.Id_Tipo_Descuento),
  codigo: texto(crudo, 'Codigo'),
  /** "BECA" */
  tipo: texto(crudo, 'Tipo'),
  nombre: texto(crudo, 'Nombre'),
  descripcion: texto(crudo, 'Descripcion'),
  /** Else a fixed amount is taken off. */
  esPorcentaje: siNo(crudo, 'Es_Porcentaje'),
  porcentaje: numero(crudo, 'Porcentaje') || undefined,
  montoFijo: numero(crudo, 'Monto_Fijo') || undefined,
  inicio: dia(crudo, 'Fecha_Vigencia_Inicio'),
  fin: dia(crudo, 'Fecha_Vigencia_Fin'),
  enInscripcion: siNo(crudo, 'Aplica_Inscripcion'),
  enColegiaturas: siNo(crudo, 'Aplica_Colegiaturas'),
  enOtros: siNo(crudo, 'Aplica_Otros'),
  pideAprobacion: siNo(crudo, 'Requiere_Aprobacion'),
  activo: siNo(crudo, 'Activo'),
});

export type TipoDeDescuento = ReturnType<typeof leerTipo>;

export const pedirTiposDeDescuento = () => pedirConAvisos(RAIZ, { leer: ({ data }) => listaDe(data, leerTipo) });

/** Saves a kind of discount. A new one has no id yet. */
export const guardarTipoDeDescuento = (datos: Datos, id?: string) =>
  pedirConAvisos(RAIZ, {
    cuerpo: {
      id_tipo_descuento: id ?? null,
      codigo: datos.codigo,
      tipo: datos.tipo,
      nombre: datos.nombre,
      descripcion: datos.descripcion || null,
      es_porcentaje: Boolean(datos.esPorcentaje),
      porcentaje: leerMonto(datos.porcentaje) || null,
      monto_fijo: leerMonto(datos.montoFijo) || null,
      fecha_vigencia_inicio: datos.inicio || null,
      fecha_vigencia_fin: datos.fin || null,
      aplica_inscripcion: Boolean(datos.enInscripcion),
      aplica_colegiaturas: Boolean(datos.enColegiaturas),
      aplica_otros: Boolean(datos.enOtros),
      requiere_aprobacion: Boolean(datos.pideAprobacion),
      activo: Boolean(datos.activo),
    },
  });

/** Deletes a kind of discount. One that somebody has stays, switched off; the answer says so. */
export const eliminarTipoDeDescuento = ({ id }: TipoDeDescuento) =>
  pedirConAvisos(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE' });
