// Phones and browsers that get the school's pushes.
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';
import { alCargar } from './leer';

const RAIZ = '/api/notifications/devices';

const leerDispositivo = (crudo: Registro) => ({
  id: idDe(crudo.Id),
  idUsuario: idDe(crudo.Id_Usuario),
  usuario: texto(crudo, 'Nombre_Usuario'),
  /** In the server's codes, as are platform and state. */
  tipo: texto(crudo, 'TipoUsuario'),
  plataforma: texto(crudo, 'Plataforma'),
  modelo: texto(crudo, 'Modelo'),
  version: texto(crudo, 'Version_App'),
  token: texto(crudo, 'Push_Token'),
  estado: texto(crudo, 'Estado'),
  registrado: texto(crudo, 'Fecha_Registro'),
  ultimaActividad: texto(crudo, 'Ultima_Actividad'),
  motivoBloqueo: texto(crudo, 'Motivo_Bloqueo'),
});

export type DispositivoPush = ReturnType<typeof leerDispositivo>;

export const pedirDispositivos = () =>
  alCargar(
    pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerDispositivo) }),
    'No se pudieron cargar los dispositivos.',
  );

export const bloquear = ({ id }: DispositivoPush) =>
  alCargar(pedir(`${RAIZ}/${id}/bloquear`, { metodo: 'PUT' }), 'No se pudo bloquear el dispositivo.');

export const desbloquear = ({ id }: DispositivoPush) => pedir(`${RAIZ}/${id}/desbloquear`, { metodo: 'PUT' });

export const eliminar = ({ id }: DispositivoPush) =>
  alCargar(pedir(`${RAIZ}/${id}`, { metodo: 'DELETE' }), 'No se pudo eliminar el dispositivo.');

/** Deletes devices that are blocked, or idle for longer than so many days. */
export const limpiar = (dias: number) =>
  alCargar(
    pedir(`${RAIZ}/limpiar-inactivos`, { metodo: 'DELETE', cuerpo: { dias } }),
    'No se pudieron limpiar los dispositivos inactivos.',
  );

export const enviarPrueba = (id: string, title: string, body: string) =>
  pedir('/api/notifications/send-test', {
    cuerpo: { device_id: id, title, body },
    siSeNiega: 'No se pudo enviar la notificación',
  });
