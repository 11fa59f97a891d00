import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { formatearHora } from '../../../runtime/formato/hora';
import { unirCabeceras } from '../../../runtime/peticiones/cabeceras';
import { claveDeCambio } from '../../../runtime/peticiones/clave';
import { leerContestacion, PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { type Registro, registroDe, texto } from '../../../runtime/registro';

const DIRECCION = '/api/qr/validar-credencial-alumno';

/** Longest wait for an answer: people queue at the gate. */
const PLAZO_MS = 10_000;

function leerPaso(respuesta: Registro) {
  const alumno = registroDe(respuesta.alumno);
  return {
    nombre: texto(alumno, 'nombre') || 'Alumno Registrado',
    grupo: nombrarGrupo({ grado: texto(alumno, 'grado'), grupo: texto(alumno, 'grupo') }) || 'Alumno',
    control: texto(alumno, 'id') || '—',
    turno: texto(alumno, 'turno') || 'Matutino',
    /** Address of the picture, empty where there is none. */
    foto: texto(alumno, 'foto'),
    movimiento: texto(respuesta, 'movimiento') || 'ENTRADA',
    hora: texto(respuesta, 'hora') || formatearHora(enLaEscuela()),
    conRetardo: texto(respuesta, 'estadoHorario').includes('RETARDO'),
  };
}

export type Paso = ReturnType<typeof leerPaso>;

/** Has the server decide about a credential. It knows the staff member behind the kiosk by the cookies alone. */
export async function validarCredencial(qrData: string): Promise<Paso> {
  const llegada = await fetch(DIRECCION, {
    method: 'POST',
    headers: unirCabeceras(
      { 'Content-Type': 'application/json' },
      { 'Idempotency-Key': claveDeCambio(DIRECCION, 'POST') },
    ),
    body: JSON.stringify({ qrData, tipoMovimiento: 'ENTRADA', contexto: 'PLANTEL' }),
    signal: AbortSignal.timeout(PLAZO_MS),
  });
  const respuesta = await leerContestacion(llegada);
  if (llegada.ok && respuesta.success === true) return leerPaso(respuesta);
  throw new PeticionRechazada(texto(respuesta, 'message'), llegada.status);
}
