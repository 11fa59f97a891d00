import { datos, Rechazo } from '../respuestas';
import type { Area } from '../servidor';
import { DOCUMENTOS, escribirDocumento, type Pedido } from '../vistas/documentos';
import { exigir, leerAlumno, leerAlumnos, leerDias, textoDe } from './leer';

/** Papers that the school issues as PDF. */
export const documentos: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/documentos/catalogo', 'personal:centro_documentos', () =>
    datos(
      DOCUMENTOS.map(({ id, nombre, descripcion, categoria, icono, parametros }) => ({
        id,
        nombre,
        descripcion,
        categoria,
        icono,
        parametros,
      })),
    ),
  );

  function leerPedido({ idAlumnado, idGrupo, fechaInicio, fechaFin }: Record<string, string | undefined>): Pedido {
    exigir(
      !fechaInicio || !fechaFin || fechaInicio <= fechaFin,
      'La fecha de fin no puede ser anterior a la de inicio.',
    );
    return {
      alumnos: idAlumnado ? [leerAlumno(tienda, idAlumnado)] : leerAlumnos(tienda, { grupo: idGrupo }),
      dias: fechaInicio || fechaFin ? leerDias(tienda, { fechaInicio, fechaFin }) : [],
      grupo: idGrupo,
    };
  }

  ruta('POST', '/api/documentos/generar', 'personal:centro_documentos', ({ cuerpo, respuesta }) => {
    const documento = DOCUMENTOS.find(({ id }) => id === cuerpo.tipo);
    if (!documento) throw new Rechazo('NO_ENCONTRADO', 'Este documento no está configurado.');
    const params = Object.fromEntries(
      Object.entries(cuerpo.params ?? {}).map(([cual, valor]) => [cual, textoDe(valor)]),
    );
    const falta = documento.parametros.find((cual) => !cual.endsWith('?') && !params[cual]);
    exigir(!falta, `Falta el parámetro ${falta}.`);
    const archivo = encodeURIComponent(`${documento.nombre} ${tienda.reloj.hoy()}.pdf`);
    return respuesta
      .type('application/pdf')
      .header('Content-Disposition', `attachment; filename="${documento.id}.pdf"; filename*=UTF-8''${archivo}`)
      .send(escribirDocumento(tienda, documento, leerPedido(params)));
  });
};
