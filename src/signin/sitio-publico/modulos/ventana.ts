import { escribir } from '../../../runtime/elementos';
import { activar, todos } from '../elegir';
import { closePortalExplorer } from './explorar';
import { featureData } from './modulos';

/** Shows what a module looks like, over the page. */
export function prepararModulos(): void {
  const ventana = document.querySelector<HTMLDialogElement>('#featureModalOverlay');
  if (!ventana) return;
  const pantallas = todos('.fm-screen', ventana);

  function openFeatureModal(clave = ''): void {
    const modulo = featureData[clave];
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

  const closeFeatureModal = () => ventana.close();
  // However it closes, Escape and a phone's back button included
  ventana.addEventListener('close', () => {
    closePortalExplorer();
    ventana.classList.remove('active');
  });
  for (const modulo of todos('.feature-card'))
    modulo.addEventListener('click', () => openFeatureModal(modulo.dataset.feature));
  document.getElementById('featureModalClose')?.addEventListener('click', closeFeatureModal);
  ventana.addEventListener('click', ({ target }) => target === ventana && closeFeatureModal());
}
