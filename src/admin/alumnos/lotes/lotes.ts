import { alEnviar } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { abrirPestana } from '../../../runtime/pestanas';
import { ofrecerCatalogos } from '../../comun/catalogos';
import type { Expediente } from '../../comun/datos/alumnos';
import { darDeBajaBloque } from './baja';
import { promover } from './promover';

interface Lotes {
  marcados: () => readonly Expediente[];
  alTerminar: () => unknown;
}

/** Prepares the panel that moves or removes many students at once. What was chosen stays until the next time. */
export function prepararLotes({ marcados, alTerminar }: Lotes) {
  const panel = prepararPanel('modal-operaciones-lote');
  const ejecutar = (operacion: typeof promover) => async () => {
    if (!(await operacion(marcados()))) return;
    panel.cerrar();
    void alTerminar();
  };
  alEnviar('lote-promover', ejecutar(promover));
  alEnviar('lote-eliminar', ejecutar(darDeBajaBloque));
  return () => {
    void ofrecerCatalogos();
    abrirPestana('panel-lote-promover');
    panel.abrir();
  };
}
