import { alEnviar } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { porId } from '../../../runtime/elementos';
import { enReposo } from '../../../runtime/formulario/reposo';
import { mostrarLoGuardado } from '../../../runtime/listas/renovacion';
import { abrirPestana } from '../../../runtime/pestanas';
import { ofrecerCatalogos } from '../../comun/catalogos';
import type { Expediente } from '../../comun/datos/alumnos';
import { puede } from '../../comun/permisos';
import { darDeBajaBloque } from './baja';
import { promover } from './promover';

interface Lotes {
  marcados: () => readonly Expediente[];
  alTerminar: () => unknown;
}

/** Prepares the panel that moves or removes many students at once. What was chosen stays until the next time. */
export function prepararLotes({ marcados, alTerminar }: Lotes) {
  const panel = prepararPanel('modal-operaciones-lote');
  const alPedir = (formulario: string, operacion: typeof promover) =>
    alEnviar(formulario, async () => {
      const operar = async () => {
        const seHizo = await operacion(marcados());
        if (seHizo) await mostrarLoGuardado(alTerminar);
        return seHizo;
      };
      if (await enReposo(porId(formulario), operar)) panel.cerrar();
    });
  alPedir('lote-promover', promover);
  alPedir('lote-eliminar', darDeBajaBloque);
  return () => {
    void ofrecerCatalogos();
    abrirPestana(puede('alumnos_editar') ? 'panel-lote-promover' : 'panel-lote-eliminar');
    panel.abrir();
  };
}
