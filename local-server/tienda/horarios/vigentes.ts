// Which lessons the timetable has on a day, worked out from what the school has decided of each.
import { agrupar } from '../../../src/runtime/agrupar';
import { porClave } from '../../../src/runtime/orden';
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import { claveDeClase, type Dia, type DiaSemana, type Momento } from '../../modelo/tipos';
import { recordar } from '../../recordar';
import { diaSemana, esFinDeSemana, masTarde, sumarDias } from '../../reloj';
import type { Tienda } from '../tienda';
import { sinAjuste } from './ajustes';
import { clavesDe, coinciden, esLaMisma } from './choques';
import { segunSusLecciones } from './horas-en-puerta';

const SIN_FIN: Dia = '9999';

const diaDe = (momento: Momento = ''): Dia => momento.slice(0, 10);

/** The timetable as it has been decided so far. */
export class Vigentes {
  /** What was decided of a lesson before, the oldest first. */
  readonly #anteriores: Map<string, HorarioClase[]>;
  readonly #porDia: Map<string, HorarioClase[]>;
  #porClase: Map<string, HorarioClase[]> | undefined;
  /** The first day on which something else holds of the same lesson. */
  readonly #hasta = new Map<HorarioClase, Dia>();

  constructor(readonly tienda: Tienda) {
    const todas = [...tienda.horariosClase.values()];
    this.#porDia = new Map(agrupar(todas, ({ Dia_Semana }) => Dia_Semana));
    const superadas = todas.filter((una) => tienda.horariosClase.get(una.Id_Horario_Clase) !== una);
    this.#anteriores = new Map(agrupar(superadas, ({ Id_Horario_Clase }) => String(Id_Horario_Clase)));
    for (const id of this.#anteriores.keys()) {
      let hasta = SIN_FIN;
      for (const una of this.decisionesDe(Number(id)).toReversed()) {
        this.#hasta.set(una, hasta);
        if (diaDe(una.Desde) < hasta) hasta = diaDe(una.Desde);
      }
    }
  }

