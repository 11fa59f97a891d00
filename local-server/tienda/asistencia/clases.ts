import { pluralizar } from '../../../src/runtime/formato/texto';
import type { EstadoMarca, LeccionDada, Marca } from '../../modelo/asistencia';
import type { Aviso } from '../../modelo/avisos';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia, Hora } from '../../modelo/tipos';
import { dia, fechaDe, hora, minutosDe } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { archivarAviso, retirarAvisos } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { APERTURA_A_TIEMPO, debeCerrarse, estadoActivacion } from './activacion';
import { anunciarAsistencia, anunciarClase } from './anuncios';
import { leccionDada, leerLista, marcaDe, marcaEnLista } from './asistencia';
import { anotarCambio, avisarDeReconocido } from './avisos-de-clase';
import { type Captura, esAnterior } from './capturas';
import { ausentesEnPlantel } from './evasion';
import { idClase } from './id-de-clase';
import { enClase } from './marcas-en-clase';

/** Opens today's lesson, as of the moment at which its teacher did so. */
export function activarClase(tienda: Tienda, horario: HorarioClase, momento = tienda.reloj.ahora()): LeccionDada {
  const fecha = tienda.reloj.hoy();
  const { motivo_bloqueo, mensaje_estado } = estadoActivacion(tienda, horario, fecha);
  // The teacher who comes after the end, or after the lesson closed by itself, still takes the roll.
  if (motivo_bloqueo === 'CERRADA_AUTO') return abrir(tienda, horario, fecha, momento);
  if (motivo_bloqueo && motivo_bloqueo !== 'EXPIRADO') throw new Rechazo('CONFLICTO', mensaje_estado);
  const dada = abrirPorCaptura(tienda, horario, fecha, momento.getTime());
  avisarRetardo(tienda, dada);
  return dada;
}

/**
 * Opens a lesson as of the moment at which its teacher did so, or made its first mark. Of several the earliest counts: what was done
 * without a network comes later. A roll that comes from paper on a later day is closed already: it is entered bit by bit, and closing
 * it at its first marks would report students who were there.
 */
export function abrirPorCaptura(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  capturada: number,
  cerrada = false,
): LeccionDada {
  const momento = new Date(capturada);
  const dada = leccionDada(tienda, horario, fecha);
  if (!dada) return abrir(tienda, horario, fecha, momento, cerrada);
  if (dia(momento) === fecha && hora(momento) < dada.hora_activacion) dada.hora_activacion = hora(momento);
  return dada;
}

function abrir(tienda: Tienda, horario: HorarioClase, fecha: Dia, momento: Date, cerrada = false): LeccionDada {
  const id_clase = idClase(horario.Id_Horario_Clase, fecha);
  const dada: LeccionDada = {
    id_clase,
    Id_Horario_Clase: horario.Id_Horario_Clase,
    horario,
    fecha,
    hora_activacion: hora(momento),
    sabida: tienda.reloj.ahora().getTime(),
    inicio: horario.Hora_Inicio,
    clase_cerrada: cerrada,
    es_cierre_automatico: cerrada,
    simulada: false,
  };
  tienda.leccionesDadas.set(id_clase, dada);
  if (fecha === tienda.reloj.hoy()) anunciarClase(tienda, 'clase_activada', horario);
  return dada;
}

/** Gives the minutes between a lesson's beginning and its opening. */
export const desfaseDe = ({ hora_activacion, inicio }: LeccionDada): number =>
  minutosDe(hora_activacion) - minutosDe(inicio);

/** Tells whether a teacher came late to his lesson. Who opens it after its end has taken the roll on paper. */
export const seAbrioTarde = (dada: LeccionDada): boolean =>
  desfaseDe(dada) > APERTURA_A_TIEMPO && dada.hora_activacion < dada.horario.Hora_Fin;

/** Tells the head of teachers of a lesson that was opened late, and takes that back where it wasn't after all. */
export function avisarRetardo(tienda: Tienda, dada: LeccionDada): void {
  const { id_clase, horario, fecha, hora_activacion } = dada;
  const asignacion = tienda.asignacionDe(horario);
  const Id_Profesor = tienda.quienLaDaba(asignacion, fecha, hora_activacion);
  const profesor = tienda.profesores.get(Id_Profesor)?.Nombre_Completo ?? '';
  const Mensaje = `${profesor} activó ${enClase(tienda, horario, fecha)} ${desfaseDe(dada)} min después de su inicio.`;
  const tarde = seAbrioTarde(dada);
  const deEsta = ({ interno }: Aviso) => interno?.abierta_tarde === id_clase;
  retirarAvisos(tienda, (aviso) => deEsta(aviso) && !(tarde && aviso.Mensaje === Mensaje));
  if (!tarde || tienda.avisos.some(deEsta)) return;
  tienda.eventos.enviar('alerta_docente_retardo', { idProfesor: Id_Profesor }, { escuela: tienda.escuela.id });
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: '7' },
    {
      Tipo: 'DOCENTE_RETARDO',
      Titulo: 'Activación de clase con retardo',
      Mensaje,
      Prioridad: 'high',
      Id_Materia: asignacion.Id_Materia,
      Id_Profesor,
      interno: { abierta_tarde: id_clase },
    },
  );
}

