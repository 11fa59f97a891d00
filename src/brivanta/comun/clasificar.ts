import { porId } from '../../runtime/elementos';
import { marcarOpcion, mostrarRetroalimentacion } from './retroalimentacion';

interface Respuesta {
  encabezado: string;
  texto: string;
}

interface Respuestas {
  bien: Respuesta;
  /** One for each wrong option, in their order. */
  mal: [Respuesta, ...Respuesta[]];
}

const opcionesDe = (caja: string) => [...document.querySelectorAll<HTMLElement>(`[data-caso=${caja}]`)];

/** Gives the function that says whether a chosen name fits the case. Earlier choices keep their marks. */
export const clasificarEn =
  (caja: string, { bien, mal }: Respuestas) =>
  (boton: HTMLElement, esCorrecta: boolean): void => {
    const malas = opcionesDe(caja).filter(({ dataset }) => dataset.correcta === undefined);
    marcarOpcion(boton, esCorrecta);
    mostrarRetroalimentacion(porId(caja), {
      bien: esCorrecta,
      ...(esCorrecta ? bien : (mal[malas.indexOf(boton)] ?? mal[0])),
    });
  };

export function escucharCaso(caja: string, clasificar: ReturnType<typeof clasificarEn>): void {
  for (const boton of opcionesDe(caja))
    boton.addEventListener('click', () => clasificar(boton, boton.dataset.correcta !== undefined));
}
