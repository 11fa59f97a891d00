import { agrupar } from '../../src/runtime/agrupar';
import { cicloDeHoy, haTerminado } from '../../src/runtime/datos/ciclo-de-hoy';
import { suspensionDe } from '../../src/runtime/datos/dia-sin-clases';
import { periodoDeHoy } from '../../src/runtime/datos/periodo-de-hoy';
import { comoSeCompara, estaDeBaja } from '../acceso/cuentas';
import { huella } from '../azar';
import type { Bandeja } from '../bandeja';
import type { Hecho, LeccionDada, Marca, Movimiento } from '../modelo/asistencia';
import type { Aviso, Suscripcion } from '../modelo/avisos';
import type { Actividad, Calificacion, Criterio, Nota, TipoActividad } from '../modelo/calificaciones';
import type { GeneradorQr, RegistroQr } from '../modelo/codigos-qr';
import type {
  Asignacion,
  Ciclo,
  Evento,
  Grado,
  Grupo,
  HorarioClase,
  HorarioPlantel,
  Materia,
  Periodo,
  TipoPeriodo,
  Turno,
} from '../modelo/horarios';
import type { Mensaje } from '../modelo/mensajes';
import type { EnvioWhatsApp, Pasarela } from '../modelo/pasarela';
import type { Intervencion } from '../modelo/riesgo';
import type { Anotacion, EntradaAgenda, Justificacion, Tutoria } from '../modelo/seguimiento';
import type { Telefono } from '../modelo/telefonos';
import {
  type Alumno,
  type Clase,
  type Cuenta,
  claveDeClase,
  type Dia,
  dejoLaEscuela,
  type Eventos,
  type Hora,
  type Institucion,
  type Momento,
  type Portal,
  type Profesor,
  type Situacion,
  type SituacionAnterior,
  type Tutor,
  type Usuario,
  type Vinculo,
} from '../modelo/tipos';
import { recordar } from '../recordar';
import {
  dia,
  diaSemana,
  esFinDeSemana,
  fechaDe,
  horaDe,
  masTarde,
  minutosDe,
  type Reloj,
  semanaDesde,
  sumarDias,
} from '../reloj';
import type { Conducta } from './asistencia/conducta';
import { idClase } from './asistencia/id-de-clase';
import { regia } from './horarios/horas-en-puerta';
import { Vigentes } from './horarios/vigentes';
import { mitadDe, primeroPrevisto } from './periodos';

const FIN_DEL_DIA: Hora = '24:00';

export interface Entorno {
  /** The same text gives the same school. */
  semilla: string;
  reloj: Reloj;
  eventos: Eventos;
  bandeja: Bandeja;
}

/** All that one school knows. A request only ever meets the store of its own school. */
export class Tienda {
  readonly usuarios = new Map<number, Usuario>();
  readonly profesores = new Map<string, Profesor>();
  readonly alumnos = new Map<number, Alumno>();
  /** Where students were before, by student and the oldest first. Only `trasladar` and `inscribir` write it. */
  readonly situacionesAnteriores = new Map<number, SituacionAnterior[]>();
  readonly tutores = new Map<number, Tutor>();
  readonly vinculos: Vinculo[] = [];
  readonly cuentas: Cuenta[] = [];

  readonly grados = new Map<string, Grado>();
  readonly grupos = new Map<string, Grupo>();
  readonly turnos = new Map<string, Turno>();
  readonly ciclos: Ciclo[] = [];
  readonly tiposPeriodo = new Map<number, TipoPeriodo>();
  readonly periodos: Periodo[] = [];
  readonly eventosCalendario: Evento[] = [];
  readonly materias = new Map<string, Materia>();
  readonly asignaciones = new Map<string, Asignacion>();
  /** What holds of each lesson by its id. What was decided before stands first, under keys of its own. Only `decidir` writes it. */
  readonly horariosClase = new Map<number, HorarioClase>();

  /** Lessons that somebody has opened, by `id_clase`: on each day another one. */
  readonly leccionesDadas = new Map<number, LeccionDada>();
  /** By `id_clase` and student. */
  readonly marcas = new Map<number, Map<number, Marca>>();
  readonly movimientos: Movimiento[] = [];
  /** What happened to each student on a day, in the order in which it became known. Only `anotarHecho` writes it. */
  readonly hechos = new Map<Dia, Map<number, Hecho[]>>();

  /** Moments when the teacher of a lesson was last called to the room, in milliseconds. */
  readonly llamados = new Map<number, number>();
  readonly telefonos: Telefono[] = [];
  /** Fingerprints in Base64, by student and number. */
  readonly huellas = new Map<string, string>();

