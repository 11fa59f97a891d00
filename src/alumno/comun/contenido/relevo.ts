import { boton } from '../../../runtime/elementos';

/** Puts one button in the place of another, and moves the focus with it: "Pausar" stands where "Iniciar" was. */
export function relevar(sale: string, entra: string): void {
  const tieneElFoco = document.activeElement === boton(sale);
  boton(sale).classList.add('hidden');
  boton(entra).classList.remove('hidden');
  if (tieneElFoco) boton(entra).focus();
}