export function cerrarClase(tienda: Tienda, horario: HorarioClase, dada: LeccionDada, porSiSola = false) {
  if (dada.clase_cerrada) return;
  const cerrada = { ...dada, clase_cerrada: true, es_cierre_automatico: porSiSola };
  tienda.leccionesDadas.set(dada.id_clase, cerrada);
  const esDeHoy = dada.fecha === tienda.reloj.hoy();
  if (esDeHoy) anunciarClase(tienda, 'clase_cerrada', horario);
  avisarDiscrepancias(tienda, horario, dada.fecha);
  if (!porSiSola || !esDeHoy) return;
  const { Id_Profesor, Id_Materia } = tienda.asignacionDe(horario);
  const materia = tienda.materiaDe(Id_Materia);
  archivarAviso(
    tienda,
    { portal: 'profesor', destinatario: Id_Profesor },
    {
      Tipo: 'CLASE_CERRADA_AUTO',
      Titulo: 'Clase finalizada automáticamente',
      Mensaje: `${materia} (${horario.Hora_Inicio} - ${horario.Hora_Fin}) se cerró 5 minutos después de su término.${textoSinMarca(tienda, horario, dada.fecha)}`,
      Url: `/profesor/pase-lista.html?horario=${horario.Id_Horario_Clase}`,
    },
  );
}

/** Says how many the roll leaves without a mark: the robot takes for missing who came without a phone to read the code. */
function textoSinMarca(tienda: Tienda, horario: HorarioClase, fecha: Dia): string {
  const leer = leerLista(tienda, horario, fecha);
  const { length } = tienda.alumnosEnClase(horario, fecha).filter((alumno) => !leer(alumno));
  const cuantos = pluralizar(length, 'alumno quedó sin marca', 'alumnos quedaron sin marca');
  return length ? ` ${cuantos}: anota quién vino y quién faltó, o quien sí vino puede quedar con falta.` : '';
}

/** Tells the head of teachers who has come through the gate and not to class. */
function avisarDiscrepancias(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const { Id_Materia, Id_Profesor } = tienda.asignacionDe(horario);
  for (const { alumno, entrada } of ausentesEnPlantel(tienda, horario, fecha))
    archivarAviso(
      tienda,
      { portal: 'personal', destinatario: '7' },
      {
        Tipo: 'DISCREPANCIA_AULA',
        Titulo: 'Alumno en plantel con falta en el aula',
        Mensaje: `${alumno.Nombre_Completo} entró al plantel a las ${entrada} y no asistió a ${enClase(tienda, horario, fecha)}.`,
        Prioridad: 'critical',
        Id_Materia,
        Id_Alumnado: alumno.Id_Alumnado,
        Id_Profesor,
        interno: { clase: { id: idClase(horario.Id_Horario_Clase, fecha), estado: 'AUSENTE' } },
      },
    );
}

/** Closes the lessons that are past their time. The school's clock calls it. */
export function cerrarVencidas(tienda: Tienda) {
  for (const dada of tienda.leccionesDadas.values()) {
    const horario = tienda.horarioEn(dada.Id_Horario_Clase, dada.fecha);
    if (!dada.clase_cerrada && horario && debeCerrarse(tienda, horario, dada)) cerrarClase(tienda, horario, dada, true);
  }
}

/** A mark to be written. Without a capture it is made now. */
export interface MarcaNueva extends Partial<Captura>, Pick<Marca, 'cede' | 'seCuenta'> {
  alumno: Alumno;
  estado: EstadoMarca;
  observaciones?: string | null;
  metodo?: string;
}

/** Methods of absences that nobody saw, written after the lesson: for teachers those students have no mark. */
const POR_SI_SOLAS = ['AUTOMATICO', 'ROBOT'];

/**
 * Tells whether a student was recognised after his teacher had marked him as there. Then that counts for nothing, also where the
 * teacher's mark has waited on a phone. A pass has the method of the mark before it.
 */
const yaEstaba = ({ estado }: MarcaNueva, { metodo, Estado_Asistencia }: Marca): boolean =>
  ['PRESENTE', 'RETARDO'].includes(estado) && metodo !== 'MANUAL' && Estado_Asistencia !== 'EN_PAUSA';

