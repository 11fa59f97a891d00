import type { ControlDeAudio } from '../evaluacion/audio';
import { idsDeAudio } from './ids-de-audio';

/** Gives the controls of a module's audio lesson. The player comes with the engine, and is made when first needed. */
export function leccionDe(modulo: number) {
  let control: ControlDeAudio | undefined;
  const obtener = (): ControlDeAudio | undefined => {
    control ??= window.BrivantaEvaluacionEngine?.configurarAudioMasterclass({
      ...idsDeAudio(modulo),
      speeds: [1, 1.25, 1.5, 2],
    });
    return control;
  };
  return {
    obtener,
    iniciar: () => obtener()?.init(),
    alternar: () => void obtener()?.togglePlay(),
    buscar: (lugar: Parameters<ControlDeAudio['scrub']>[0]) => obtener()?.scrub(lugar),
    saltar: (segundos: number | string) => void obtener()?.saltarCapitulo(segundos),
    cambiarVelocidad: () => obtener()?.cambiarVelocidad(),
  };
}

export type LeccionEnAudio = ReturnType<typeof leccionDe>;

export function escucharLeccion(modulo: number, leccion: LeccionEnAudio): void {
  const { playBtnId, scrubberId, speedBtnId } = idsDeAudio(modulo);
  const escuchar = (id: string, suceso: string, hacer: (control: HTMLInputElement) => void) =>
    document
      .getElementById(id)
      ?.addEventListener(suceso, ({ currentTarget }) => hacer(currentTarget as HTMLInputElement));
  escuchar(playBtnId, 'click', leccion.alternar);
  escuchar(speedBtnId, 'click', leccion.cambiarVelocidad);
  escuchar(scrubberId, 'input', ({ value }) => leccion.buscar(value));
  escuchar('audioCapitulos', 'change', (eleccion) => {
    if (eleccion.value) leccion.saltar(eleccion.value);
    eleccion.value = '';
  });
}
