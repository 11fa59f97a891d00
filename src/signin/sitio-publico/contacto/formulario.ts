import { html, render } from 'lit-html';
import { botonPorId, mostrar, porId } from '../../../runtime/elementos';
import { esperar } from '../../../runtime/esperar';
import { enviarEnReposo } from '../../../runtime/formulario/reposo';
import { desplazarHasta } from '../../../runtime/movimiento';
import { enviarProspecto, type Prospecto } from '../../comun/datos/prospectos';
import { activar, todos } from '../elegir';
import { cayoEnLaTrampa, leerProspecto } from './datos';
import { olvidarFalloAlEscribir, revisarPaso } from './validar';

/** Shows one step of the form and how far it is. */
function mostrarPaso(paso: number): void {
  const elegido = document.getElementById(`funnelStep${paso}`);
  activar(todos('.funnel-step'), elegido ?? undefined);
  for (const marca of todos('.progress-step')) {
    const suyo = Number(marca.dataset.step);
    marca.classList.toggle('active', suyo === paso);
    marca.classList.toggle('completed', suyo < paso);
  }
  for (const linea of [1, 2]) {
    const trazo = document.getElementById(`progressLine${linea}`);
    if (trazo) trazo.style.width = paso > linea ? '100%' : '0%';
  }
  const seccion = document.getElementById('contacto');
  if (seccion) desplazarHasta(seccion);
  elegido?.focus({ preventScroll: true }); // the button that was pressed has gone
}

const ULTIMO = 3;
const PAUSA_MS = 800;

function agradecer(enviado: Prospecto): void {
  const datos = [
    ['Institución:', enviado.NombreInstitucion],
    ['Contacto:', `${enviado.NombreContacto} – ${enviado.Cargo || 'Sin cargo especificado'}`],
    ['Email:', enviado.Email],
    ['Teléfono:', enviado.Telefono],
    ['Módulos de interés:', enviado.ModulosInteres],
  ].filter(([, valor]) => valor);
  render(
    datos.map(([nombre, valor]) => html`<div><dt>${nombre}</dt><dd>${valor}</dd></div>`),
    porId('successDetails'),
  );
  mostrar(false, 'funnelForm', 'funnelProgress');
  mostrar(true, 'funnelSuccess');
  porId('funnelSuccess').focus();
}

async function enviar(): Promise<void> {
  const prospecto = leerProspecto();
  try {
    await enviarProspecto(prospecto);
  } catch (error) {
    console.error('Error:', error);
    window.alert('Hubo un error al enviar tu solicitud. Intenta de nuevo o contáctanos por WhatsApp.');
    return;
  }
  await esperar(PAUSA_MS);
  agradecer(prospecto);
}

/** Lets a school leave its data, in three steps. */
export function prepararFormulario(): void {
  const formulario = document.getElementById('funnelForm');
  if (!formulario) return;
  let paso = 1;

  const irA = (nuevo: number) => {
    paso = nuevo;
    mostrarPaso(paso);
  };
  const seguirA = (siguiente: number) => {
    if (revisarPaso(paso)) irA(siguiente);
  };

  for (const siguiente of todos('.funnel-next', formulario))
    siguiente.addEventListener('click', () => seguirA(Number(siguiente.dataset.next)));
  for (const anterior of todos('.funnel-prev', formulario))
    anterior.addEventListener('click', () => irA(Number(anterior.dataset.prev)));
  olvidarFalloAlEscribir();

  formulario.addEventListener('submit', (evento) => {
    evento.preventDefault();
    if (paso < ULTIMO)
      seguirA(paso + 1); // Enter in a field goes on
    else if (cayoEnLaTrampa()) console.warn('Bot submission blocked');
    else void enviarEnReposo(formulario, botonPorId('funnelSubmitBtn'), 'Enviando...', enviar);
  });
}
