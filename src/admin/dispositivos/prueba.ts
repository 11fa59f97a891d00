import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { ofrecer } from '../../runtime/formulario/opciones';
import { alPedirNuevo } from '../comun/atajos';
import { type DispositivoPush, enviarPrueba } from '../comun/datos/dispositivos';
import { estaBloqueado } from './actividad';

/** Gives what opens the dialog that sends a push to one device. Its texts stay as last written. */
export function prepararPrueba(dispositivos: () => readonly DispositivoPush[]): () => void {
  const panel = prepararPanel('prueba');
  const lista = porId('prueba-dispositivo', HTMLSelectElement);
  const exigirEleccion = () => lista.setCustomValidity(lista.value ? '' : 'Selecciona un dispositivo');
  lista.addEventListener('input', exigirEleccion);
  porId('prueba-mensaje', HTMLTextAreaElement).defaultValue = 'Esta es una notificación de prueba del sistema Tesmor.';

  prepararFormulario('prueba-datos', {
    mientras: 'Enviando...',
    conserva: true,
    async guardar({ dispositivo = '', titulo = '', mensaje = '' }) {
      await enviarPrueba(dispositivo, titulo, mensaje);
      panel.cerrar();
      mostrarNotificacion('Notificación enviada', 'success', {
        texto: 'El dispositivo debería recibirla en unos segundos',
      });
    },
  });

  const abrirModalTest = () => {
    lista.value = '';
    const admiten = dispositivos().filter((uno) => !estaBloqueado(uno));
    ofrecer(
      lista,
      admiten.map(({ id, usuario, plataforma, modelo, idUsuario }) => ({
        id,
        nombre: `${usuario} (${plataforma})`,
        distintivo: [modelo, idUsuario].filter(Boolean).join(', '),
      })),
    );
    exigirEleccion();
    mostrarMotivo(lista, '');
    panel.abrir();
  };
  alPedirNuevo(abrirModalTest);
  return abrirModalTest;
}
