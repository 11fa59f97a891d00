import type { Aviso } from '../../modelo/avisos';
import type { Alumno, Cuenta, Dia, Oyentes, Portal } from '../../modelo/tipos';
import { momento } from '../../reloj';
import type { Tienda } from '../tienda';
import { empujar } from './dispositivos';
import { buzonDe, paginaDeAviso } from './paginas';
import { enPantallaBloqueada } from './pantalla-bloqueada';
import { enviarWhatsApp, seEnvio } from './pasarela';
import { direccionDelCaso, enlacePara, puedeVerlo, SIN_ENTRADA_EN_OFICINAS } from './personal';
import { quiereMensaje } from './preferencias';

export type Contenido = Pick<Aviso, 'Tipo' | 'Titulo' | 'Mensaje'> & Partial<Omit<Aviso, 'Id' | 'FechaEnvio'>>;
type Destino = Pick<Aviso, 'portal' | 'destinatario'>;

/** Writes a notice as of this moment. */
export const escribirAviso = (tienda: Tienda, enviado: Aviso['FechaEnvio'], contenido: Contenido & Destino): Aviso => ({
  Id: tienda.nuevoId(),
  Prioridad: 'normal',
  Icono: null,
  Origen_Rol: 'SISTEMA',
  FechaEvento: enviado,
  FechaEnvio: enviado,
  Leida: false,
  Url: null,
  Id_Materia: null,
  Id_Alumnado: null,
  Id_Profesor: null,
  ...contenido,
});

/** Files a notice in somebody's inbox, tells the open pages and pushes it to the person's devices. */
export function archivarAviso(tienda: Tienda, destino: Destino, contenido: Contenido): Aviso {
  const aviso = escribirAviso(tienda, momento(tienda.reloj.ahora()), { ...contenido, ...destino });
  tienda.avisos.unshift(aviso);
  tienda.eventos.enviar('notificaciones_updated', {}, oyentesDe(tienda, destino));
  for (const suscripcion of tienda.suscripciones.values()) {
    const oido = loQueOye(tienda, aviso, suscripcion.cuenta);
    if (oido) empujar(tienda, suscripcion, oido);
  }
  return aviso;
}

/** Decides whether an account hears of a notice at this moment, and what its locked phone shows of it. */
function loQueOye(tienda: Tienda, aviso: Aviso, cuenta: Cuenta) {
  const tipos = [aviso.Tipo, aviso.interno?.corrige?.tipo ?? aviso.Tipo];
  if (!esDe(aviso, cuenta) || !tipos.some((tipo) => quiereMensaje(tienda, cuenta, tipo))) return undefined;
  return { ...enPantallaBloqueada(tienda, aviso), url: dondeLleva(aviso, cuenta) };
}

/** Gives the page that a push message opens: the person's inbox where no other says more. */
const dondeLleva = (aviso: Aviso, { portal, persona }: Cuenta): string =>
  (portal === 'personal' ? enlacePara(aviso, persona.Id_ROL) : paginaDeAviso(aviso)) ?? buzonDe(aviso);

/** Tells a student's guardians. What puts a notice right goes by WhatsApp, too, to whom that one did. */
export function avisarTutores(tienda: Tienda, Id_Alumnado: number, contenido: Contenido, porWhatsApp = false): void {
  const { Tipo: tipo, Titulo: titulo, Mensaje: texto, interno } = contenido;
  for (const { Id, Telefono: numero, Activo } of tienda.tutoresDe(Id_Alumnado)) {
    if (!Activo) continue;
    archivarAviso(tienda, { portal: 'tutor', destinatario: Id }, { Id_Alumnado, ...contenido });
    const loCorrige = interno?.corrige && seEnvio(tienda, { Id_Alumnado, numero, ...interno.corrige });
    if (numero && (porWhatsApp || loCorrige)) enviarWhatsApp(tienda, { Id_Alumnado, numero, tipo, titulo, texto });
  }
}

export function avisarAlumno(tienda: Tienda, Id_Alumnado: number, contenido: Contenido): void {
  archivarAviso(tienda, { portal: 'alumno', destinatario: Id_Alumnado }, { Id_Alumnado, ...contenido });
}

/** Tells a student and his guardians. */
export function avisarFamilia(tienda: Tienda, Id_Alumnado: number, contenido: Contenido): void {
  avisarAlumno(tienda, Id_Alumnado, contenido);
  avisarTutores(tienda, Id_Alumnado, contenido);
}

/** Tells the staff of a student. The notice leads to his case, unless it names another page. */
export function avisarPersonal(tienda: Tienda, { Id_Alumnado }: Alumno, contenido: Contenido): void {
  const Url = direccionDelCaso(Id_Alumnado);
  archivarAviso(tienda, { portal: 'personal', destinatario: null }, { Url, Id_Alumnado, ...contenido });
}

