/*
 * Keeps the accounts of an online course in memory, with their sessions and the modules that they
 * have passed. A module is credited once and in order; progress, average and certificate aren't
 * stored but derived from the credits at each reading. The credit for the last module completes
 * the set, which makes the course a finished one, and from then on it can be looked up by its
 * folio. The demo accounts are filled through the same crediting, so its rules hold for them, too.
 */
import { randomUUID } from 'node:crypto';
import { MINIMO } from '../../src/brivanta/comun/modulos';
import { promediar } from '../agrupar';
import { momento, type Reloj } from '../reloj';
import { Rechazo } from '../respuestas';

/** A person who takes the online course. Its accounts belong to no school. */
export interface Participante {
  email: string;
  nombre: string;
  tipoAcceso: 'PLANTEL' | 'PUBLICO';
  institucion: string;
  /** Says who that is, for the start list. */
  muestra: string;
  /**
   * By number of the module. The order of insertion counts: progreso takes the date of the last
   * entry as the latest.
   */
  creditos: Map<number, Credito>;
}

interface Credito {
  score: number;
  fecha: string;
  /**
   * What was answered at the crediting, kept so that a repeated request gets the same.
   */
  respuesta: Record<string, unknown>;
}

/** A finished course, as others can check it. */
export interface Certificado {
  folio: string;
  nombre: string;
  horas: number;
  fecha: string;
}

const MODULOS = 5;
const HORAS = 50;

const PLANTEL = { tipoAcceso: 'PLANTEL', institucion: 'Secundaria Técnica Orvic' } as const;

/** Demo accounts, with their scores in the modules that they have passed. */
const DE_MUESTRA: [datos: Omit<Participante, 'creditos'>, puntajes: number[]][] = [
  [{ email: 'curso@tesmor.example', nombre: 'Elena Robles Ibarra', ...PLANTEL, muestra: 'has yet to begin' }, []],
  [
    {
      email: 'publico@tesmor.example',
      nombre: 'Iván Cota Marrero',
      tipoAcceso: 'PUBLICO',
      institucion: 'Acceso público abierto',
      muestra: 'of no school, has yet to begin',
    },
    [],
  ],
  [
    { email: 'avance@tesmor.example', nombre: 'Rosa Quintana Vela', ...PLANTEL, muestra: 'has passed modules 1 to 3' },
    [95, 85, 97.5],
  ],
  [
    { email: 'final@tesmor.example', nombre: 'Tomás Arce Luján', ...PLANTEL, muestra: 'has finished the course' },
    [90, 85, 100, 95, 90],
  ],
  [
    {
      email: 'marcas@tesmor.example',
      nombre: '<img src=x onerror="window.__marcado=1"> Ana & "Luz" <b>Ñuño</b>',
      tipoAcceso: 'PLANTEL',
      institucion: '<script>window.__marcado=1</script> Plantel «Ángel» & Cía.',
      muestra: 'has finished too, and a name that is markup',
    },
    [80, 80, 80, 80, 80],
  ],
];

export class Curso {
  readonly participantes = new Map<string, Participante>();
  /** By token. */
  readonly #sesiones = new Map<string, Participante>();

  constructor(readonly reloj: Reloj) {
    this.reiniciar();
  }

  reiniciar() {
    this.#sesiones.clear();
    this.participantes.clear();
    for (const [datos, puntajes] of DE_MUESTRA) {
      const participante: Participante = { ...datos, creditos: new Map() };
      // The account must be in the map before its scores are credited, because its folio is made
      // from its place there. The scores have to keep the rules of acreditar: one below MINIMO
      // would make the constructor throw.
      this.participantes.set(datos.email, participante);
      for (const [lugar, score] of puntajes.entries()) this.acreditar(participante, lugar + 1, score);
    }
  }

  /** Gives the token of a new session. */
  abrir(participante: Participante): string {
    const token = randomUUID();
    this.#sesiones.set(token, participante);
    return token;
  }

  /**
   * An arrow function, so it can be handed on as a callback without losing `this`.
   */
  quien = (token: string): Participante | undefined => this.#sesiones.get(token);

  cerrar(token: string) {
    this.#sesiones.delete(token);
  }

