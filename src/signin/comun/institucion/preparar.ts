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
  const abrirSelector = prepararSelector({
    ...pagina,
    alElegir(elegida) {
      mostrarInsignia(idDelLogo);
      alElegir?.(elegida);
    },
  });
  botonPorId('btn-change-tenant').addEventListener('click', abrirSelector);
  await sesionLista();
  mostrarInsignia(idDelLogo);
  if (leerEntorno().isMobileApp && !hayInstitucionGuardada()) abrirSelector();
}
