/*
 * Serves the live view of the gate: the feed, what is new since a given time, the lists for the
 * filters, and the figures. Apart from the two lists and the trend, each route has today's steps
 * worked out afresh from the store, narrows them where the query asks for it, and leaves the
 * shaping to the views. Nothing is kept between requests.
 */
import { coincide } from '../../../src/runtime/formato/busqueda';
import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { pasosDelDia } from '../../tienda/asistencia/puerta';
import {
  CATEGORIAS,
  severidadDe,
  vistaCifras,
  vistaPasos,
  vistaPorTipo,
  vistaTendencia,
} from '../../vistas/personal/accesos-en-vivo';
import { exigir, leerAlumnos } from '../leer';

const PERMISO = 'personal:caja_notificaciones';
const POR_PAGINA = 50;

export const accesosEnVivo: Area = ({ ruta, tienda }) => {
  const deHoy = (turno?: string) => pasosDelDia(tienda, leerAlumnos(tienda, { turno }), tienda.reloj.hoy());

  ruta('GET', '/api/caja-notificaciones/feed', PERMISO, ({ consulta }) => {
    const { turno, tipo, severidad, busqueda = '', offset = 0, limite = POR_PAGINA } = consulta;
    const hallados = deHoy(turno).filter(
      (paso) =>
        (!tipo || paso.tipo === tipo) &&
        (!severidad || severidadDe(paso) === severidad) &&
        coincide(busqueda, paso.alumno.Nombre_Completo, paso.alumno.Nro_de_Control),
    );
    // Query values arrive as text, hence Number. The total is counted before the cut, so pages
    // know when to stop.
    const pagina = hallados.slice(Number(offset), Number(offset) + Number(limite));
    return { ...datos(vistaPasos(tienda, pagina)), total: hallados.length };
  });

  ruta('GET', '/api/caja-notificaciones/new-alerts', PERMISO, ({ consulta: { since = '00:00:00' } }) => {
    exigir(/^\d\d:\d\d(:\d\d)?$/.test(since), 'La hora no es válida.');
    // Times compare as text. '10:30' sorts before '10:30:00', so a time without seconds brings the
    // whole of that minute.
    return datos(
      vistaPasos(
        tienda,
        deHoy().filter(({ hora }) => hora > since),
      ),
    );
  });

  ruta('GET', '/api/caja-notificaciones/categorias', PERMISO, () => datos(CATEGORIAS));
  ruta('GET', '/api/caja-notificaciones/turnos', PERMISO, () => datos([...tienda.turnos.values()]));
  ruta('GET', '/api/caja-notificaciones/kpis', PERMISO, () => datos(vistaCifras(tienda, deHoy())));
  ruta('GET', '/api/caja-notificaciones/resumen-tipo', PERMISO, () => datos(vistaPorTipo(deHoy())));
  ruta('GET', '/api/caja-notificaciones/tendencia', PERMISO, () => datos(vistaTendencia(tienda, leerAlumnos(tienda))));
};