/** Tells the teachers of a student, but not whoever did it. */
export function avisarDocentes(tienda: Tienda, alumno: Alumno, contenido: Contenido, menos?: string): void {
  for (const destinatario of new Set(tienda.asignacionesDelGrupo(alumno).map(({ Id_Profesor }) => Id_Profesor)))
    if (destinatario !== menos)
      archivarAviso(
        tienda,
        { portal: 'profesor', destinatario },
        { Url: `/profesor/alumnos.html?id=${alumno.Id_Alumnado}`, Id_Alumnado: alumno.Id_Alumnado, ...contenido },
      );
}

/** Reads what the notices sent since a day have told last of students, by what the school alone knows of each. */
export function loContado<Que>(
  { avisos }: Tienda,
  portal: Portal,
  desde: Dia,
  leer: (interno: NonNullable<Aviso['interno']>) => Que | undefined,
): Map<number | null, Que> {
  const contado = new Map<number | null, Que>();
  for (const uno of avisos) {
    if (uno.FechaEnvio < desde) break; // the newest stand first
    const que = uno.portal === portal && uno.interno ? leer(uno.interno) : undefined;
    if (que !== undefined && !contado.has(uno.Id_Alumnado)) contado.set(uno.Id_Alumnado, que);
  }
  return contado;
}

/** Takes notices out of the inboxes. */
export function retirarAvisos(tienda: Tienda, sobra: (aviso: Aviso) => boolean): void {
  for (const aviso of tienda.avisos.filter(sobra)) {
    tienda.avisos.splice(tienda.avisos.indexOf(aviso), 1);
    tienda.eventos.enviar('notificaciones_updated', {}, oyentesDe(tienda, aviso));
  }
}

/** Takes back what offices read of a student's absence on these days: he has come, or is excused. */
export const retirarDeOficinas = (tienda: Tienda, alumno: Alumno, desde: Dia, hasta = desde): void =>
  retirarAvisos(tienda, ({ Tipo, Id_Alumnado, FechaEnvio }) => {
    const fecha = FechaEnvio.slice(0, 10);
    return Tipo === SIN_ENTRADA_EN_OFICINAS && Id_Alumnado === alumno.Id_Alumnado && desde <= fecha && fecha <= hasta;
  });

function oyentesDe({ escuela }: Tienda, { portal, destinatario }: Destino): Oyentes {
  return {
    escuela: escuela.id,
    ...(portal === 'profesor' && { profesores: [String(destinatario)] }),
    ...(portal === 'alumno' && { alumnos: [Number(destinatario)] }),
    ...(portal === 'tutor' && { tutores: [Number(destinatario)] }),
  };
}

function esDe(aviso: Aviso, cuenta: Cuenta): boolean {
  if (aviso.portal !== cuenta.portal) return false;
  if (cuenta.portal === 'personal') return puedeVerlo(aviso, cuenta.persona.Id_ROL);
  return String(aviso.destinatario) === String(idPersona(cuenta));
}

export function idPersona({ portal, persona }: Cuenta): number | string {
  if (portal === 'personal') return persona.Id_Usuario;
  if (portal === 'profesor') return persona.Id_Profesor;
  return portal === 'alumno' ? persona.Id_Alumnado : persona.Id;
}

/**
 * Lists an account's notices, the newest first. What one of the staff has read is still news to the others. Guardians
 * read of a child as long as they answer for it.
 */
export function avisosDe(tienda: Tienda, cuenta: Cuenta): Aviso[] {
  const hijos = cuenta.portal === 'tutor' && tienda.hijosDe(cuenta.persona.Id).map(({ Id_Alumnado }) => Id_Alumnado);
  return tienda.avisos
    .filter((aviso) => esDe(aviso, cuenta) && (!hijos || !aviso.Id_Alumnado || hijos.includes(aviso.Id_Alumnado)))
    .map((aviso) => (aviso.lectores?.includes(cuenta.id) ? { ...aviso, Leida: true } : aviso));
}

/** Marks the notices that lead to a page as read: whoever is there has read them. */
export function leerDondeLlevan(tienda: Tienda, { portal, destinatario }: Destino, Url: string): void {
  const suyos = tienda.avisos.filter(
    (una) => !una.Leida && una.Url === Url && una.portal === portal && una.destinatario === destinatario,
  );
  for (const aviso of suyos) aviso.Leida = true;
  if (suyos.length) tienda.eventos.enviar('notificaciones_updated', {}, oyentesDe(tienda, { portal, destinatario }));
}

export function marcarLeidos(tienda: Tienda, cuenta: Cuenta, avisos: Aviso[]) {
  for (const aviso of avisos) {
    if (aviso.Leida) continue;
    if (cuenta.portal === 'personal') aviso.lectores = [...(aviso.lectores ?? []), cuenta.id];
    else aviso.Leida = true;
  }
  const { portal } = cuenta;
  tienda.eventos.enviar('notificaciones_updated', {}, oyentesDe(tienda, { portal, destinatario: idPersona(cuenta) }));
}
