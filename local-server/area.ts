// Types of an area of the service: what it is given, and what it answers.
import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Codigos } from './acceso/codigos';
import type { Intentos } from './acceso/contrasenas';
import type { Llavero } from './acceso/llavero';
import type { Sesiones } from './acceso/sesiones';
import type { Tanteos } from './acceso/tanteos';
import type { Bandeja } from './bandeja';
import type { Escritura } from './escritura';
import type { Canales } from './eventos';
import type { Permiso } from './modelo/permisos';
import type { Cuenta, Portal } from './modelo/tipos';
import type { Reloj } from './reloj';
import type { Escuelas } from './semilla/escuelas';
import type { Curso } from './tienda/curso';
import type { Tienda } from './tienda/tienda';
import type { Velmar } from './tienda/velmar/velmar';

type Metodo = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
/** The names of an address's variable parts: `id` for `/api/alumnos/:id`. */
type Parametro<C extends string> = C extends `${string}:${infer P}/${infer Resto}`
  ? P | Parametro<`/${Resto}`>
  : C extends `${string}:${infer P}`
    ? P
    : never;

export type Permitido = Portal | `personal:${Permiso}`;
/** Who may call an address: everybody, who is signed in, or these portals. `personal:clave` needs the permission. */
export type QuienPuede = 'publico' | 'sesion' | Permitido | readonly Permitido[];

type PortalDe<A> = A extends readonly (infer Uno)[]
  ? PortalDe<Uno>
  : A extends Portal
    ? A
    : A extends `personal:${string}`
      ? 'personal'
      : Portal;

export interface Peticion<C extends string = string, A extends QuienPuede = QuienPuede> {
  params: Record<Parametro<C>, string>;
  consulta: Record<string, string | undefined>;
  cuerpo: Record<string, unknown>;
  /** The signed-in account; a public address may have none. */
  quien: A extends 'publico' ? Cuenta | undefined : Extract<Cuenta, { portal: PortalDe<A> }>;
  peticion: FastifyRequest;
  respuesta: FastifyReply;
}

export type Ruta = <C extends string, const A extends QuienPuede>(
  metodo: Metodo,
  camino: C,
  quienPuede: A,
  responder: (peticion: Peticion<C, A>) => unknown,
) => void;

/** Content of a request to another address. `params` are the variable parts of that. */
export interface Encargo {
  params?: Record<string, string>;
  consulta?: Record<string, string | undefined>;
  cuerpo?: Record<string, unknown>;
}

/** Gives what another address, as its route has it ("GET /api/alumnos/:id"), answers whoever asks. It may refuse. */
export type Preguntar = (
  peticion: Pick<Peticion, 'quien' | 'peticion' | 'respuesta'>,
  direccion: string,
  encargo?: Encargo,
) => Promise<unknown>;

/** Tells whether an address, as its route has it, answers this account. */
export type Admite = (quien: Cuenta, direccion: string) => boolean;

/** The parts of the server that all schools share. */
export interface Servicio {
  clave: string;
  reloj: Reloj;
  escuelas: Escuelas;
  velmar: Velmar;
  /** The online course, which belongs to no school. */
  curso: Curso;
  sesiones: Sesiones;
  canales: Canales;
  bandeja: Bandeja;
  escritura: Escritura;
  /** Faults of the server itself. */
  errores: string[];
}

/** One school and the service around it, as every area gets them. */
export interface Escuela extends Servicio {
  ruta: Ruta;
  preguntar: Preguntar;
  admite: Admite;
  tienda: Tienda;
  codigos: Codigos;
  llavero: Llavero;
  tanteos: Tanteos;
  intentos: Intentos;
}

/** Answers the addresses of one area of the service. */
export type Area = (escuela: Escuela) => void;
