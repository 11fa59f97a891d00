import { html, render } from 'lit-html';
import { boton, mostrar, porId } from '../../../runtime/elementos';
import { esperar } from '../../../runtime/esperar';
import { enviarEnReposo } from '../../../runtime/formulario/reposo';
import { enviarProspecto, type Prospecto } from '../../comun/datos/prospectos';
import { todos } from '../elegir';
import { cayoEnLaTrampa, leerProspecto } from './datos';
import { mostrarPaso } from './pasos';
import { olvidarFalloAlEscribir, revisarPaso } from './validar';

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
  porId('funnelSuccess').focus({ preventScroll: true });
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
    else void enviarEnReposo(formulario, boton('funnelSubmitBtn'), 'Enviando...', enviar);
  });
}
