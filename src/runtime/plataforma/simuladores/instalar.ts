// Built on its own and run before a page's scripts: by the journeys, or by a developer's browser.
import { simularEscritorio } from './escritorio';
import { simularTelefono } from './telefono';

declare global {
  interface Window {
    simular?: { telefono: typeof simularTelefono; escritorio: typeof simularEscritorio };
  }
}

window.simular = { telefono: simularTelefono, escritorio: simularEscritorio };
