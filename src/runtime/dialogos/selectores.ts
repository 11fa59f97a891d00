const esCapa = (parte: string, excepto: string[]) =>
  `div[id*="${parte}"].fixed.inset-0:not(${excepto.map((id) => `#${id}`).join(', ')})`;

const CAPAS_DE_ESPERA = ['modalOverlay', 'loading-overlay', 'loadingOverlay'];

/** The full-screen layers in which the screens show their dialogs. */
export const DIALOGOS = [
  '.tesmor-sidepanel-overlay',
  '.modal-overlay',
  '.modal-backdrop',
  '.ews-modal-overlay',
  '.apple-modal-overlay',
  '.confirm-modal-overlay',
  esCapa('modal', ['copiloto-modal', ...CAPAS_DE_ESPERA]),
  esCapa('Modal', CAPAS_DE_ESPERA),
].join(', ');

const CIERRES = [
  '[data-dismiss="modal"]',
  '[data-close-modal]',
  '.modal-close',
  '.ews-modal-close',
  '.close-modal',
  '.close-modal-x-btn',
  '.btn-close',
  '#closeModal',
  ...['-close', '-cancel', '-cancelar'].map((final) => `[id$="${final}"]`),
  ...['btn-close', 'btn-cerrar', 'btn-cancelar', 'close-', 'cancel-', 'cerrar-'].map((inicio) => `[id^="${inicio}"]`),
  'button[onclick*="cerrar"]',
  'button[onclick*="close"]',
];

/** The buttons that close a dialog the way its screen wants. A field may have such an id, but can't be pressed. */
export const CIERRES_DE_DIALOGO = `:is(${CIERRES.join(', ')}):is(button, a, [role="button"])`;
