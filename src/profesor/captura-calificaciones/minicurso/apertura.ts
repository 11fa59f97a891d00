import { conModulo } from '../../../runtime/con-modulo';
import { campoPorId, porId } from '../../../runtime/elementos';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../../runtime/sesion/local';

const abrir = conModulo(
  () => import('./minicurso'),
  ({ abrirMinicurso }) => abrirMinicurso(),
);

const quiereVerlo = () => leerLocal(CLAVE.minicursoAutomatico) === 'true';

/** Wires the button of the guided course, and the box that opens it at each visit. */
export function prepararMinicurso(): void {
  porId('btn-minicurso').addEventListener('click', () => abrir());
  const automatico = campoPorId('minicurso-automatico');
  automatico.checked = quiereVerlo();
  automatico.addEventListener('change', () => guardarLocal(CLAVE.minicursoAutomatico, String(automatico.checked)));
}

/** Opens the guided course for teachers who want it at each visit. */
export function abrirMinicursoSiSePide(): void {
  if (quiereVerlo()) void abrir();
}
