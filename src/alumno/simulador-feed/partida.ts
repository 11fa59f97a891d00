// The rules of the game: what each press adds, when it is won, and how well the student has judged.
import { type Categoria, PUBLICACIONES, type Publicacion, type Tipo } from './publicaciones';

export type Accion = 'like' | 'save' | 'share' | 'dislike';

export interface Decision {
  publicacion: Publicacion;
  accion: Accion;
  correcta: boolean;
}

export interface Partida {
  /** How well the feed has been trained, from 0 to 100. */
  nivel: number;
  decisiones: readonly Decision[];
}

const META = 100;
export const PARTIDA_NUEVA: Partida = { nivel: 0, decisiones: [] };

const POR_RECHAZAR: Record<Tipo, number> = { educativo: -8, basura: 15, ambiguo: 18 };

const puntosDe = ({ type, impactScore }: Publicacion, accion: Accion) =>
  accion === 'dislike' ? POR_RECHAZAR[type] : impactScore;

export const yaHizo = ({ decisiones }: Partida, { id }: Publicacion, accion?: Accion): boolean =>
  decisiones.some((una) => una.publicacion.id === id && (!accion || una.accion === accion));

/** Tells whether the gauge is full, or every post has been judged. */
export const haTerminado = (partida: Partida): boolean =>
  partida.nivel >= META || atendidas(partida) === PUBLICACIONES.length;

/** Plays a press. Each button of a post counts once, and none once the game is over: then it gives the same game. */
export function jugar(partida: Partida, publicacion: Publicacion, accion: Accion): Partida {
  if (haTerminado(partida) || yaHizo(partida, publicacion, accion)) return partida;
  const correcta = (accion === 'dislike') !== (publicacion.type === 'educativo');
  return {
    nivel: Math.min(META, Math.max(0, partida.nivel + puntosDe(publicacion, accion))),
    decisiones: [...partida.decisiones, { publicacion, accion, correcta }],
  };
}

export const atendidas = ({ decisiones }: Partida): number =>
  new Set(decisiones.map(({ publicacion }) => publicacion.id)).size;

const CABEN = 5;

const precisionDe = (decisiones: readonly Decision[]) =>
  Math.round((100 * decisiones.filter(({ correcta }) => correcta).length) / (decisiones.length || 1));

export function informeDe({ decisiones }: Partida) {
  const aciertos = decisiones.filter(({ correcta }) => correcta);
  const errores = decisiones.filter(({ correcta }) => !correcta);
  const categorias = [...new Set(decisiones.map(({ publicacion }) => publicacion.category))];
  return {
    aciertos: aciertos.length,
    errores: errores.length,
    precision: precisionDe(decisiones),
    categorias: categorias.map((categoria): [Categoria, number] => [
      categoria,
      precisionDe(decisiones.filter(({ publicacion }) => publicacion.category === categoria)),
    ]),
    acertadas: aciertos.slice(0, CABEN),
    aMejorar: errores.slice(0, CABEN),
  };
}

export function barajar<Uno>(lista: readonly Uno[]): Uno[] {
  const orden = [...lista];
  for (let i = orden.length - 1; i > 0; i--) {
    const j = Math.floor(Math.random() * (i + 1));
    [orden[i], orden[j]] = [orden[j] as Uno, orden[i] as Uno];
  }
  return orden;
}
