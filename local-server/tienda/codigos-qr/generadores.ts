/*
 * Decides who may have QR codes made. Office users and teachers are merged into one list of
 * workers, from which autorizarGenerador takes the person to authorise. It stores the permission
 * under the worker's id as text, and exigirGenerador looks it up the same way before a code is
 * made. Refusals are thrown as Rechazo, so returning at all means yes.
 */
import type { GeneradorQr } from '../../modelo/codigos-qr';
import type { Rol, Usuario } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { Rechazo } from '../../respuestas';
import type { Tienda } from '../tienda';
import type { PuntoAcceso } from './codigos';

interface Trabajador {
  id: string;
  nombre: string;
  tipo: string;
  tipoDescripcion: string;
  esAdmin: boolean;
}

/**
 * Roles not listed here count as ADMINISTRATIVO.
 */
const TIPOS: Partial<Record<Rol, string>> = { '3': 'DIRECTIVO', '5': 'PREFECTO' };

export const trabajadores = (tienda: Tienda): Trabajador[] => [
  ...[...tienda.usuarios.values()].map(({ Id_Usuario, Nombre_Completo, Id_ROL, ROL }) => ({
    id: String(Id_Usuario),
    nombre: Nombre_Completo,
    tipo: TIPOS[Id_ROL] ?? 'ADMINISTRATIVO',
    tipoDescripcion: ROL,
    esAdmin: Id_ROL === '1',
  })),
  ...[...tienda.profesores.values()].map(({ Id_Profesor, Nombre_Completo }) => ({
    id: Id_Profesor,
    nombre: Nombre_Completo,
    tipo: 'PROFESOR',
    tipoDescripcion: 'Docente',
    esAdmin: false,
  })),
];

/**
 * Finds inactive entries too, so callers that need a valid permission must check Activo
 * themselves.
 */
const generadorDe = (tienda: Tienda, idUsuario: string) =>
  tienda.generadoresQr.find(({ Id_Usuario }) => Id_Usuario === idUsuario);

/** Refuses with the reason in the field where the desk's screens read it. */
const negar = (codigo: 'CONFLICTO' | 'NO_ENCONTRADO' | 'SIN_PERMISO', mensaje: string) =>
  new Rechazo(codigo, mensaje, { mensaje });

export function autorizarGenerador(
  tienda: Tienda,
  datos: Omit<GeneradorQr, 'Id' | 'Activo' | 'FechaAutorizacion'>,
): GeneradorQr {
  const persona = trabajadores(tienda).find(({ id }) => id === datos.Id_Usuario);
  if (!persona) throw negar('NO_ENCONTRADO', 'Esta persona no trabaja en el plantel.');
  // One entry for each person: somebody whose entry is inactive is refused here as well.
  if (generadorDe(tienda, persona.id))
    throw negar('CONFLICTO', `${persona.nombre} ya está en la lista de generadores.`);
  const nuevo = {
    Id: tienda.nuevoId(),
    ...datos,
    Activo: true,
    FechaAutorizacion: momento(tienda.reloj.ahora()),
  };
  tienda.generadoresQr.push(nuevo);
  return nuevo;
}

/** Refuses who was not authorised to have such codes made. The general administrator needs no authorisation. */
export function exigirGenerador(tienda: Tienda, { Id_Usuario, Id_ROL }: Usuario, punto: PuntoAcceso): void {
  if (Id_ROL === '1') return;
  const generador = generadorDe(tienda, String(Id_Usuario));
  if (!generador?.Activo) throw negar('SIN_PERMISO', 'No tienes autorización para generar códigos QR.');
  // The ending of the point picks the permission: ENTRADA_PLANTEL needs the one for the school,
  // ENTRADA_CLASE the one for classes. A new point without the ending _PLANTEL would count as a
  // class.
  const esDelPlantel = punto.endsWith('_PLANTEL');
  if (esDelPlantel ? generador.Puede_Generar_Plantel : generador.Puede_Generar_Clases) return;
  throw negar(
    'SIN_PERMISO',
    `No tienes autorización para generar códigos ${esDelPlantel ? 'del plantel' : 'de clases'}.`,
  );
}
