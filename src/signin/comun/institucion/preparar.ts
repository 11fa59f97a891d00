import { botonPorId } from '../../../runtime/elementos';
import { sesionLista } from '../../../runtime/sesion/hidratacion';
import { hayInstitucionGuardada, leerEntorno } from './entorno';
import { mostrarInsignia } from './insignia';
import { type PaginaConSelector, prepararSelector } from './selector';

interface PaginaConInstitucion extends Omit<PaginaConSelector, 'alElegir'> {
  idDelLogo: string;
  alElegir?: PaginaConSelector['alElegir'];
}

/** Lets people choose their school where the page's address doesn't name it; at once on a device that has none yet. */
export async function prepararInstitucion({ idDelLogo, alElegir, ...pagina }: PaginaConInstitucion): Promise<void> {
  const nombrarla = () => mostrarInsignia(idDelLogo);
  const abrirSelector = prepararSelector({
    ...pagina,
    alElegir(elegida) {
      nombrarla();
      alElegir?.(elegida);
    },
  });
  botonPorId('btn-change-tenant').addEventListener('click', abrirSelector);
  addEventListener('storage', nombrarla); // another tab may change it
  await sesionLista();
  nombrarla();
  if (leerEntorno().isMobileApp && !hayInstitucionGuardada()) abrirSelector();
}
