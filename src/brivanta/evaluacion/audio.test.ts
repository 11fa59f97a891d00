/*
 * Runs the audio player on a small DOM whose media properties are replaced, so no sound is loaded.
 * The tests call the player's controls and read from medio what reached the element, while
 * llegarMetadatos plays the moment when the length becomes known. Each test gets a new element,
 * because the player marks an element it has bound and binds it once.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { configurarAudioMasterclass, formatearTiempo } from './audio';

const IDS = {
  audioId: 'audio',
  scrubberId: 'avance',
  currentTimeId: 'va',
  durationId: 'dura',
  speedBtnId: 'velocidad',
};

let audio: HTMLAudioElement;
/** State of the audio element, which the tests set. */
let medio: { duration: number; currentTime: number; paused: boolean };

function llegarMetadatos(duration = 600) {
  medio.duration = duration;
  audio.dispatchEvent(new Event('loadedmetadata'));
}

beforeEach(() => {
  document.body.innerHTML =
    '<div><audio id="audio"></audio><input id="avance" type="range"><i id="va"></i><i id="dura"></i><i id="velocidad"></i></div>';
  audio = document.getElementById('audio') as HTMLAudioElement;
  medio = { duration: Number.NaN, currentTime: 0, paused: true };
  // By standard duration and paused are read-only, so properties on the element itself cover them
  // and pass through medio.
  for (const nombre of ['duration', 'currentTime', 'paused'] as const)
    Object.defineProperty(audio, nombre, {
      get: () => medio[nombre],
      set: (valor) => Object.assign(medio, { [nombre]: valor }),
    });
  audio.play = vi.fn(async () => {
    medio.paused = false;
  });
  // Loading resets position and speed, which is what the player has to put back after a fault.
  audio.load = () => {
    Object.assign(medio, { duration: Number.NaN, currentTime: 0, paused: true });
    audio.playbackRate = 1;
  };
});

const texto = (id: string) => document.getElementById(id)?.textContent;

test.each([
  [0, '00:00'],
  [65.9, '01:05'],
  [3605, '60:05'],
  [-1, '00:00'],
  [Number.NaN, '00:00'],
])('%d seconds read %s', (segundos, leido) => expect(formatearTiempo(segundos)).toBe(leido));

test('the speeds come round', () => {
  const control = configurarAudioMasterclass(IDS);
  const dichas = Array.from({ length: 5 }, () => {
    control.cambiarVelocidad();
    return texto('velocidad');
  });
  expect(dichas).toEqual(['1.25x', '1.5x', '2.0x', '1.0x', '1.25x']);
});

test('people go to any place of a lesson that has come', () => {
  const control = configurarAudioMasterclass(IDS);
  // With no length known this scrub moves nothing, and it is not remembered either.
  control.scrub(50);
  expect(medio.currentTime).toBe(0);
  llegarMetadatos();
  expect(texto('dura')).toBe('10:00');
  // Of 600 seconds, 50 gives 300 as number or text, 150 is held to 100 per cent, and x counts as
  // 0.
  const lugares = [50, '50', 150, 'x'].map((lugar) => {
    control.scrub(lugar);
    return medio.currentTime;
  });
  expect(lugares).toEqual([300, 300, 600, 0]);
});

test('a chapter chosen early is where the lesson begins', async () => {
  const control = configurarAudioMasterclass(IDS);
  await control.saltarCapitulo(90);
  expect(audio.play).toHaveBeenCalled();
  // Play was asked for first; the pending 90 reaches the element only now.
  llegarMetadatos();
  expect(medio.currentTime).toBe(90);
});

test('after a fault the lesson goes on where it was, as fast as before', async () => {
  const control = configurarAudioMasterclass(IDS);
  await control.togglePlay();
  llegarMetadatos();
  control.cambiarVelocidad();
  medio.currentTime = 120;
  audio.dispatchEvent(new Event('error'));
  expect(texto('audio_status')).toContain('Audio temporalmente no disponible:');
  await control.reintentar();
  llegarMetadatos();
  expect([medio.currentTime, audio.playbackRate]).toEqual([120, 1.25]);
  expect(texto('audio_status')).toBe('');
});
