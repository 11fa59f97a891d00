import { pluralizar } from '../../../src/runtime/formato/texto';
import { telefonoDe } from '../../acceso/cuentas';
import type { Aviso } from '../../modelo/avisos';
import { type Alumno, dejoLaEscuela, type Portal, type Profesor, type Rol } from '../../modelo/tipos';
import type { Tienda } from '../tienda';
import { archivarAviso } from './avisos';
import { primeroQuienLee } from './mensajes';
import { nombrandoAlHijo } from './pantalla-bloqueada';
import { enviarWhatsApp, seEnviaWhatsApp } from './pasarela';

/** A notice of the school's management, for the inbox and, when asked for, WhatsApp too. */
export interface Comunicado extends Pick<Aviso, 'Tipo' | 'Titulo' | 'Mensaje' | 'Prioridad'> {
  Url?: string | null;
  porWhatsApp?: boolean;
}

interface Destinatario {
  id: string | number;
  /** Without one there is no WhatsApp. */
  telefono?: string;
  /** The student whom it is about. */
  Id_Alumnado?: number;
}

function comunicar(
  tienda: Tienda,
  portal: Portal,
  destinatarios: Destinatario[],
  { porWhatsApp, ...contenido }: Comunicado,
  esCircular: boolean,
): number {
  const escritoPara = esCircular ? 'muchos' : 'uno';
  for (const { id, telefono, Id_Alumnado = null } of destinatarios) {
    const aviso = archivarAviso(
      tienda,
      { portal, destinatario: id },
      { ...contenido, Origen_Rol: 'DIRECTIVO', Id_Alumnado, interno: { escritoPara } },
    );
    if (porWhatsApp && telefono)
      enviarWhatsApp(tienda, {
        Id_Alumnado,
        numero: telefono,
        tipo: contenido.Tipo,
        titulo: contenido.Titulo,
        texto: nombrandoAlHijo(tienda, aviso),
      });
  }
  return destinatarios.length;
}

/**
 * Tells teachers. Like the functions below it leaves out whose account is closed, and gives how many people were told.
 */

export const comunicarADocentes = (tienda: Tienda, profesores: Profesor[], comunicado: Comunicado) =>
  comunicar(
    tienda,
    'profesor',
    profesores
      .filter(({ Estado_Prof }) => Estado_Prof === 'Activo')
      .map(({ Id_Profesor, Telefono }) => ({ id: Id_Profesor, telefono: Telefono })),
    comunicado,
    profesores.length > 1,
  );

export const comunicarAAlumnos = (tienda: Tienda, alumnos: Alumno[], comunicado: Comunicado) =>
  comunicar(
    tienda,
    'alumno',
    alumnos
      .filter((alumno) => !dejoLaEscuela(alumno))
      .map(({ Id_Alumnado, Telefono_Alu }) => ({ id: Id_Alumnado, telefono: Telefono_Alu, Id_Alumnado })),
    comunicado,
    alumnos.length > 1,
  );

const RECORDATORIO_DE_PAGO = 'FINANZAS_RECORDATORIO_PAGO';

/** Lists a student's guardians who hear of this. What he owes goes to the one whose telephone the treasury reads. */
const tutoresQueOyen = (tienda: Tienda, alumno: Alumno, { Tipo }: Comunicado) =>
  primeroQuienLee(tienda, alumno)
    .filter(({ Activo }) => Activo)
    .slice(0, Tipo === RECORDATORIO_DE_PAGO ? 1 : undefined);

/** Tells guardians. Who has several of the students hears it once, about none of them alone. */
export function comunicarATutores(tienda: Tienda, alumnos: Alumno[], comunicado: Comunicado): number {
  const tutores = new Map<number, Destinatario>();
  for (const alumno of alumnos)
    for (const { Id, Telefono } of tutoresQueOyen(tienda, alumno, comunicado))
      tutores.set(Id, { id: Id, telefono: Telefono, Id_Alumnado: tutores.has(Id) ? undefined : alumno.Id_Alumnado });
  return comunicar(tienda, 'tutor', [...tutores.values()], comunicado, alumnos.length > 1);
}

export const comunicarADepartamento = (tienda: Tienda, rol: Rol, comunicado: Comunicado) =>
  comunicar(tienda, 'personal', [{ id: rol }], comunicado, false);

type Via = Pick<Comunicado, 'porWhatsApp'>;

/** Counts who of the people just told doesn't use an account yet, and hears nothing, unless WhatsApp tells them. */
function cuantosNoOyen(tienda: Tienda, cuantos: number, { porWhatsApp }: Via): number {
  const porTelefono = porWhatsApp && seEnviaWhatsApp(tienda);
  const noOyen = new Set(
    tienda.cuentas.flatMap((una) => (una.activada || (porTelefono && telefonoDe(una)) ? [] : una.id)),
  );
  const avisados = tienda.avisos.slice(0, cuantos).map(({ portal, destinatario }) => `${portal}-${destinatario}`);
  return avisados.filter((id) => noOyen.has(id)).length;
}

export const nadieLoOye = (tienda: Tienda, cuantos: number, via: Via): boolean =>
  cuantosNoOyen(tienda, cuantos, via) === cuantos;

/** Says how many of the people just told hear nothing, and why. */
export function quienesNoOyen(tienda: Tienda, cuantos: number, via: Via): string {
  const enPausa = via.porWhatsApp && !seEnviaWhatsApp(tienda) ? ' El envío por WhatsApp está en pausa.' : '';
  const sinCuenta = cuantosNoOyen(tienda, cuantos, via);
  if (!sinCuenta) return enPausa;
  return `${enPausa} ${pluralizar(sinCuenta, 'aún no usa su cuenta', 'aún no usan su cuenta')}: avisa por otro medio.`;
}

/** Says how many of these students have no guardian: nobody at home hears what guardians are told. */
export function quienesNoTienenTutor(tienda: Tienda, alumnos: Alumno[]): string {
  const solos = alumnos.filter(({ Id_Alumnado }) => !tienda.tutoresDe(Id_Alumnado).some(({ Activo }) => Activo));
  if (!solos.length) return '';
  return ` ${pluralizar(solos.length, 'alumno no tiene', 'alumnos no tienen')} tutor asignado: avisa por otro medio.`;
}
