import type { Tienda } from '../tienda/tienda';

/** One grade is not offered any more, and of another nobody has said which level it belongs to. */
export function sembrarGradosSinUso({ grados }: Tienda) {
  const [cuarto, sexto] = [grados.get('4'), grados.get('6')];
  if (cuarto) cuarto.Nivel_Educativo = null;
  if (sexto) sexto.Activo = false;
}
