/*
 * Offers a catalogue of printable papers and produces the chosen one as a PDF. Both routes pass
 * their documents through permitidos, so what is hidden from a role in the catalogue can't be
 * generated by it either. For a paper, the route picks the document, checks its required
 * parameters, and lets leerPedido turn the raw texts into students, days and class before anything
 * is written.
 */
import type { Area } from '../../area';
import { tienePermiso, veDinero } from '../../modelo/permisos';
import type { Rol } from '../../modelo/tipos';
import { datos, Rechazo } from '../../respuestas';
import { libroDe } from '../../tienda/cobranza/libro';
import { enOrdenDeLista } from '../../tienda/tienda';
import { DOCUMENTOS, escribirDocumento, nombrarClase, type Pedido, RECIBO } from '../../vistas/personal/documentos';
import { deLaClasePedida, exigir, leerAlumno, leerAlumnos, leerDias, textoDe } from '../leer';

/** Leaves out what families owe and pay for those who may not see it. */
const permitidos = (documentos: typeof DOCUMENTOS, rol: Rol) =>
  documentos.filter(({ categoria }) => categoria !== 'Cobranza' || veDinero(rol));

export const documentos: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/documentos/catalogo', 'personal:centro_documentos', ({ quien }) =>
    datos(
      permitidos(DOCUMENTOS, quien.persona.Id_ROL).map(({ id, nombre, descripcion, categoria, icono, parametros }) => ({
        id,
        nombre,
        descripcion,
        categoria,
        icono,
        parametros,
      })),
    ),
  );

  // Turns the texts of a request into what the documents are written from. A student's id narrows
  // the paper to him alone; without one, the whole class is taken in list order.
  function leerPedido({
    idAlumnado,
    idGrado,
    idGrupo,
    idTurno,
    fechaInicio,
    fechaFin,
    folio,
  }: Record<string, string | undefined>): Pedido {
    // Applies only when both ends are given; a single date passes.
    exigir(
      !fechaInicio || !fechaFin || fechaInicio <= fechaFin,
      'La fecha de fin no puede ser anterior a la de inicio.',
    );
    exigir(
      !folio || libroDe(tienda).pagos.some(({ Folio }) => Folio === folio),
      `No hay ningún pago con el folio ${folio}.`,
    );
    const clase = { grado: idGrado, grupo: idGrupo, turno: idTurno };
    // One date is enough to have the days worked out. Without any, the list stays empty.
    const dias = fechaInicio || fechaFin ? leerDias(tienda, { fechaInicio, fechaFin }) : [];
    return {
      folio,
      alumnos: idAlumnado ? [leerAlumno(tienda, idAlumnado)] : enOrdenDeLista(leerAlumnos(tienda, clase, dias)),
      dias,
      esDeLaClase: deLaClasePedida(clase),
      clase: nombrarClase(tienda, clase),
    };
  }

  /** Who works in the treasury may issue its receipts, and no other papers. */
  const quienesEmiten = ['personal:centro_documentos', 'personal:finanzas_hub'] as const;
  ruta('POST', '/api/documentos/generar', quienesEmiten, ({ quien, cuerpo, respuesta }) => {
    const { Id_ROL } = quien.persona;
    // The receipt is open to everyone the route lets in. The other papers join only with the
    // permission for the document centre.
    const emitidos = [RECIBO, ...(tienePermiso(Id_ROL, 'centro_documentos') ? DOCUMENTOS : [])];
    const documento = permitidos(emitidos, Id_ROL).find(({ id }) => id === cuerpo.tipo);
    // An unknown type and one that this role may not have get the same answer.
    if (!documento) throw new Rechazo('NO_ENCONTRADO', 'Este documento no está configurado.');
    const params = Object.fromEntries(
      Object.entries(cuerpo.params ?? {}).map(([cual, valor]) => [cual, textoDe(valor)]),
    );
    // A name ending in "?" marks an optional parameter. The others must have some text, so an
    // empty one counts as missing.
    const falta = documento.parametros.find((cual) => !cual.endsWith('?') && !params[cual]);
    exigir(!falta, `Falta el parámetro ${falta}.`);
    // The readable name may hold accents and blanks, which a header can't carry as they are. It
    // goes percent-encoded in filename*, and the plain id serves programs that don't read that
    // form.
    const archivo = encodeURIComponent(`${documento.nombre} ${tienda.reloj.hoy()}.pdf`);
    return respuesta
      .type('application/pdf')
      .header('Content-Disposition', `attachment; filename="${documento.id}.pdf"; filename*=UTF-8''${archivo}`)
      .send(escribirDocumento(tienda, documento, leerPedido(params)));
  });
};
