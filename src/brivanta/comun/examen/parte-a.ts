// The written part of a module. It is asked for before the exam can be graded, and neither sent nor judged.

import { cuentaActual } from '../datos/sesion';
import { alCargarProgreso, seIdentifico } from '../evento';
import { moduloNumero } from '../modulos';
import { irAUnidad } from '../unidades';
import { guardarParteA, leerParteA } from './borrador';
import { enfocar } from './envio';

type Campo = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

const UNIDAD = 4;

const buscarCampos = (ids: string[]) => ids.map((id) => document.getElementById(id) as Campo | null);

const esCasilla = (campo: Campo): campo is HTMLInputElement => campo.type === 'checkbox';

const valorDe = (campo: Campo) => (esCasilla(campo) ? (campo.checked ? 'on' : '') : campo.value);

function poner(campo: Campo, valor: string): void {
  if (esCasilla(campo)) campo.checked = valor !== '';
  else campo.value = valor;
}

/** Tells whether the written part is complete. If not, its participant is told, and led to what is missing. */
export function parteAEstaCompleta(modulo: number): boolean {
  const { campos: ids, falta } = moduloNumero(modulo).parteA;
  const campos = buscarCampos(ids);
  const vacio = campos.findIndex((campo) => !campo || !valorDe(campo).trim());
  if (vacio < 0) return true;
  alert(falta);
  irAUnidad(UNIDAD);
  enfocar(campos[vacio]);
  return false;
}

/** Keeps the texts of the written part and of `otros` fields, until whoever wrote them comes back. */
export function conservarLoEscrito(modulo: number, otros: string[] = []): void {
  const campos = buscarCampos([...moduloNumero(modulo).parteA.campos, ...otros]).flatMap((campo) => campo ?? []);
  let cuenta = cuentaActual();
  const restaurar = (escrito: Record<string, string>) => {
    for (const campo of campos) poner(campo, escrito[campo.id] ?? '');
  };
  const conservar = () =>
    guardarParteA(modulo, cuenta, Object.fromEntries(campos.map((campo) => [campo.id, valorDe(campo)])));

  restaurar(leerParteA(modulo, cuenta));
  for (const campo of campos) campo.addEventListener('input', conservar);
  alCargarProgreso((detalle) => {
    if (!detalle.scopeChanged) return;
    const anonimo = seIdentifico(detalle) ? leerParteA(modulo, '') : {};
    cuenta = cuentaActual();
    restaurar({ ...anonimo, ...leerParteA(modulo, cuenta) });
    conservar();
  });
}
