// Proposals that people made to the assistant in the chat.
import { pedir } from '../peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../registro';

const leerSugerencia = (cruda: Registro) => ({
  id: idDe(cruda.Id_Sugerencia),
  estado: texto(cruda, 'Estado') || 'PENDIENTE',
  /** Date as the server wrote it; empty where it has none. */
  fecha: texto(cruda, 'Fecha_Registro'),
  titulo: texto(cruda, 'Titulo'),
  descripcion: texto(cruda, 'Descripcion'),
  autor: texto(cruda, 'Nombre_Usuario'),
  rol: texto(cruda, 'Rol_Usuario'),
  origen: texto(cruda, 'Modulo_Origen'),
});

export type Sugerencia = ReturnType<typeof leerSugerencia>;

export const pedirSugerencias = (estado: string): Promise<Sugerencia[]> =>
  pedir('/api/chat/sugerencias', {
    filtros: { estado, limit: 30 },
    leer: ({ sugerencias }) => listaDe(sugerencias, leerSugerencia),
  });

export const decidir = (id: string, estado: string): Promise<string> =>
  pedir(`/api/chat/sugerencias/${id}`, {
    metodo: 'PATCH',
    cuerpo: { estado, respuestaAdmin: `Actualizado por administración a ${estado}` },
  });