  /** Lists what has been decided of a lesson, the oldest first. */
  decisionesDe(id: number): readonly HorarioClase[] {
    const ultima = this.tienda.horariosClase.get(id);
    return [...(this.#anteriores.get(String(id)) ?? []), ...(ultima ? [ultima] : [])];
  }

  /** Tells whether a lesson got its place by what was decided of it on that day. */
  estrena(horario: HorarioClase, fecha: Dia): boolean {
    const ayer = this.decisionesDe(horario.Id_Horario_Clase).find((una) => this.#rige(una, sumarDias(fecha, -1)));
    return !ayer || ayer.Quitada === true || !esLaMisma(ayer, horario);
  }

  #rige = (horario: HorarioClase, fecha: Dia): boolean =>
    diaDe(horario.Desde) <= fecha && fecha < (this.#hasta.get(horario) ?? SIN_FIN);

  /** Lists the lessons of a day of the week, as the timetable has them on a date. */
  en = (fecha: Dia, dia: DiaSemana): ReadonlySet<HorarioClase> => this.#en(fecha)(dia);

  readonly #en = recordar((fecha: Dia) => recordar((dia: DiaSemana) => this.#buscar(fecha, dia)));

  #buscar(fecha: Dia, dia: DiaSemana): Set<HorarioClase> {
    const seDaban = (this.#porDia.get(dia) ?? []).filter(
      (una) => !una.Quitada && this.#rige(una, fecha) && this.#seDaba(una, fecha),
    );
    const esDeAntes = (una: HorarioClase) => this.tienda.haTerminado(this.tienda.asignacionDe(una), fecha);
    const deEntonces = seDaban.filter((una) => !esDeAntes(una));
    const siguen = seDaban.filter((una) => esDeAntes(una) && !this.#fueRelevada(una, fecha));
    return new Set([...deEntonces, ...this.#caben(siguen, deEntonces, fecha)]);
  }

  /** Gives by class the school day that its lessons make of a date. A single subject on a weekend is a workshop: nobody has to come. */
  readonly jornadasEn = recordar((fecha: Dia) => {
    const todas = agrupar([...this.en(fecha, diaSemana(fecha))], (una) => claveDeClase(this.tienda.asignacionDe(una)));
    const materias = (suyas: HorarioClase[]) => new Set(suyas.map((una) => this.tienda.asignacionDe(una).Id_Materia));
    const porClase = todas.filter(([, suyas]) => !esFinDeSemana(fecha) || materias(suyas).size > 1);
    return new Map(
      porClase.map(([clase, suyas]) => [clase, segunSusLecciones(this.tienda.asignacionDe(suyas[0]), suyas)]),
    );
  });

  /** Tells whether an assignment was given when a lesson began on that day. */
  #seDaba(una: HorarioClase, fecha: Dia): boolean {
    const asignacion = this.tienda.asignacionDe(una);
    const { Termino, Pausas } = asignacion;
    if (this.#inicioDe(asignacion) > fecha) return false;
    if (!Termino && !Pausas) return true;
    const comienzo = `${fecha}T${una.Hora_Inicio}`;
    return (
      !(Termino && Termino < comienzo) && !Pausas?.some(({ desde, hasta }) => desde < comienzo && comienzo < hasta)
    );
  }

  /** Gives the first day of an assignment's cycle. One without dates has always been on. */
  #inicioDe = (asignacion: Asignacion): Dia => this.tienda.cicloDe(asignacion)?.Fecha_Inicio ?? '';

  /** Tells whether a class has no students for a lesson of a year that is over, or something else instead. */
  #fueRelevada(una: HorarioClase, fecha: Dia): boolean {
    return (
      this.tienda.quedoVacia(this.tienda.asignacionDe(una), fecha) ||
      (this.relevoDe(una) ?? SIN_FIN) < `${fecha}T${una.Hora_Inicio}`
    );
  }

  /** Gives since when the class has had something else instead of a lesson, in a later year: its subject, or its hour. */
  readonly relevoDe = recordar((una: HorarioClase): Momento | undefined => {
    const asignacion = this.tienda.asignacionDe(una);
    const relevos = this.#posteriores(asignacion).filter((otra) => {
      const suya = this.tienda.asignacionDe(otra);
      if (suya.Id_Materia !== asignacion.Id_Materia)
        return this.seTuvo(otra) && coinciden(sinAjuste(otra), sinAjuste(una));
      return this.seTuvo(otra) || (suya.Continua !== undefined && this.#duro(otra, suya.Termino));
    });
    return relevos.map(this.#comienzoDe).sort(porClave)[0];
  });

  #deLaClase(clase: Asignacion): readonly HorarioClase[] {
    this.#porClase ??= new Map(
      agrupar([...this.tienda.horariosClase.values()], (una) => claveDeClase(this.tienda.asignacionDe(una))),
    );
    return this.#porClase.get(claveDeClase(clase)) ?? [];
  }

  /** Lists what has been planned for the class of an assignment in later cycles. */
  readonly #posteriores = recordar((asignacion: Asignacion): HorarioClase[] => {
    const delSuyo = this.#inicioDe(asignacion);
    return this.#deLaClase(asignacion).filter(
      (otra) => !otra.Quitada && delSuyo < this.#inicioDe(this.tienda.asignacionDe(otra)),
    );
  });

  /** Tells whether the class of an assignment has had lessons in a later cycle by then. */
  tuvoOtroAnio = (asignacion: Asignacion, fecha: Dia): boolean =>
    this.#posteriores(asignacion).some((otra) => this.seTuvo(otra) && diaDe(this.#comienzoDe(otra)) <= fecha);

  #comienzoDe = (una: HorarioClase): Momento => masTarde(this.#inicioDe(this.tienda.asignacionDe(una)), una.Desde);

  #duro = (una: HorarioClase, hasta: Momento = SIN_FIN): boolean => diaDe(this.#comienzoDe(una)) < diaDe(hasta);

  /** Tells whether a lesson has stood there. What was undone on the same day never has. */
  seTuvo = (una: HorarioClase): boolean =>
    this.#duro(una, this.#hasta.get(una)) && this.#duro(una, this.tienda.asignacionDe(una).Termino);

  /**
   * Lists the lessons of a year that is over whose teacher, class and room are free. They may share a teacher or a room with each
   * other, as they did then.
   */
  #caben(siguen: HorarioClase[], deEntonces: HorarioClase[], fecha: Dia): HorarioClase[] {
    if (!siguen.length) return [];
    const clavesEn = (lugar: HorarioClase) => {
      const asignacion = this.tienda.asignacionDe(lugar);
      return clavesDe({ carga: { ...asignacion, Id_Profesor: this.tienda.quienLaDaba(asignacion, fecha) }, lugar });
    };
    const ocupados = new Map<string, HorarioClase[]>();
    for (const una of deEntonces)
      for (const clave of clavesEn(una)) ocupados.set(clave, [...(ocupados.get(clave) ?? []), una]);
    return siguen.filter(
      (una) =>
        !clavesEn(una).some((clave) => ocupados.get(clave)?.some((otra) => coinciden(sinAjuste(otra), sinAjuste(una)))),
    );
  }
}