  /** Credits a module once; whoever sends it again hears the same. */
  acreditar(participante: Participante, modulo: number, score: number): Record<string, unknown> {
    const { creditos } = participante;
    const yaDicho = creditos.get(modulo);
    // Comes before the checks, so a repeat gets the first answer even if it brings another score,
    // and leaves the credit as it is.
    if (yaDicho) return yaDicho.respuesta;
    if (!Number.isInteger(modulo) || modulo < 1 || modulo > MODULOS)
      throw new Rechazo('DATOS_INVALIDOS', 'El curso no tiene ese módulo.');
    // Written as a negation so that NaN is refused, too: it fails both comparisons.
    if (!(score >= MINIMO && score <= 100))
      throw new Rechazo('CONFLICTO', `Se requiere un mínimo de ${MINIMO}% para acreditar el módulo.`);
    if (modulo > 1 && !creditos.has(modulo - 1))
      throw new Rechazo('CONFLICTO', `Acredita primero el Módulo ${modulo - 1}.`);
    const credito: Credito = { score, fecha: momento(this.reloj.ahora()), respuesta: {} };
    // Stored with an empty answer at first, because progreso counts the credits: with the fifth
    // one in the map it reports the course as finished and gives the certificate's folio. The
    // answer is then filled in on the same object.
    creditos.set(modulo, credito);
    const { PorcentajeAvance, ScorePromedio, ModuloActual, EstadoCertificado, FolioCertificado } =
      this.progreso(participante);
    credito.respuesta = {
      success: true,
      message: `Módulo ${modulo} acreditado.`,
      porcentajeAvance: PorcentajeAvance,
      scorePromedio: ScorePromedio,
      moduloSiguiente: ModuloActual,
      estadoCertificado: EstadoCertificado,
      ...(FolioCertificado
        ? { folioCertificado: FolioCertificado }
        : { folio: this.#folio(participante, `M${modulo}`) }),
      user: datosDe(participante),
    };
    return credito.respuesta;
  }

  #folio({ email }: Participante, que: string): string {
    // The place counts from 1 in the order of insertion and is padded to five digits: module 4 of
    // the third account, credited in 2027, gives TESMOR-2027-M4-00003.
    const lugar = [...this.participantes.keys()].indexOf(email) + 1;
    return `TESMOR-${this.reloj.ahora().getFullYear()}-${que}-${String(lugar).padStart(5, '0')}`;
  }

  certificado(folio: string): Certificado | undefined {
    // Folios have no index, so the progress of one account after another is worked out until one
    // matches. An unfinished course has a null folio and can't match.
    for (const participante of this.participantes.values()) {
      const { FolioCertificado, FechaFinalizacion } = this.progreso(participante);
      if (FolioCertificado === folio && FechaFinalizacion)
        return { folio, nombre: participante.nombre, horas: HORAS, fecha: FechaFinalizacion };
    }
    return undefined;
  }

  progreso(participante: Participante) {
    const { creditos, nombre, tipoAcceso, institucion } = participante;
    const ultimo = [...creditos.values()].at(-1)?.fecha ?? null;
    // acreditar lets in the modules 1 to 5 once each, so five entries mean that none is missing.
    const termino = creditos.size === MODULOS;
    const completados = Array.from({ length: MODULOS }, (_, lugar) => [
      `M${lugar + 1}_Completado`,
      creditos.has(lugar + 1),
    ]);
    // Three credits give 60 percent and module 4 as the current one. After the fifth the current
    // module stays 5.
    return {
      ...(Object.fromEntries(completados) as Record<string, boolean>),
      PorcentajeAvance: (creditos.size / MODULOS) * 100,
      ScorePromedio: promediar([...creditos.values()].map(({ score }) => score)) ?? 0,
      ModuloActual: Math.min(MODULOS, creditos.size + 1),
      EstadoCertificado: termino ? 'APROBADO' : 'EN_CURSO',
      FolioCertificado: termino ? this.#folio(participante, '50H') : null,
      FechaFinalizacion: termino ? ultimo : null,
      FechaActualizacion: ultimo,
      NombreCompleto: nombre,
      TipoAcceso: tipoAcceso,
      PlantelOrigen: institucion,
    };
  }
}

/** Gives what the course's pages know of whoever is signed in. */
export const datosDe = ({ email, nombre, tipoAcceso, institucion }: Participante) => ({
  email,
  nombre,
  tipoAcceso,
  institucion,
});
