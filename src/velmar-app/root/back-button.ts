import { aplicacion } from '../../runtime/plataforma/telefono';

/** Has the phone's back button close what Escape would close, or else lead to the page before: people come from the portal. */
export const followBackButton = () =>
  aplicacion()?.addListener('backButton', () => {
    const press = new KeyboardEvent('keydown', { key: 'Escape', cancelable: true });
    if (document.dispatchEvent(press)) history.back();
  });
