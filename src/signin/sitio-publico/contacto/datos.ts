// Reads the contact form, as the server takes it.
import type { Prospecto } from '../../comun/datos/prospectos';
import { todos } from '../elegir';

const valorDe = (campo: string): string => {
  const elemento = document.getElementById(`f_${campo}`);
  const tieneValor =
    elemento instanceof HTMLInputElement ||
    elemento instanceof HTMLSelectElement ||
    elemento instanceof HTMLTextAreaElement;
  return tieneValor ? elemento.value : '';
};

const textoDe = (campo: string): string => valorDe(campo).trim();

const modulosElegidos = (): string =>
  todos('input[name="modulos"]:checked')
    .map((casilla) => (casilla instanceof HTMLInputElement ? casilla.value : ''))
    .join(', ');

/** Tells whether an automatic sender has filled in the field that people don't see. */
export const cayoEnLaTrampa = (): boolean => valorDe('website') !== '';

export const leerProspecto = (): Prospecto => ({
  NombreInstitucion: textoDe('institucion'),
  NivelEducativo: valorDe('nivel'),
  CantidadAlumnos: valorDe('alumnos'),
  Estado: textoDe('estado'),
  Ciudad: textoDe('ciudad'),
  NombreContacto: textoDe('nombre'),
  Cargo: textoDe('cargo'),
  Telefono: textoDe('telefono'),
  Email: textoDe('email'),
  ModulosInteres: modulosElegidos() || null,
  ComoNosConocio: valorDe('como') || null,
  Comentarios: textoDe('comentarios') || null,
  Origen: location.pathname.includes('demo') ? 'Demo-Web' : 'WebVentas',
});
