import { state } from '../../estado';
import { momentos } from '../../momentos';

/** Older reads may be of students who came for another class. */
const VIGENCIA_MS = 30_000;

/** Has credentials wait that students hold to the reader before the class and its list are there. */
export function cuandoHayaAlumnos(leer: (codigo: string) => unknown) {
  let enEspera: { codigo: string; leidoEn: number }[] = [];
  momentos.llegaLaLista.escuchar(() => {
    for (const { codigo, leidoEn } of enEspera) if (Date.now() - leidoEn < VIGENCIA_MS) leer(codigo);
    enEspera = [];
  });
  return (codigo: string): void => {
    if (state.alumnos.length) leer(codigo);
    else enEspera.push({ codigo, leidoEn: Date.now() });
  };
}
