import { html, render } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { fallo } from '../../../runtime/avisos/fallo';
import { dibujar, mensajeDe } from '../../../runtime/controles';
import { boton, escribir, mostrar, porId } from '../../../runtime/elementos';
import { leerFormulario, ponerEnFormulario } from '../../../runtime/formulario/campos';
import { icono } from '../../../runtime/icono';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { alPedirGuardar } from '../../comun/atajos';
import { type Ajustes, guardarAjustes, pedirAjustes } from '../../comun/datos/motor-de-riesgo';
import { mandar } from '../comun/mandar';
import { leerFormularioDeAjustes, sumarPesos } from './ajustes';

const FORMULARIO = 'ajustes';
const GUARDAR = 'btn-guardar-config';

/** Says how far the weights are from 100. */
function mostrarPesos(): void {
  for (const peso of porId(FORMULARIO).querySelectorAll<HTMLInputElement>('[type="range"]'))
    escribir(`${peso.id}-val`, `${peso.value}%`);
  const total = sumarPesos(leerFormulario(FORMULARIO));
  const cuadra = total === 100;
  escribir('peso-total', `${total}%`);
  porId('peso-total').classList.toggle('text-ok-ink', cuadra);
  porId('peso-total').classList.toggle('text-bad-ink', !cuadra);
  escribir('peso-error', `Los pesos deben sumar exactamente 100%. Actualmente suman ${total}%.`);
  mostrar(!cuadra, 'peso-error');
}

function poner(ajustes: Partial<Ajustes>): void {
  ponerEnFormulario(FORMULARIO, ajustes);
  mostrarPesos();
}

/** Until the school's settings are known nothing can be changed: saving would write this page's own over them. */
async function cargar(): Promise<void> {
  const aviso = porId('sin-ajustes');
  render('', aviso);
  try {
    const ajustes = await pedirAjustes();
    porId('ajustes-campos', HTMLFieldSetElement).disabled = false;
    poner(ajustes);
    boton(GUARDAR).disabled = false;
  } catch (error) {
    console.warn('[Seguimiento ABC] Ajustes sin leer:', error);
    render(
      html`<div class="mb-4">${fallo(mensajeDe(error, 'No se pudieron cargar los ajustes.'), cargar)}</div>`,
      aviso,
    );
  }
}

async function guardar(): Promise<void> {
  const datos = leerFormulario(FORMULARIO);
  const total = sumarPesos(datos);
  if (total !== 100) {
    await abrirDialogo({ icono: 'warning', titulo: `Los pesos deben sumar 100%. Actualmente suman ${total}%.` });
    return;
  }
  const ajustes = leerFormularioDeAjustes(datos);
  const hecho = await mandar(GUARDAR, {
    mientras: 'Guardando...',
    enviar: () => guardarAjustes(ajustes),
    siNadieContesta: 'Error de conexión al guardar.',
  });
  dibujar(GUARDAR, html`${icono('check')} Guardar cambios`);
  if (hecho === undefined) return;
  poner(ajustes);
  await abrirDialogo({
    icono: 'success',
    titulo: 'Configuración guardada exitosamente.',
    texto: 'Los cambios se aplicarán en la próxima ejecución del motor.',
  });
}

iniciarPantalla(() => {
  boton(GUARDAR).disabled = true;
  boton(GUARDAR).addEventListener('click', guardar);
  porId(FORMULARIO).addEventListener('input', mostrarPesos);
  alPedirGuardar(() => boton(GUARDAR).click());
  return cargar();
});
