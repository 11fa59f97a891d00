import { escribir, porId } from '../../../runtime/elementos';
import type { Tono } from '../../../runtime/insignia';
import { ACREDITA, calificacionFinal, escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import { type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { borradorDe, escritoDe, hayBorrador } from '../sin-guardar/borrador';

/** Gives the final grades of the class from 0 to 10, typed ones included. */
function calificacionesDe(clase: ClaseCargada): number[] {
  const borrador = borradorDe(clase);
  return clase.alumnos.flatMap((alumno) => {
    const valor = leerCalificacion(escritoDe(alumno, borrador).calificacion);
    return valor === undefined ? [] : calificacionFinal(valor);
  });
}

export function actualizarKpis(): void {
  const clase = claseCargada();
  const total = clase?.alumnos.length ?? 0;
  const evaluadas = clase ? calificacionesDe(clase) : [];
  const suma = evaluadas.reduce((todas, una) => todas + una, 0);
  const aprobados = evaluadas.filter((una) => una >= ACREDITA).length;
  escribir('kpi-total', total);
  escribir('kpi-evaluados', `${evaluadas.length} / ${total}`);
  escribir('kpi-evaluados-nota', `${total ? Math.round((100 * evaluadas.length) / total) : 0}% capturado`);
  escribir('kpi-promedio', evaluadas.length ? escribirCalificacion(suma / evaluadas.length) : '--');
  escribir('kpi-aprobados', aprobados);
  escribir('kpi-riesgo', evaluadas.length - aprobados);
}

interface Publicacion {
  texto: string;
  tono?: Tono;
  late?: true;
}

/** Says whether families see the grades that the page shows. */
function publicacionDe(clase: ClaseCargada | undefined): Publicacion {
  if (!clase?.alumnos.length) return { texto: 'Sin clase seleccionada' };
  if (hayBorrador(clase)) return { texto: 'Cambios pendientes de guardar', tono: 'warn', late: true };
  if (clase.enEspera) return { texto: 'Borrador / pendiente de publicar', tono: 'warn' };
  const calificados = clase.alumnos.filter((alumno) => alumno.final !== undefined).length;
  return calificados
    ? { texto: `Publicado en boletas (${calificados}/${clase.alumnos.length})`, tono: 'ok' }
    : { texto: 'Borrador / pendiente de calificar', tono: 'warn' };
}

export function actualizarEstadoPublicacion(): void {
  const { texto, tono, late } = publicacionDe(claseCargada());
  escribir('estado-publicacion', texto);
  porId('estado-publicacion').className = `tesmor-badge ${tono ? `is-${tono}` : ''} ${late ? 'late' : ''}`;
}
