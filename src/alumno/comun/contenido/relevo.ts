import { botonPorId } from '../../../runtime/elementos';

/** Puts one button in the place of another, and moves the focus with it: "Pausar" stands where "Iniciar" was. */
export function relevar(sale: string, entra: string): void {
  const tieneElFoco = document.activeElement === botonPorId(sale);
  botonPorId(sale).classList.add('hidden');
  botonPorId(entra).classList.remove('hidden');
  if (tieneElFoco) botonPorId(entra).focus();
}
