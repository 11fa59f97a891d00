import { html, render } from 'lit-html';

/** The browser's event that it can install the site as an app. */
interface OfertaDeInstalacion extends Event {
  prompt(): Promise<unknown>;
  readonly userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>;
}

const DESCARTADA = 'tesmor_pwa_dismissed';
const ID = 'pwa-install-banner';

let oferta: OfertaDeInstalacion | undefined;

const quitar = () => document.getElementById(ID)?.remove();

function descartar(): void {
  quitar();
  sessionStorage.setItem(DESCARTADA, 'true');
}

async function instalar(): Promise<void> {
  const actual = oferta;
  oferta = undefined;
  await actual?.prompt();
  if ((await actual?.userChoice)?.outcome === 'accepted') quitar();
}

function mostrar(): void {
  if (sessionStorage.getItem(DESCARTADA) === 'true' || document.getElementById(ID)) return;
  const banda = document.createElement('aside');
  banda.id = ID;
  banda.ariaLabel = 'Instalar app';
  banda.className =
    'fixed bottom-4 left-1/2 z-50 flex w-[calc(100%-32px)] max-w-105 -translate-x-1/2 items-center gap-2 rounded-card border border-line bg-surface py-2 pr-1 pl-3 shadow-float';
  render(
    html`<img src="/IMG/icon-192.png" alt="" class="size-9 rounded-control" />
      <p class="min-w-0 flex-1 text-sm"><strong class="block">Instalar app TESMOR</strong>Acceso instantáneo y seguro</p>
      <button type="button" class="tesmor-btn is-primary px-3!" @click=${instalar}>Instalar</button>
      <button type="button" class="tesmor-btn is-quiet is-icon" aria-label="Cerrar" @click=${descartar}>×</button>`,
    banda,
  );
  document.body.append(banda);
}

/** Offers the app in our own words, as soon as the browser can install it. */
export function ofrecerInstalacion(): void {
  addEventListener('beforeinstallprompt', (evento) => {
    evento.preventDefault();
    oferta = evento as OfertaDeInstalacion;
    mostrar();
  });
}
