import { state } from '../../estado';
import { momentos } from '../../momentos';

/** An older read may be of a student who came for another class. */
const VIGENCIA_MS = 30_000;

/** Gives a `leer` that keeps what is read before the class's list is there, or while the class is being activated. */
export function cuandoHayaAlumnos(leer: (codigo: string) => unknown) {
  let enEspera: { codigo: string; leidoEn: number }[] = [];
  const leerLasDeAntes = () => {
    for (const { codigo, leidoEn } of enEspera) if (Date.now() - leidoEn < VIGENCIA_MS) leer(codigo);
    enEspera = [];
  };
  momentos.llegaLaLista.escuchar(leerLasDeAntes);
  momentos.seAbreLaClase.escuchar(leerLasDeAntes);
  return (codigo: string): void => {
    if (state.alumnos.length && !state.activandoClase) leer(codigo);
    else enEspera.push({ codigo, leidoEn: Date.now() });
  };
}
