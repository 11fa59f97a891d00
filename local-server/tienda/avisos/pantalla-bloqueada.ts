// Decides which words of a notice a phone shows to whoever sees it lie there.
import type { Mensaje } from '../../bandeja';
import type { Aviso } from '../../modelo/avisos';
import { dejoLaEscuela } from '../../modelo/tipos';
import { reglaDe } from '../../modelo/tipos-de-aviso';
import type { Tienda } from '../tienda';

/** Gives a notice's words. A guardian of several children at the school reads in them whom they are about. */
export function nombrandoAlHijo(tienda: Tienda, { portal, destinatario, Id_Alumnado, Titulo, Mensaje }: Aviso): string {
  const hijos = portal === 'tutor' ? tienda.hijosDe(Number(destinatario)).filter((uno) => !dejoLaEscuela(uno)) : [];
  const nombre = hijos.length > 1 && hijos.find((uno) => uno.Id_Alumnado === Id_Alumnado)?.Nombre_Completo;
  return nombre && !`${Titulo} ${Mensaje}`.includes(nombre) ? `Sobre ${nombre}. ${Mensaje}` : Mensaje;
}

/** Gives a title without a word that somebody has written for one person alone. */
function tituloDiscreto({ profesores }: Tienda, { Tipo, Titulo, Id_Profesor, interno }: Aviso): string {
  const autor = Tipo === 'PROFESOR_MENSAJE' && profesores.get(Id_Profesor ?? '');
  if (autor) return `Mensaje de ${autor.Nombre_Completo}`;
  return interno?.escritoPara ? 'Tienes un aviso de la escuela' : Titulo;
}

/** Gives what a locked phone shows: of words that are for one person only that there are some, and about whom. */
export function enPantallaBloqueada(tienda: Tienda, aviso: Aviso): Pick<Mensaje, 'asunto' | 'texto'> {
  const { Tipo, Titulo, Id_Alumnado, interno: { escritoPara } = {} } = aviso;
  const { esHecho } = reglaDe(Tipo);
  if (escritoPara === 'muchos' || (esHecho && !escritoPara))
    return { asunto: Titulo, texto: nombrandoAlHijo(tienda, aviso) };
  const asunto = esHecho ? Titulo : tituloDiscreto(tienda, aviso);
  const nombre = tienda.alumnos.get(Id_Alumnado ?? 0)?.Nombre_Completo;
  const deQuien = nombre && !asunto.includes(nombre) ? `Sobre ${nombre}. ` : '';
  return { asunto, texto: `${deQuien}Abre el aviso para leerlo.` };
}