/**
 * Writes a teacher's marks, made on whichever device and whenever. Where a student got a newer one since, that stays:
 * those are given back.
 */
export function pasarLista(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  nuevas: (MarcaNueva & Captura)[],
): (Marca & { alumno: Alumno })[] {
  const hechas = tienda.marcas.get(idClase(horario.Id_Horario_Clase, fecha)); // the simulated past yields to any mark
  const tardias = nuevas.filter((nueva) => {
    const hecha = hechas?.get(nueva.alumno.Id_Alumnado);
    if (!hecha || POR_SI_SOLAS.includes(hecha.metodo)) return false;
    return nueva.cede || (!hecha.cede && esAnterior(nueva, hecha) && !yaEstaba(nueva, hecha));
  });
  const rigen = nuevas.filter((nueva) => !tardias.includes(nueva));
  if (rigen.length) guardarMarcas(tienda, horario, fecha, rigen);
  return tardias.flatMap(({ alumno, estado }) => {
    const vigente = marcaDe(tienda, horario, fecha, alumno);
    return vigente && vigente.Estado_Asistencia !== estado ? { ...vigente, alumno } : [];
  });
}

/** Gives hour and method of the mark that is only confirmed, interrupted by a pass or given back after it. */
function registroQueSigue(estado: EstadoMarca, anterior?: Marca): Pick<Marca, 'hora' | 'metodo'> | undefined {
  const misma =
    estado === 'EN_PAUSA' ? anterior : [anterior, anterior?.enAula].find((una) => una?.Estado_Asistencia === estado);
  return misma && !POR_SI_SOLAS.includes(misma.metodo) ? { hora: misma.hora, metodo: misma.metodo } : undefined;
}

/** Gives the hour since which a student was in class. Of a mark made later only the lesson's beginning is known. */
function horaEnClase({ Hora_Inicio, Hora_Fin }: HorarioClase, fecha: Dia, capturada: number): Hora {
  const momento = new Date(capturada);
  return momento <= fechaDe(fecha, Hora_Fin) ? hora(momento) : Hora_Inicio;
}

/** Writes marks of one lesson, and tells the open pages. */
export function guardarMarcas(tienda: Tienda, horario: HorarioClase, fecha: Dia, nuevas: MarcaNueva[]) {
  const id = idClase(horario.Id_Horario_Clase, fecha);
  const hechas = tienda.marcas.get(id) ?? new Map<number, Marca>();
  tienda.marcas.set(id, hechas);
  const ahora = tienda.reloj.ahora().getTime();
  let haCambiado = false;
  for (const { alumno, estado, ...nueva } of nuevas) {
    const anterior = marcaDe(tienda, horario, fecha, alumno) ?? undefined;
    if (anterior?.Estado_Asistencia !== estado) haCambiado = true;
    const marca: Marca = {
      observaciones: null,
      metodo: 'MANUAL',
      capturada: ahora,
      ...nueva,
      Id_Alumnado: alumno.Id_Alumnado,
      Estado_Asistencia: estado,
      hora: horaEnClase(horario, fecha, nueva.capturada ?? ahora),
      ...registroQueSigue(estado, anterior),
      enAula: estado === 'EN_PAUSA' ? (anterior?.enAula ?? anterior) : undefined,
    };
    hechas.set(alumno.Id_Alumnado, marca);
    anunciarAsistencia(tienda, horario, fecha, alumno, marca);
  }
  if (haCambiado) anotarCambio(tienda, id);
  anunciarClase(tienda, 'asistencia_guardada', horario, { fecha });
}

/**
 * Copies the marks that an earlier lesson has at this moment, for whoever has none here that was made singly. Who was out of that one on a
 * pass was there. Gives how many were copied.
 */
export function copiarLista(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  origen: HorarioClase,
  capturada: number,
): number {
  const copiadas = tienda.alumnosEnClase(horario, fecha).flatMap((alumno): MarcaNueva[] => {
    const estado = marcaEnLista(tienda, origen, fecha, alumno)?.Estado_Asistencia;
    const propia = marcaEnLista(tienda, horario, fecha, alumno);
    if (!estado || (propia && !propia.cede)) return [];
    return [{ alumno, estado: estado === 'EN_PAUSA' ? 'PRESENTE' : estado, capturada, cede: true }];
  });
  guardarMarcas(tienda, horario, fecha, copiadas);
  return copiadas.length;
}

/** Marks a student who was recognised in the room, by a code or by his phone. */
export function marcarReconocido(tienda: Tienda, horario: HorarioClase, fecha: Dia, marca: MarcaNueva) {
  guardarMarcas(tienda, horario, fecha, [marca]);
  avisarDeReconocido(tienda, { horario, fecha, ...marca });
}
