import { boton } from '../../../runtime/elementos';

/** One button takes the place of another, and the focus with it: "Pausar" stands where "Iniciar" was. */
export function relevar(sale: string, entra: string): void {
  const tieneElFoco = document.activeElement === boton(sale);
  boton(sale).classList.add('hidden');
  boton(entra).classList.remove('hidden');
  if (tieneElFoco) boton(entra).focus();
}
