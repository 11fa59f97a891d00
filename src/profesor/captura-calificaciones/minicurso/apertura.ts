import { conModulo } from '../../../runtime/con-modulo';
import { campo, porId } from '../../../runtime/elementos';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../../runtime/sesion/local';

const abrir = conModulo(
  () => import('./minicurso'),
  ({ abrirMinicurso }) => abrirMinicurso(),
);

const quiereVerlo = () => leerLocal(CLAVE.minicursoAutomatico) === 'true';

/** Where the guided course is opened, and asked for each time. */
export function prepararMinicurso(): void {
  porId('btn-minicurso').addEventListener('click', () => abrir());
  const automatico = campo('minicurso-automatico');
  automatico.checked = quiereVerlo();
  automatico.addEventListener('change', () => guardarLocal(CLAVE.minicursoAutomatico, String(automatico.checked)));
}

/** Some want the course each time they come, until they know it. */
export function abrirMinicursoSiSePide(): void {
  if (quiereVerlo()) void abrir();
}
