import type { Area } from '../../area';
import type { Marca } from '../../modelo/asistencia';
import { datos } from '../../respuestas';
import { debeCerrarse, TOLERANCIA, ultimaFecha } from '../../tienda/asistencia/activacion';
import { leerLista, marcaDe, sesionDe } from '../../tienda/asistencia/asistencia';
import { activarClase, cerrarClase, desfaseDe, pasarLista, seAbrioTarde } from '../../tienda/asistencia/clases';
import { idClase } from '../../tienda/asistencia/historia';
import { esPresencia } from '../../tienda/asistencia/marcas-en-clase';
import { contarMarcas } from '../../vistas/lecciones';
import { leerCaptura, leerFecha, leerHorario } from '../leer';

/** Tells whether a student was recognised in the room, by a code or by his phone. */
const fueReconocido = (marca: Marca | null): boolean =>
  marca?.metodo !== 'MANUAL' && esPresencia(marca?.Estado_Asistencia);

export const clases: Area = ({ ruta, tienda, sesiones }) => {
  ruta('POST', '/api/profesor-clases/activar', 'profesor', ({ quien, cuerpo, peticion }) => {
    const { capturada } = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    const horario = leerHorario(tienda, quien, cuerpo.idHorarioClase);
    const sesion = activarClase(tienda, horario, new Date(capturada));
    const desfase = desfaseDe(sesion);
    return {
      ...datos({
        idClase: sesion.id_clase,
        horaActivacion: sesion.hora_activacion,
        esRetardoDocente: seAbrioTarde(sesion),
        esAnticipado: desfase < 0,
        minutosDesfase: desfase,
        toleranciaMinutos: TOLERANCIA,
      }),
      message: 'Clase activada.',
    };
  });

  ruta('POST', '/api/profesor-clases/cerrar', 'profesor', ({ quien, cuerpo }) => {
    const horario = leerHorario(tienda, quien, cuerpo.idHorarioClase);
    const fecha = ultimaFecha(tienda, horario);
    const sesion = sesionDe(tienda, horario, fecha);
    // Only the close button names the session. Else an open page asks: each does so when the lesson's time is over.
    const porSiSola = !cuerpo.idClase;
    if (sesion && (!porSiSola || debeCerrarse(tienda, horario, sesion)))
      cerrarClase(tienda, horario, sesion, porSiSola);
    const { presentes, justificados, enPausa, retardos, ausentes } = contarMarcas(tienda, horario, fecha);
    return {
      ...datos({
        totalAsistencias: presentes + justificados,
        totalAsistenciasParciales: enPausa,
        totalRetardos: retardos,
        totalInasistencias: ausentes,
      }),
      message: 'Clase finalizada.',
    };
  });

  ruta('POST', '/api/profesor-asistencia/sincronizar-clase-anterior', 'profesor', ({ quien, cuerpo, peticion }) => {
    const fecha = leerFecha(tienda, cuerpo.fecha);
    const actual = leerHorario(tienda, quien, cuerpo.id_horario_clase_actual, { fecha });
    const origen = leerHorario(tienda, quien, cuerpo.id_horario_clase_origen, { fecha });
    const leer = leerLista(tienda, origen, fecha);
    const hecha = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    const marcas = tienda.alumnosEnClase(actual, fecha).flatMap((alumno) => {
      const estado = leer(alumno);
      const soloSinMarca = fueReconocido(marcaDe(tienda, actual, fecha, alumno)); // he is here, whatever he missed before
      const copiada = estado === 'EN_PAUSA' ? ('PRESENTE' as const) : estado;
      return copiada ? [{ alumno, estado: copiada, soloSinMarca, copiadaDe: origen.Id_Horario_Clase, ...hecha }] : [];
    });
    if (!tienda.sesiones.has(idClase(actual.Id_Horario_Clase, fecha))) activarClase(tienda, actual);
    const vigentes = pasarLista(tienda, actual, fecha, marcas);
    return {
      ...datos({ total_sincronizados: marcas.length - vigentes.length }),
      message: 'Asistencias sincronizadas.',
    };
  });
};