  /** The newest come first. */
  readonly justificaciones: Justificacion[] = [];
  /** The newest come first. */
  readonly intervenciones: Intervencion[] = [];
  /** The newest come first. */
  readonly bitacora: Anotacion[] = [];
  readonly agenda = new Map<number, EntradaAgenda>();
  readonly tiposActividad = new Map<number, TipoActividad>();
  readonly criterios = new Map<number, Criterio>();
  readonly actividades = new Map<number, Actividad>();
  /** By class. */
  readonly tutorias = new Map<string, Tutoria>();
  /** By activity and student. */
  readonly notas = new Map<string, Nota>();
  /** By student, subject and period. */
  readonly calificaciones = new Map<string, Calificacion>();

  /** The newest come first. */
  readonly avisos: Aviso[] = [];
  /** Between teachers and guardians, in the order in which they were written. */
  readonly mensajes: Mensaje[] = [];
  /** By push address or phone token. */
  readonly suscripciones = new Map<string, Suscripcion>();
  /** Sends the WhatsApp messages, once the school has an account there. */
  pasarela: Pasarela | undefined;
  /** The newest come first. */
  readonly enviosWhatsApp: EnvioWhatsApp[] = [];

  /** Settings of the projected codes, all as text; yes and no are "1" and "0". */
  readonly configuracionQr = {
    TOKEN_EXPIRACION_SEGUNDOS: '30',
    TOKEN_REFRESH_SEGUNDOS: '15',
    LOTE_OFFLINE_EXPIRACION_HORAS: '24',
    PERMITIR_MODO_OFFLINE: '1',
    VALIDAR_DISPOSITIVO_VINCULADO: '1',
  };
  readonly generadoresQr: GeneradorQr[] = [];
  /** Moments when each code was made that may still be valid, in milliseconds. */
  codigosQr: number[] = [];
  readonly registrosQr: RegistroQr[] = [];

  /** Settings of the class desk: minutes, minutes, per cent, seconds. */
  readonly configuracionClases = { toleranciaEntrada: 10, maximoAusencia: 15, porcentajeMinimo: 80, autoRefresh: 60 };

  /** The moment when this school was laid out. */
  readonly siembra: Date;
  readonly diaDeSiembra: Dia;
  /** The cycle that was on then. Nobody knows here what was before it. */
  cicloDeSiembra: Pick<Ciclo, 'Id_Ciclo' | 'Fecha_Inicio'> = { Id_Ciclo: '', Fecha_Inicio: '' };
  /** Whether the school was laid out without anything: nothing has happened there but what people record. */
  empezoVacia = false;
  /** The number that the school's past is worked out from. */
  readonly azar: number;
  readonly conductas = new Map<number, Conducta>();
  /** Days of enrolment of the students who have come since this school was laid out. */
  readonly inscripciones = new Map<number, Dia>();
  /** Teachers whose lessons of today are left to whoever signs in as them. */
  readonly enVivo = new Set<string>();

  readonly reloj: Reloj;
  readonly eventos: Eventos;
  readonly bandeja: Bandeja;
  #ultimoId: number;
  readonly #jornadas = new Map<number, HorarioPlantel>();
  readonly #jornadasAnteriores: HorarioPlantel[] = [];
  #jornadasPorClase: Map<string, HorarioPlantel[]> | undefined;

  constructor(
    readonly escuela: Institucion,
    { semilla, primerId, reloj, eventos, bandeja }: Entorno & { primerId: number },
  ) {
    this.reloj = reloj;
    this.eventos = eventos;
    this.bandeja = bandeja;
    this.#ultimoId = primerId;
    this.azar = huella(semilla);
    this.siembra = reloj.ahora();
    this.diaDeSiembra = dia(this.siembra);
  }

  /** Gives an id that is unique in this school, and never one of another school. */
  nuevoId = () => ++this.#ultimoId;

  /**
   * Finds who signs in under a user name, e-mail, telephone or CURP, in the order of the portals given. Of a family that
   * shares a telephone it is whoever has activated the account.
   */
  cuentaDe(identificador: string, ...portales: Portal[]): Cuenta | undefined {
    return this.cuentasDe(identificador, ...portales)[0];
  }

