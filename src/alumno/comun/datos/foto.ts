// The photo of the student's credential.
import type { OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { Cola } from '../../../runtime/pendientes/cola';
import { guardarPropio } from '../datos-propios';
import { actualizarPerfilGuardado, duenoDeLaSesion } from './perfil';

export const colaDeFoto = new Cola<{ foto: string }>({
  nombre: 'foto',
  clave: (dueno) => `tesmor_alumno_foto_pendiente_${dueno}`,
  dueno: duenoDeLaSesion,
  leer: ({ foto }) => (typeof foto === 'string' ? { foto } : undefined),
  peticion: ({ foto }) => ({ direccion: '/api/alumno-config/foto', cuerpo: { foto } }),
  soloLaUltima: true,
  pesada: true,
  siSeNiega: 'La escuela no aceptó la fotografía.',
  alEntregar({ foto }, dueno) {
    guardarPropio('foto', foto, dueno);
    if (dueno === duenoDeLaSesion()) actualizarPerfilGuardado({ Foto: foto });
  },
  explicar: (_, texto) => rechazada(texto),
});

export const rechazada = (texto: string): OpcionesDialogo => ({
  icono: 'error',
  titulo: 'Tu foto no fue aceptada',
  texto,
});

/** Gives the photo that still waits to be sent, if there is one. */
export function fotoPendiente(): string {
  const [ultima] = colaDeFoto.propias();
  return ultima && !ultima.negativa ? ultima.foto : '';
}
