import { escribir } from '../../../runtime/elementos';
import { activar, todos } from '../elegir';
import { cerrarPortal } from './explorar';
import { MODULOS } from './modulos';

/** Shows what a module looks like, over the page. */
export function prepararModulos(): void {
  const ventana = document.querySelector<HTMLDialogElement>('#featureModalOverlay');
  if (!ventana) return;
  const pantallas = todos('.fm-screen', ventana);

  function abrirModulo(clave = ''): void {
    const modulo = MODULOS[clave];
    if (!modulo) return;
    const { titulo, descripcion, etiqueta, tono } = modulo;
    escribir('featureModalTitle', titulo);
    escribir('featureModalDesc', descripcion);
    escribir('featureModalBadge', etiqueta);
    document.getElementById('featureModalBadge')?.style.setProperty('--tono', `var(--color-${tono})`);
    activar(
      pantallas,
      pantallas.find(({ dataset }) => dataset.screen === clave),
    );
    ventana?.classList.add('active');
    ventana?.showModal();
  }

  const cerrarModulo = () => ventana.close();
  // This also hears of Escape and of a phone's back button.
  ventana.addEventListener('close', () => {
    cerrarPortal();
    ventana.classList.remove('active');
  });
  for (const modulo of todos('.feature-card'))
    modulo.addEventListener('click', () => abrirModulo(modulo.dataset.feature));
  document.getElementById('featureModalClose')?.addEventListener('click', cerrarModulo);
  ventana.addEventListener('click', ({ target }) => target === ventana && cerrarModulo());
}
