import { porId } from '../../runtime/elementos';
import { marcarOpcion, mostrarRetroalimentacion } from './retroalimentacion';

interface Respuesta {
  encabezado: string;
  texto: string;
}

/** Answers who names a module's case. Earlier answers keep their marks. */
export const clasificarEn =
  (caja: string, respuestas: { bien: Respuesta; mal: Respuesta }) =>
  (boton: HTMLElement, esCorrecta: boolean): void => {
    marcarOpcion(boton, esCorrecta);
    mostrarRetroalimentacion(porId(caja), { bien: esCorrecta, ...respuestas[esCorrecta ? 'bien' : 'mal'] });
  };

export function escucharCaso(caja: string, clasificar: ReturnType<typeof clasificarEn>): void {
  for (const boton of document.querySelectorAll<HTMLElement>(`[data-caso=${caja}]`))
    boton.addEventListener('click', () => clasificar(boton, boton.dataset.correcta !== undefined));
}
