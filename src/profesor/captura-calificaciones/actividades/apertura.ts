import { conModulo } from '../../../runtime/con-modulo';
import { porId } from '../../../runtime/elementos';
import type { ClaseCargada } from '../clases/clase-cargada';

export const traerCajon = () => import('./cajon/cajon');

export const abrirCajon = conModulo(traerCajon, (cajon, idActividad: string) => cajon.abrirCajon(idActividad));

const traerEditores = () => import('../editores');

export const abrirEditor = conModulo(traerEditores, (editores, idActividad?: string, suya?: ClaseCargada) =>
  editores.abrirEditor(idActividad, suya),
);
export const eliminarActividad = conModulo(traerEditores, (editores, id: string) => editores.eliminarActividad(id));
const aplicarPlantilla = conModulo(traerEditores, (editores, clave?: string) => editores.aplicarPlantilla(clave));

/** Wires the buttons that begin an activity. */
export function prepararEditor(): void {
  porId('btn-nueva-actividad').addEventListener('click', () => abrirEditor());
  document.addEventListener('click', ({ target }) => {
    const boton = target instanceof Element && target.closest<HTMLElement>('[data-plantilla]');
    if (boton) void aplicarPlantilla(boton.dataset.plantilla);
  });
}
