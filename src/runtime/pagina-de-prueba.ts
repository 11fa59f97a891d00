// Puts up the page, the stores and the phone around what module tests try.
import type { Telefono } from './plataforma/telefono';

type Guardado = Record<string, string>;

const MARCAS: Record<string, string> = { admin: 'staff', profesor: 'profesor', alumnos: 'alumno', tutor: 'tutor' };

/** Opens an empty page at the address, in a browser that holds only what is given. */
export function abrirPagina(direccion: string, guardado: Guardado = {}): void {
  (window as unknown as { happyDOM: { setURL(direccion: string): void } }).happyDOM.setURL(direccion);
  const [, carpeta = ''] = new URL(direccion).pathname.split('/');
  document.documentElement.dataset.portal = MARCAS[carpeta] ?? '';
  localStorage.clear();
  sessionStorage.clear();
  document.querySelector('.tesmor-toasts')?.remove();
  for (const [clave, valor] of Object.entries(guardado)) localStorage.setItem(clave, valor);
  delete window._tesmorSesion;
  delete window._tesmorTurnoTomado;
  globalThis.TesmorTelefono = undefined;
  globalThis.__TESMOR_DESKTOP_ENV__ = undefined;
}

/** Gives what the page's notices say, the newest last. */
export const notificaciones = (): string[] =>
  [...document.querySelectorAll('.tesmor-toast')].map(({ textContent }) => textContent?.trim() ?? '');

/** Finds a button of the open dialog by its words. */
export const botonDelDialogo = (dice: string): HTMLButtonElement | undefined =>
  [...document.querySelectorAll<HTMLButtonElement>('.swal2-popup:not(.swal2-hide) button')].find(({ textContent }) =>
    textContent?.includes(dice),
  );

/** Gives `localStorage` with another way of writing, for `vi.stubGlobal('localStorage', …)`. */
export function almacenCon(setItem: Storage['setItem']): Storage {
  return new Proxy(localStorage, {
    get(almacen, nombre) {
      const valor = Reflect.get(almacen, nombre);
      return nombre === 'setItem' ? setItem : typeof valor === 'function' ? valor.bind(almacen) : valor;
    },
  });
}

/** Puts the page into the phone app, which remembers what is given. A read ends when its `alLeer` does. */
export function enElTelefono(recuerda: Guardado = {}, alLeer: (clave: string) => Promise<void> | void = () => {}) {
  const preferencias = new Map(Object.entries(recuerda));
  globalThis.TesmorTelefono = {
    isNativePlatform: () => true,
    getPlatform: () => 'android',
    Plugins: {
      Preferences: {
        async get({ key }) {
          await alLeer(key);
          return { value: preferencias.get(key) ?? null };
        },
        async set({ key, value }) {
          preferencias.set(key, value);
        },
        async remove({ key }) {
          preferencias.delete(key);
        },
      },
    },
  } satisfies Telefono;
  return preferencias;
}
