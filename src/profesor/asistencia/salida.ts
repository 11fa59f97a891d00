import { confirmar } from '../../runtime/avisos/confirmacion';
import { estado } from './estado';

const sinGuardar = () => [...estado.hojas.values()].filter(({ marcas }) => marcas.size);

/** Asks before the page or the session ends while marks of any class have not been saved. */
export function cuidarMarcas(): void {
  addEventListener('beforeunload', (evento) => {
    if (sinGuardar().length) evento.preventDefault();
  });
  window._tesmorAntesDeSalir = async () => {
    const hojas = sinGuardar();
    if (!hojas.length) return true;
    const renuncia = await confirmar({
      titulo: 'Hay marcas sin guardar',
      texto: 'Si cierras tu sesión, se pierden.',
      confirmar: 'Salir sin guardar',
      cancelar: 'Quedarme',
      enfocaCancelar: true,
      tono: 'peligro',
    });
    if (renuncia) for (const { marcas } of hojas) marcas.clear();
    return renuncia;
  };
}