  /** Lists all accounts that bear a user name, e-mail, telephone, CURP or number, closed ones too. */
  #cuentasCon(identificador: string, portales: Portal[]): Cuenta[] {
    const buscado = comoSeCompara(identificador);
    if (!buscado) return [];
    return this.cuentas.filter((una) => portales.includes(una.portal) && identificadores(una).includes(buscado));
  }

  /**
   * Lists all who sign in under it, those with an active account first: brothers may share telephone and e-mail. What a
   * closed account holds is free for others.
   */
  cuentasDe(identificador: string, ...portales: Portal[]): Cuenta[] {
    const suyas = this.#cuentasCon(identificador, portales).filter((una) => !estaDeBaja(una));
    const portal = portales.find((uno) => suyas.some((una) => una.portal === uno));
    return suyas
      .filter((una) => una.portal === portal)
      .sort((una, otra) => Number(otra.activada) - Number(una.activada));
  }

  cuentasCerradas(identificador: string, ...portales: Portal[]): Cuenta[] {
    return this.#cuentasCon(identificador, portales).filter(estaDeBaja);
  }

  cuentaPorId(id: string): Cuenta | undefined {
    return this.cuentas.find((cuenta) => cuenta.id === id);
  }

  /** Finds a student by control number. Old databases keep blanks around it, and people type them. */
  alumnoConControl(control: string): Alumno | undefined {
    const buscado = control.trim();
    return [...this.alumnos.values()].find(({ Nro_de_Control }) => Nro_de_Control.trim() === buscado);
  }

  tutoresDe(idAlumnado: number): Tutor[] {
    return this.vinculos
      .filter((vinculo) => vinculo.Id_Alumnado === idAlumnado)
      .sort((uno, otro) => Number(otro.EsPrincipal) - Number(uno.EsPrincipal))
      .flatMap((vinculo) => this.tutores.get(vinculo.Id_Tutor) ?? []);
  }

  /** Lists a guardian's children, first those who still come: pages open the first one. */
  hijosDe(idTutor: number): Alumno[] {
    return this.vinculos
      .filter((vinculo) => vinculo.Id_Tutor === idTutor)
      .flatMap((vinculo) => this.alumnos.get(vinculo.Id_Alumnado) ?? [])
      .sort((uno, otro) => Number(dejoLaEscuela(uno)) - Number(dejoLaEscuela(otro)));
  }

  /** Gives where a student was on a day, or at an hour of it. What was recorded then belongs to that class. */
  situacionEn(alumno: Alumno, fecha: Dia, hora: Hora = FIN_DEL_DIA): Situacion {
    const anteriores = this.situacionesAnteriores.get(alumno.Id_Alumnado);
    return anteriores?.find(({ hasta, aLas }) => fecha < hasta || (fecha === hasta && hora < aLas)) ?? alumno;
  }

  /** Lists where a student was in these days, the oldest first. */
  situacionesEntre(alumno: Alumno, desde: Dia, hasta: Dia): Situacion[] {
    const anteriores = this.situacionesAnteriores.get(alumno.Id_Alumnado) ?? [];
    const comienzoDe = (lugar: number) => anteriores[lugar - 1]?.hasta ?? '';
    const suyas = anteriores.filter((una, lugar) => desde < una.hasta && comienzoDe(lugar) <= hasta);
    return comienzoDe(anteriores.length) <= hasta ? [...suyas, alumno] : suyas;
  }

  estabaEn(clase: Clase, fecha: Dia, alumno: Alumno, hora?: Hora): boolean {
    const situacion = this.situacionEn(alumno, fecha, hora);
    return situacion.Estado_Alu === 'Activo' && mismaClase(situacion, clase);
  }

  /** Lists the students whom a class has on a day, or at an hour of it, in the order of its list. */
  alumnosDe(clase: Clase, fecha = this.reloj.hoy(), hora?: Hora): Alumno[] {
    return enOrdenDeLista([...this.alumnos.values()].filter((alumno) => this.estabaEn(clase, fecha, alumno, hora)));
  }

  /** Tells whether a student had this lesson on that day. Who changed his class had the earlier ones with the other. */
  leTocaba(horario: HorarioClase, fecha: Dia, alumno: Alumno): boolean {
    return this.estabaEn(this.asignacionDe(horario), fecha, alumno, horario.Hora_Inicio);
  }

  /** Tells whether a student may be marked in a lesson: also in one that was on when he came to the class. */
  estaEnLista(horario: HorarioClase, fecha: Dia, alumno: Alumno): boolean {
    const { Hora_Inicio, Hora_Fin } = horario;
    return [Hora_Inicio, Hora_Fin].some((hora) => this.estabaEn(this.asignacionDe(horario), fecha, alumno, hora));
  }

  /** Lists the students who may be marked in a lesson, in the order of its list. */
  alumnosEnClase(horario: HorarioClase, fecha = this.reloj.hoy()): Alumno[] {
    return enOrdenDeLista([...this.alumnos.values()].filter((alumno) => this.estaEnLista(horario, fecha, alumno)));
  }

  /** Gives the active cycle. Of several it is that of today, or else the next one. */
  cicloActivo(): Ciclo | undefined {
    return cicloDeHoy(this.ciclos.map(conFechas), this.reloj.hoy())?.ciclo;
  }

  /** Gives the cycle by which timetables go: that of today, or else the next, also where the office has yet to switch it on. */
  cicloEnCurso(): Ciclo | undefined {
    const hoy = this.reloj.hoy();
    const [activo, deHoy] = [this.cicloActivo(), this.ciclosEn(hoy)];
    const comoActivos = () => this.ciclos.map((uno) => ({ ...conFechas(uno), activo: true }));
    return deHoy.find((uno) => uno === activo) ?? deHoy[0] ?? cicloDeHoy(comoActivos(), hoy)?.ciclo;
  }

  /** Gives the evaluation period that today belongs to. */
  periodoActivo(): Periodo | undefined {
    const periodos = this.periodos.map((periodo) => ({
      periodo,
      idCiclo: periodo.Id_Ciclo,
      inicio: periodo.Fecha_Inicio,
      estado: periodo.Estado,
    }));
    return periodoDeHoy(periodos, this.reloj.hoy())?.periodo;
  }

  cicloDe({ Periodo_Escolar }: Pick<Asignacion, 'Periodo_Escolar'>): Ciclo | undefined {
    return this.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === Periodo_Escolar);
  }

  /**
   * Tells whether the time of an assignment is over: its cycle, or its class, which has gone up. Until the class has the
   * subject in a later cycle, its lessons go on.
   */
  haTerminado(asignacion: Pick<Asignacion, 'Periodo_Escolar'> & Partial<Clase>, fecha = this.reloj.hoy()): boolean {
    const ciclo = this.cicloDe(asignacion);
    return ciclo !== undefined && (haTerminado(conFechas(ciclo), fecha) || this.haSubido(asignacion, fecha));
  }

  /**
   * Tells whether a class has gone up in the middle of its cycle: it had students halfway through one of the cycle's
   * periods, and has none by then.
   */
  haSubido(asignacion: Parameters<Tienda['haTerminado']>[0], fecha: Dia): boolean {
    const { Id_Grado, Id_Grupo, Id_Turno } = asignacion;
    const ciclo = this.cicloDe(asignacion);
    if (!ciclo || !Id_Grado || !Id_Grupo || !Id_Turno || haTerminado(conFechas(ciclo), fecha)) return false;
    const clase = { Id_Grado, Id_Grupo, Id_Turno };
    const suyos = this.periodos.filter(({ Id_Ciclo }) => Id_Ciclo === ciclo.Id_Ciclo);
    return (
      !this.#tieneAlumnos(clase, fecha) &&
      (suyos.length ? suyos : [primeroPrevisto(ciclo)])
        .map(mitadDe)
        .some((mitad) => mitad < fecha && this.#tieneAlumnos(clase, mitad))
    );
  }

  /** Tells whether an assignment's cycle has begun by then. One without dates always has. */
  haEmpezado(asignacion: Asignacion, fecha = this.reloj.hoy()): boolean {
    return (this.cicloDe(asignacion)?.Fecha_Inicio ?? '') <= fecha;
  }

  /** Tells whether nobody is in a class all day. Between two cycles it may still wait for its new students. */
  quedoVacia(clase: Clase, fecha: Dia): boolean {
    if (!this.#esDeUnCiclo(this.reloj.hoy())) return false;
    return !this.#tieneAlumnos(clase, fecha);
  }

  /** Tells whether anybody is in a class on a day, the first hour or the last. */
  #tieneAlumnos = (clase: Clase, fecha: Dia): boolean =>
    [undefined, fecha].some((cuando) => this.#ocupadasEn(cuando).has(claveDeClase(clase)));

  /** Gives the classes of those who have ever changed theirs, as it was on a day; without one, those of the others. */
  readonly #buscarOcupadas = (fecha?: Dia): Set<string> => {
    const situaciones = [...this.alumnos.values()].flatMap((alumno) => {
      if (!this.situacionesAnteriores.has(alumno.Id_Alumnado)) return fecha ? [] : alumno;
      return fecha ? [this.situacionEn(alumno, fecha, '00:00'), this.situacionEn(alumno, fecha)] : [];
    });
    return new Set(situaciones.filter(({ Estado_Alu }) => Estado_Alu === 'Activo').map(claveDeClase));
  };
  #ocupadasEn = recordar(this.#buscarOcupadas);

  /** Must be called by whoever enrols or moves students. Each request begins with it, too. */
  alCambiarAlumnos() {
    this.#ocupadasEn = recordar(this.#buscarOcupadas);
    this.alCambiarLecciones();
  }

  #vigentes: { hoy: Dia; horario: Vigentes } | undefined;

  /** Must be called by whoever changes lessons or assignments. Each request begins with it, too. */
  alCambiarLecciones() {
    this.#vigentes = undefined;
  }

  get #horario(): Vigentes {
    const hoy = this.reloj.hoy();
    if (this.#vigentes?.hoy !== hoy) this.#vigentes = { hoy, horario: new Vigentes(this) };
    return this.#vigentes.horario;
  }

  /** Gives the day from which on the timetable is planned: tomorrow, or in holidays the first day after them. */
  #enAdelante(): Dia {
    return masTarde(sumarDias(this.reloj.hoy(), 1), this.cicloEnCurso()?.Fecha_Inicio);
  }

  /** Tells whether a teacher gives this now: not what has made way for the new year's, nor what is planned for a later cycle. */
  seImparte = (asignacion: Asignacion): boolean => {
    const fecha = this.#enAdelante();
    if (!asignacion.Activo || !this.haEmpezado(asignacion, fecha)) return false;
    if (!this.haTerminado(asignacion, fecha)) return true;
    if (this.quedoVacia(asignacion, fecha)) return false;
    return (
      !this.#horario.tuvoOtroAnio(asignacion, fecha) ||
      [...this.horariosClase.values()].some((una) => una.Id_Asignacion === asignacion.Id_Asignacion && this.seDa(una))
    );
  };

  /** Lists what a teacher has of any year, and what he gave until after the day named. */
  asignacionesDe(idProfesor: string, fecha = this.reloj.hoy()): Asignacion[] {
    return [...this.asignaciones.values()].filter(
      ({ Activo, Termino = '', Id_Profesor }) => Id_Profesor === idProfesor && (Activo || fecha < Termino.slice(0, 10)),
    );
  }

  /** Lists what a teacher gives now. */
  asignacionesDeAhora(idProfesor: string): Asignacion[] {
    return this.asignacionesDe(idProfesor).filter(this.seImparte);
  }

  /** Lists what a class is taught now. */
  asignacionesDelGrupo(clase: EnClase): Asignacion[] {
    return [...this.asignaciones.values()].filter((una) => mismaClase(clase, una) && this.seImparte(una));
  }

  /** Lists a teacher's week as it is from now on. */
  horariosDe(idProfesor: string): HorarioClase[] {
    return [...this.horariosClase.values()].filter((horario) => {
      const asignacion = this.asignacionDe(horario);
      return asignacion.Id_Profesor === idProfesor && this.seDa(horario) && this.seImparte(asignacion);
    });
  }

  /** Lists a class's week by day and hour: today as it is, the other days as they come. In holidays it is the first one after. */
  semanaDe(clase: EnClase): HorarioClase[] {
    const desde = masTarde(this.reloj.hoy(), this.cicloEnCurso()?.Fecha_Inicio);
    const suyos = [...this.horariosClase.values()].filter((horario) => mismaClase(clase, this.asignacionDe(horario)));
    return semanaDesde(desde)
      .sort((uno, otro) => lugarEnSemana(uno) - lugarEnSemana(otro))
      .flatMap((fecha) => suyos.filter((horario) => this.estabaEnHorario(horario, fecha)).sort(porHora));
  }

  /** Lists what has been decided of a lesson, the oldest first. */
  decisionesDe = (id: number): readonly HorarioClase[] => this.#horario.decisionesDe(id);

  /** Tells whether a class has something else instead of a lesson in a later year: its subject, or its hour. */
  tieneRelevo = (horario: HorarioClase): boolean => this.#horario.relevoDe(horario) !== undefined;

  /** Tells whether a lesson has been given, and is no more. */
  seDejoDeDar = (horario: HorarioClase): boolean =>
    !this.seDa(horario) &&
    this.decisionesDe(horario.Id_Horario_Clase).some((una) => !una.Quitada && this.#horario.seTuvo(una));

  /** Tells whether a lesson got its place in the course of that day. */
  estrena = (horario: HorarioClase, fecha: Dia): boolean =>
    horario.Desde?.startsWith(`${fecha}T`) === true && this.#horario.estrena(horario, fecha);

  /** Finds a lesson as it was on that day, or else as it is. */
  horarioEn(id: number, fecha: Dia): HorarioClase | undefined {
    return this.decisionesDe(id).find((una) => this.estabaEnHorario(una, fecha)) ?? this.horariosClase.get(id);
  }

  /**
   * Finds a lesson as whoever had a timetable at that moment reads it: that of the day, or the last one that it had on that weekday.
   */
  horarioAnterior(id: number, fecha: Dia, momento: Momento): HorarioClase | undefined {
    const suyas = this.decisionesDe(id).filter(
      ({ Quitada, Dia_Semana, Desde = '' }) => !Quitada && Dia_Semana === diaSemana(fecha) && Desde <= momento,
    );
    return (
      suyas.find((una) => this.estabaEnHorario(una, fecha)) ??
      suyas.findLast(({ Desde = '' }) => Desde.slice(0, 10) <= fecha)
    );
  }

  /** Lists a teacher's lessons of a day by the clock, as the timetable had them then. */
  horariosDelDia(idProfesor: string, fecha: Dia): HorarioClase[] {
    return [...this.horariosClase.values()]
      .filter((horario) => this.estabaEnHorario(horario, fecha) && this.esSuya(horario, idProfesor, fecha))
      .sort(porHora);
  }

  /** Tells whether a teacher who gave a class away had it on that day, if only for an hour. */
  laDaba = ({ Anteriores = [] }: Asignacion, idProfesor: string, fecha = this.reloj.hoy()): boolean =>
    Anteriores.some(
      ({ Id_Profesor, hasta }, lugar) =>
        Id_Profesor === idProfesor && (Anteriores[lugar - 1]?.hasta ?? '') <= fecha && fecha <= hasta,
    );

  /** Tells whether a lesson has been a teacher's, now or before. */
  laTuvo = ({ Id_Horario_Clase }: HorarioClase, idProfesor: string): boolean =>
    this.decisionesDe(Id_Horario_Clase).some((una) => {
      const { Anteriores = [], ...suya } = this.asignacionDe(una);
      return [suya, ...Anteriores].some(({ Id_Profesor }) => Id_Profesor === idProfesor);
    });

  /** Gives who had a class on that day, or at an hour of it. */
  quienLaDaba({ Anteriores = [], Id_Profesor }: Asignacion, fecha: Dia, hora: Hora = FIN_DEL_DIA): string {
    const anterior = Anteriores.find(({ hasta, aLas }) => fecha < hasta || (fecha === hasta && hora <= aLas));
    return anterior?.Id_Profesor ?? Id_Profesor;
  }

  /** Names who had a class on that day, or at an hour of it. */
  docenteEn = (asignacion: Asignacion, fecha: Dia, hora?: Hora): string | null =>
    this.profesores.get(this.quienLaDaba(asignacion, fecha, hora))?.Nombre_Completo ?? null;

  /** Names who gave a lesson on that day. Who takes the class over in the middle of it gives the rest. */
  quienLaDio = (horario: HorarioClase, fecha: Dia): string | null =>
    this.docenteEn(this.asignacionDe(horario), fecha, horario.Hora_Fin);

  /**
   * Tells whether a teacher may take a lesson's roll of that day: who has the class now, or had it then. On the day on which a
   * colleague gets it both may.
   */
  esSuya(horario: HorarioClase, idProfesor: string, fecha: Dia): boolean {
    const asignacion = this.asignacionDe(horario);
    return asignacion.Id_Profesor === idProfesor || this.laDaba(asignacion, idProfesor, fecha);
  }

  /** Tells whether the timetable had a lesson on that day, whatever the calendar says. */
  estabaEnHorario(horario: HorarioClase, fecha: Dia): boolean {
    if (horario.Dia_Semana !== diaSemana(fecha)) return false;
    const dada = this.leccionesDadas.get(idClase(horario.Id_Horario_Clase, fecha));
    return dada ? dada.horario === horario : this.#horario.en(fecha, horario.Dia_Semana).has(horario);
  }

  /** Tells whether a lesson is on the timetable as it stands here, or rests with an assignment that has ended. */
  esVigente = (horario: HorarioClase): boolean =>
    !horario.Quitada && this.horariosClase.get(horario.Id_Horario_Clase) === horario;

  /** Tells whether a lesson is still on the timetable, or already, where it is of a cycle to come. */
  seDa = (horario: HorarioClase): boolean => {
    const asignacion = this.asignacionDe(horario);
    if (!asignacion.Activo || !this.esVigente(horario)) return false;
    const fecha = this.#enAdelante();
    return !this.haEmpezado(asignacion, fecha) || this.#horario.en(fecha, horario.Dia_Semana).has(horario);
  };

  asignacionDe(horario: HorarioClase): Asignacion {
    const asignacion = this.asignaciones.get(horario.Id_Asignacion);
    if (!asignacion) throw new Error(`lesson ${horario.Id_Horario_Clase} belongs to no assignment`);
    return asignacion;
  }

  /** Gives the subject's name. */
  materiaDe(id: string): string {
    return this.materias.get(id)?.Nombre_Materia ?? '';
  }

  /** The hours at the gate that hold, by `Id_Horario`. */
  get horariosPlantel(): ReadonlyMap<number, HorarioPlantel> {
    return this.#jornadas;
  }

  /** Writes a class's hours at the gate. Those with a last day are of the past. */
  ponerJornada(horario: HorarioPlantel) {
    if (horario.Hasta) this.#jornadasAnteriores.push(horario);
    else this.#jornadas.set(horario.Id_Horario, horario);
    this.#jornadasPorClase = undefined;
  }

  quitarJornada({ Id_Horario }: HorarioPlantel) {
    this.#jornadas.delete(Id_Horario);
    this.#jornadasPorClase = undefined;
  }

  /** Gives the hours at the gate that a lesson's class had on a day of that lesson. */
  plantelDe({ Id_Horario }: HorarioClase, fecha: Dia): HorarioPlantel | undefined {
    const anterior = this.#jornadasAnteriores.find((uno) => uno.Id_Horario === Id_Horario && regia(uno, fecha));
    return anterior ?? this.#jornadas.get(Id_Horario);
  }

  /**
   * Gives the school hours of a student's class on a day, or nothing where there is no school. There was at `aLas`, where the
   * day was called off later.
   */
  plantelDelDia(alumno: Alumno, fecha: Dia, aLas?: Hora): HorarioPlantel | undefined {
    const plantel = this.plantelPrevisto(alumno, fecha);
    const clase = this.situacionEn(alumno, fecha);
    return plantel && !this.suspension(fecha, clase, aLas) ? plantel : undefined;
  }

  /** Gives the same for a day that has begun as a school day, though it may have been called off since. */
  plantelDeLaManana(alumno: Alumno, fecha: Dia): HorarioPlantel | undefined {
    return this.plantelDelDia(alumno, fecha, this.plantelPrevisto(alumno, fecha)?.Hra_Entrada);
  }

  /**
   * Gives the school hours that the timetable has for a day, also where the calendar takes it out. Where the school has entered none they
   * are those of the lessons, but these make no school day of a weekend while the class has hours on other days. Who changes to a shift that
   * has begun already, or to a class that has none on that day, keeps those of the morning.
   */
  plantelPrevisto(alumno: Alumno, fecha: Dia): HorarioPlantel | undefined {
    const clase = this.situacionEn(alumno, fecha);
    if (dejoLaEscuela(clase) || !this.#esDeUnCiclo(fecha)) return undefined;
    const plantel = this.#jornadaDe(clase, fecha);
    const antes = this.situacionEn(alumno, fecha, plantel?.Hra_Entrada ?? '00:00');
    if (plantel && antes.Id_Turno === clase.Id_Turno) return plantel;
    return this.#jornadaDe(antes, fecha) ?? plantel;
  }

  #jornadaDe(clase: Situacion, fecha: Dia): HorarioPlantel | undefined {
    this.#jornadasPorClase ??= new Map(
      agrupar([...this.#jornadasAnteriores, ...this.#jornadas.values()], claveDeClase),
    );
    const suyas = this.#jornadasPorClase.get(claveDeClase(clase))?.filter((plantel) => regia(plantel, fecha)) ?? [];
    const deEseDia = suyas.find(({ Dia_Semana }) => Dia_Semana === diaSemana(fecha));
    if (deEseDia || (suyas.length && esFinDeSemana(fecha))) return deEseDia;
    return this.#horario.jornadasEn(fecha).get(claveDeClase(clase));
  }

  /** Tells whether a day is of a weekend, and a student's class has neither hours at the gate nor a lesson then. */
  descansa = (alumno: Alumno, fecha: Dia): boolean =>
    esFinDeSemana(fecha) &&
    !this.plantelPrevisto(alumno, fecha) &&
    ![...this.#horario.en(fecha, diaSemana(fecha))].some(
      (horario) => this.leTocaba(horario, fecha, alumno) && this.esLectivo(horario, fecha),
    );

  /** Tells whether a lesson takes place on that day. One that had begun when the day was called off did. */
  esLectivo(horario: HorarioClase, fecha: Dia): boolean {
    if (!this.estabaEnHorario(horario, fecha) || !this.#esDeUnCiclo(fecha)) return false;
    const { Id_Horario_Clase, Hora_Inicio } = horario;
    const suspension = this.suspension(fecha, this.asignacionDe(horario), Hora_Inicio);
    return !suspension || this.leccionesDadas.has(idClase(Id_Horario_Clase, fecha));
  }

  /** Tells whether a day lies in a school year: before its first day nobody is missed. A school without any has them all. */
  #esDeUnCiclo(fecha: Dia): boolean {
    return !this.ciclos.length || this.ciclosEn(fecha).length > 0;
  }

  /** Lists the school years in which a day lies. */
  ciclosEn(fecha: Dia): Ciclo[] {
    return this.ciclos.filter(({ Fecha_Inicio, Fecha_Fin }) => Fecha_Inicio <= fecha && fecha <= Fecha_Fin);
  }

  /** Tells whether a day lies in the holidays before a school year. Where somebody gives a class, that has begun early. */
  sonVacaciones(fecha: Dia): boolean {
    return (
      !this.#esDeUnCiclo(fecha) &&
      this.ciclos.some(({ Fecha_Inicio }) => fecha < Fecha_Inicio) &&
      ![...this.leccionesDadas.values()].some((una) => una.fecha === fecha)
    );
  }

  esEnVivo = (horario: HorarioClase) => this.enVivo.has(this.asignacionDe(horario).Id_Profesor);

  /** Finds the calendar entry that keeps a class at home on that day; with an hour, only one that did so by then. */
  suspension(fecha: Dia, clase: { Id_Grado: string | null; Id_Turno: string | null }, aLas?: Hora): Evento | undefined {
    const entrada = suspensionDe(this.eventosCalendario, fecha, clase);
    if (!entrada || !aLas) return entrada;
    const llegoDespues = ({ Registrado = [] }: Evento) =>
      Registrado.some((momento) => momento.startsWith(fecha) && momento > `${fecha}T${aLas}`);
    return suspensionDe(
      this.eventosCalendario.filter((uno) => !llegoDespues(uno)),
      fecha,
      clase,
    );
  }
}

export const porHora = (una: HorarioClase, otra: HorarioClase): number =>
  una.Hora_Inicio.localeCompare(otra.Hora_Inicio);

/** Gives the place of a day in its week, which begins on Monday. */
const lugarEnSemana = (fecha: Dia): number => fechaDe(fecha).getDay() || 7;

/** Gives the hour at which nobody can come on time any more. */
export const finDeTolerancia = ({ Hra_Entrada, Tolerancia }: HorarioPlantel): Hora =>
  horaDe(minutosDe(Hra_Entrada) + Tolerancia);

const conFechas = (ciclo: Ciclo) => ({
  ciclo,
  inicio: ciclo.Fecha_Inicio,
  fin: ciclo.Fecha_Fin,
  activo: ciclo.Es_Activo,
  cerrado: ciclo.Cerrado,
});

type EnClase = Pick<Alumno, keyof Clase>;

export const mismaClase = (una: EnClase, otra: EnClase) =>
  una.Id_Grado === otra.Id_Grado && una.Id_Grupo === otra.Id_Grupo && una.Id_Turno === otra.Id_Turno;

const enLista = (alumno: Alumno) => `${alumno.Apellido_Paterno} ${alumno.Apellido_Materno} ${alumno.Nombre}`;

export const enOrdenDeLista = (alumnos: Alumno[]): Alumno[] =>
  alumnos.sort((uno, otro) => enLista(uno).localeCompare(enLista(otro), 'es'));

function identificadores(cuenta: Cuenta): string[] {
  const { portal, persona } = cuenta;
  const contacto =
    portal === 'personal'
      ? [persona.Correo]
      : portal === 'profesor'
        ? [persona.Correo, persona.Telefono, persona.CURP, persona.Nro_Empleado]
        : portal === 'alumno'
          ? [persona.Correo_Alu, persona.Telefono_Alu, persona.CURP, persona.Nro_de_Control]
          : [persona.Email, persona.Telefono, persona.CURP];
  return [cuenta.usuario, ...contacto].map(comoSeCompara);
}
