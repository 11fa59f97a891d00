import { conModulo } from '../../../runtime/con-modulo';
import { porId } from '../../../runtime/elementos';
import type { ClaseCargada } from '../clases/clase-cargada';

const traerEditor = () => import('./editor');

export const abrirEditor = conModulo(traerEditor, (editor, idActividad?: string, suya?: ClaseCargada) =>
  editor.abrirEditor(idActividad, suya),
);
export const eliminarActividad = conModulo(traerEditor, (editor, id: string) => editor.eliminarActividad(id));
const aplicarPlantilla = conModulo(traerEditor, (editor, clave?: string) => editor.aplicarPlantilla(clave));

/** Wires the buttons that begin an activity. */
export function prepararEditor(): void {
  porId('btn-nueva-actividad').addEventListener('click', () => abrirEditor());
  document.addEventListener('click', ({ target }) => {
    const boton = target instanceof Element && target.closest<HTMLElement>('[data-plantilla]');
    if (boton) void aplicarPlantilla(boton.dataset.plantilla);
  });
}
