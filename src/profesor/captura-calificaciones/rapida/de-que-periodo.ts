// Asks of which period the first final grades are, where only the teacher can know: he may type last week's in the new one,
// and once families have them, they can't be taken back.
import { elegirEntre } from '../../../runtime/avisos/elegir-entre';
import { conEspera } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { pluralizar } from '../../../runtime/formato/texto';
import { esperarAQuienEscribe, siguenEscribiendo } from '../../../runtime/quien-trabaja';
import { calificacionFinal, leerCalificacion } from '../../comun/calificacion';
import { pedirPeriodos } from '../../comun/datos/calificaciones/clases';
import { cargarDatosDeGrupo } from '../clases/carga';
import { type ClaseCargada, nombresDe, type PeriodoAnterior, ponerClase, sinFinales } from '../clases/clase-cargada';
import { leerCopia } from '../clases/copia';
import { eleccion } from '../clases/eleccion';
import { puedenSerDelAnterior } from '../clases/periodo-anterior';
import { type Borrador, borradorDe, pasarApuntes } from '../sin-guardar/borrador';

/** Says what publishing these grades in a class changes there, with those that were left unsaved in it. */
function loQueResulta(clase: ClaseCargada, escritas: Borrador): string {
  const quedaban = borradorDe(clase);
  const cambian = clase.alumnos.filter(({ id, final }) => {
    const valor = leerCalificacion(escritas[id]?.calificacion ?? quedaban[id]?.calificacion ?? '');
    return valor !== undefined && calificacionFinal(valor) !== final;
  });
  const nuevas = cambian.filter(({ final }) => final === undefined).length;
  const otras = cambian.length - nuevas;
  const partes = [nuevas && pluralizar(nuevas, 'nueva', 'nuevas'), otras && `reemplaza ${otras} que ya había`];
  return partes.filter(Boolean).join(', ') || 'las mismas que ya había';
}

/**
 * Asks whether a closed period still is: its teacher has called the office, and tries once more on the same page. Who writes
 * on meanwhile finishes first, or the question would cut a 10 to a 1.
 */
async function sigueCerrado({ id, cerrado }: PeriodoAnterior): Promise<boolean> {
  if (!cerrado) return false;
  const periodos = await conEspera(botonPorId('btn-guardar'), 'Consultando...', async () => {
    const pedidos = pedirPeriodos().catch(() => []);
    if (await siguenEscribiendo(pedidos)) await esperarAQuienEscribe();
    return pedidos;
  });
  return !periodos?.some((uno) => uno.id === id && uno.estado !== 'CERRADO');
}

/** Moves what is typed to the same class in another period, and shows it there: a slow line brings its rows later. */
async function pasarA(deAntes: ClaseCargada, clase: ClaseCargada): Promise<ClaseCargada> {
  const { idPeriodo, idMateria, idGrado, idGrupo } = deAntes;
  eleccion.filtros = { idPeriodo, idMateria, idGrado, idGrupo };
  const { actividades = [] } = (await leerCopia(deAntes)) ?? {};
  const suya = { ...deAntes, ...nombresDe(eleccion.catalogos, deAntes), actividades };
  pasarApuntes(clase, suya);
  ponerClase(suya);
  void cargarDatosDeGrupo({ enSilencio: true });
  return suya;
}

/** Gives the class in the period of which its typed grades are; nothing when the teacher cancels. */
export async function enSuPeriodo(clase: ClaseCargada): Promise<ClaseCargada | undefined> {
  const { anterior, alumnos, periodo } = clase;
  if (!anterior || !sinFinales(clase) || !puedenSerDelAnterior(clase, anterior)) return clase;
  const { id, nombre, alumnos: conocidos } = anterior;
  const deAntes = { ...clase, idPeriodo: id, alumnos: conocidos ?? alumnos, deDispositivo: true, anterior: undefined };
  const cerrado = await sigueCerrado(anterior);
  const escritas = borradorDe(clase);
  const enElAnterior = conocidos ? loQueResulta(deAntes, escritas) : 'reemplaza las que ya haya';
  const elegida = await elegirEntre<ClaseCargada>({
    titulo: '¿De qué periodo son estas calificaciones?',
    contenido: 'Se publican ahí en cuanto elijas.',
    respuestas: [
      {
        valor: deAntes,
        significa: nombre,
        resulta: cerrado ? 'cerrado: pide a control escolar que lo abra' : enElAnterior,
        cerrada: cerrado,
      },
      { valor: clase, significa: periodo, resulta: loQueResulta(clase, escritas) },
    ],
  });
  return elegida === deAntes ? pasarA(deAntes, clase) : elegida;
}
