import { render } from 'lit-html';
import { fallo, salidaDe } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { ofrecer, olvidarRegistro } from '../../runtime/formulario/opciones';
import { textoGradoYGrupo } from '../comun/datos/clases';
import { type ClaseSemanal, traerClasesDadas } from '../comun/datos/horario';

export interface Clase {
  id: string;
  /** "Matemáticas III — 3 A". Where the week has it several times, the hour follows. */
  nombre: string;
  materia: string;
  grupo: string;
  /** "Lunes 09:30". */
  hora: string;
}

let clases: Clase[] = [];

export function clasesDe(horario: ClaseSemanal[]): Clase[] {
  const unicas = horario.filter((clase, lugar) => horario.findIndex(({ id }) => id === clase.id) === lugar);
  const nombre = (clase: ClaseSemanal) => `${clase.materia} — ${textoGradoYGrupo(clase)}`;
  const hora = ({ dia, inicio }: ClaseSemanal) => `${dia} ${inicio}`;
  return unicas.map((clase) => {
    const seRepite = unicas.some((otra) => otra !== clase && nombre(otra) === nombre(clase));
    return {
      id: clase.id,
      nombre: seRepite ? `${nombre(clase)}, ${hora(clase)}` : nombre(clase),
      materia: clase.materia,
      grupo: textoGradoYGrupo(clase),
      hora: hora(clase),
    };
  });
}

/** Fills the list of classes, and keeps the choice if it is still there. */
export async function cargarClases(): Promise<void> {
  const lista = porId('select-clase', HTMLSelectElement);
  const aviso = porId('clases-sin-cargar');
  try {
    clases = clasesDe(await traerClasesDadas());
    ofrecer(lista, clases);
    olvidarRegistro(lista);
    render('', aviso);
  } catch (error) {
    console.warn('[Reporte] Sin lista de clases:', error);
    if (!clases.length) render(fallo(mensajeDe(error), cargarClases, salidaDe(error)), aviso);
  }
}

export const claseElegida = (): Clase | undefined => {
  const { value } = porId('select-clase', HTMLSelectElement);
  return clases.find(({ id }) => id === value);
};
