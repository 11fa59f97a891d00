import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { registrarMateria } from '../../comun/datos/materias';
import { elegirMateriaNueva, prepararSobreElEditor } from '../editor/editor';

const ID = 'modal-materia-rapida';

let ficha: ReturnType<typeof prepararFicha>;

/** Prepares the form that registers a subject, also from inside an assignment. */
export function prepararMateria(): void {
  const alAbrir = prepararSobreElEditor(ID);
  ficha = prepararFicha(ID, {
    titulo: () => 'Registrar nueva materia',
    alAbrir() {
      alAbrir();
      void ofrecerCatalogos();
    },
    async guardar(datos) {
      const id = await registrarMateria(datos);
      if (id) elegirMateriaNueva(id, datos);
      return 'Materia registrada';
    },
    alGuardar: () => recargar(porId('catalogo-materias')),
  });
}

export const abrirModalMateriaRapida = (): Promise<void> => ficha.abrir();
