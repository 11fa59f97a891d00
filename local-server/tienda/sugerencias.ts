// Proposals that people make to the assistant, for the staff to decide on.
import { nombreDe } from '../acceso/sesiones';
import type { Cuenta, Momento, Portal } from '../modelo/tipos';
import { momento } from '../reloj';
import { Rechazo } from '../respuestas';
import { registrosDeTema } from './temas';
import type { Tienda } from './tienda';

export interface Sugerencia {
  /** Its folio. */
  Id_Sugerencia: number;
  Estado: string;
  Fecha_Registro: Momento;
  Titulo: string;
  Descripcion: string;
  Nombre_Usuario: string;
  Rol_Usuario: string;
  Modulo_Origen: string;
}

/** The assistant's names for the portals' people. */
export const ROL: Record<Portal, string> = {
  personal: 'admin',
  profesor: 'profesor',
  alumno: 'alumno',
  tutor: 'tutor',
};
const ESTADOS = ['PENDIENTE', 'EN_REVISION', 'APROBADA', 'DESCARTADA'];
const DIA = 86_400_000;

const RECIBIDAS: [estado: string, portal: Portal, dicho: string, pagina: string][] = [
  [
    'PENDIENTE',
    'tutor',
    'Sugiero que avisen un día antes cuando los alumnos salen temprano.',
    '/tutor/notificaciones.html',
  ],
  ['EN_REVISION', 'alumno', 'Sugiero que el horario muestre el salón de cada clase.', '/alumnos/dashboard.html'],
  [
    'APROBADA',
    'profesor',
    'Sugiero que se pueda imprimir la lista con espacio para firmas.',
    '/profesor/pase-lista.html',
  ],
  ['DESCARTADA', 'personal', 'Sugiero que el padrón tenga fotos más grandes.', '/admin/alumnos.html'],
];

const LARGO_DEL_TITULO = 80;

/** Titles a proposal: "Sugiero que agreguen una cafetería. Hay espacio." becomes "Agreguen una cafetería". */
function titular(dicho: string): string {
  const [frase = ''] = dicho.replace(/^.*?\bsugiero\s+(que\s+)?/is, '').split(/[.\n]/);
  const titulo = frase.charAt(0).toUpperCase() + frase.slice(1);
  return titulo.length > LARGO_DEL_TITULO ? `${titulo.slice(0, LARGO_DEL_TITULO)}…` : titulo;
}

const escribir = (tienda: Tienda, autor: Cuenta, dicho: string, pagina: string, cuando: Date): Sugerencia => ({
  Id_Sugerencia: tienda.nuevoId(),
  Estado: 'PENDIENTE',
  Fecha_Registro: momento(cuando),
  Titulo: titular(dicho),
  Descripcion: dicho,
  Nombre_Usuario: nombreDe(autor),
  Rol_Usuario: ROL[autor.portal],
  Modulo_Origen: pagina,
});

/** The proposals, the newest first. */
const recibidasEn = registrosDeTema('sugerencias', (tienda) =>
  RECIBIDAS.flatMap(([Estado, portal, dicho, pagina], dias): Sugerencia[] => {
    const autor = tienda.cuentas.find((una) => una.portal === portal);
    const cuando = new Date(tienda.siembra.getTime() - (dias + 1) * DIA);
    return autor ? [{ ...escribir(tienda, autor, dicho, pagina, cuando), Estado }] : [];
  }),
);

/** Takes down what somebody proposes in their own words, on the page where they are, or under a title of theirs. */
export function proponer(tienda: Tienda, autor: Cuenta, dicho: string, origen: string, titulo?: string): Sugerencia {
  const sugerencia = escribir(tienda, autor, dicho, origen, tienda.reloj.ahora());
  if (titulo) sugerencia.Titulo = titulo;
  recibidasEn(tienda).unshift(sugerencia);
  return sugerencia;
}

export const sugerenciasEn = (tienda: Tienda, estado: string): Sugerencia[] =>
  recibidasEn(tienda).filter(({ Estado }) => estado === 'TODOS' || Estado === estado);

export function decidirSugerencia(tienda: Tienda, folio: number, estado: string): void {
  if (!ESTADOS.includes(estado)) throw new Rechazo('DATOS_INVALIDOS', 'Este estado no existe.');
  const sugerencia = recibidasEn(tienda).find(({ Id_Sugerencia }) => Id_Sugerencia === folio);
  if (!sugerencia) throw new Rechazo('NO_ENCONTRADO', 'Esta sugerencia ya no está.');
  sugerencia.Estado = estado;
}
