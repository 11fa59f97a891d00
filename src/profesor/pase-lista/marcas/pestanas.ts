// Shares marks between the browser's tabs that have the same class open. The tab in which a mark was made saves it.
import { state } from '../estado';
import { actualizarAlumnos } from '../filas/lista';
import { sesionAbierta } from '../sesion';
import { asentar } from './entrega';

let canal: BroadcastChannel | undefined;

const marcasDeAqui = () => ({
  idClase: sesionAbierta()?.idClase,
  fecha: sesionAbierta()?.fecha,
  asistencias: Object.entries(state.asistenciaModificada).map(([id_alumnado, estado]) => ({
    id_alumnado,
    estado,
    timestamp_captura: state.marcadaEn[id_alumnado] ?? Date.now(),
  })),
});

export const contarAPestanas = (): void => canal?.postMessage(marcasDeAqui());

export function seguirOtrasPestanas(): void {
  canal = new BroadcastChannel('tesmor-pase-lista');
  canal.onmessage = ({ data }: MessageEvent<ReturnType<typeof marcasDeAqui>>) => {
    const sesion = sesionAbierta();
    if (!sesion || sesion.idClase !== data.idClase || sesion.fecha !== data.fecha) return;
    for (const { id_alumnado, timestamp_captura } of data.asistencias) {
      delete state.asistenciaModificada[id_alumnado];
      state.marcadaEn[id_alumnado] = timestamp_captura;
    }
    void asentar(sesion, data);
    actualizarAlumnos();
  };
}
