import type { Tienda } from '../tienda/tienda';

/** Takes one grade out of use, and another one's level: nobody has said which it is. */
export function sembrarGradosSinUso({ grados }: Tienda) {
  const [cuarto, sexto] = [grados.get('4'), grados.get('6')];
  if (cuarto) cuarto.Nivel_Educativo = null;
  if (sexto) sexto.Activo = false;
}
