import { esTelefono } from '../../../src/runtime/formato/telefono';
import { revisarNueva } from '../../acceso/contrasenas';
import { exigirLibre } from '../../acceso/cuentas';
import { sesionDe } from '../../acceso/identidad';
import { cambiarConPin, enviarPin, exigirClaveParaCorreo, exigirContrasena } from '../../acceso/pin';
import type { Area } from '../../area';
import { exito, Rechazo } from '../../respuestas';
import { solicitarBaja } from '../../tienda/personas/bajas';
import { ponerContrasena } from '../../tienda/personas/cuentas';
import { vistaCuentaAlumno } from '../../vistas/alumno';
import { esCorreo, exigir, textoDe } from '../leer';

export const cuentaAlumno: Area = (escuela) => {
  const { ruta, tienda, codigos, llavero, sesiones } = escuela;
  ruta('GET', '/api/alumno-config/perfil', 'alumno', ({ quien }) => ({
    success: true,
    perfil: vistaCuentaAlumno(tienda, quien.persona, llavero.de(quien)),
  }));

  ruta('PUT', '/api/alumno-config/contacto', 'alumno', ({ quien, cuerpo }) => {
    const [correo, telefono] = [textoDe(cuerpo.email), textoDe(cuerpo.telefono)];
    exigir(esCorreo(correo), 'El correo electrónico no es válido.');
    const { Correo_Alu, Telefono_Alu } = quien.persona;
    exigir(!telefono || telefono === Telefono_Alu || esTelefono(telefono), 'El teléfono debe tener 10 dígitos.');
    exigirClaveParaCorreo(escuela, quien, correo, cuerpo);
    // What he has shared with a brother since the first access stays.
    const ocupado = correo !== Correo_Alu && tienda.cuentaDe(correo, 'alumno', 'tutor', 'profesor', 'personal');
    if (ocupado && ocupado !== quien) throw new Rechazo('CONFLICTO', 'Este correo ya está registrado en otra cuenta.');
    exigirLibre(tienda, 'alumno', quien, telefono === Telefono_Alu ? '' : telefono);
    Object.assign(quien.persona, { Correo_Alu: correo, Telefono_Alu: telefono });
    return exito('Tus datos de contacto fueron actualizados.');
  });

  ruta('POST', '/api/alumno-config/foto', 'alumno', ({ quien, cuerpo }) => {
    const foto = textoDe(cuerpo.foto);
    exigir(/^data:image\/(jpeg|png|webp);base64,[\w+/=]+$/.test(foto), 'La fotografía no es una imagen válida.');
    if (quien.usuario === 'alumno.riesgo')
      throw new Rechazo('CONFLICTO', 'La fotografía no cumple con el uniforme de gala. Tómala de nuevo.');
    quien.persona.Foto = foto;
    return exito('Tu fotografía fue actualizada.');
  });

  ruta('DELETE', '/api/alumno-config/biometria', 'alumno', ({ quien }) => {
    llavero.olvidar(quien);
    return exito('Tu dispositivo fue desvinculado.');
  });

  ruta('POST', '/api/alumno-config/cambiar-password', 'alumno', ({ quien, cuerpo, peticion }) => {
    const nueva = String(cuerpo.newPassword ?? '');
    exigirContrasena(escuela, quien, cuerpo.currentPassword, 'Tu contraseña actual no es correcta.');
    revisarNueva(quien, nueva);
    ponerContrasena(quien, nueva, sesionDe(sesiones, peticion));
    return exito('Tu contraseña fue actualizada.');
  });

  ruta('POST', '/api/auth-alumno/cambiar-password/solicitar-pin', 'alumno', ({ quien }) =>
    exito(`Enviamos un PIN de seguridad a ${enviarPin(codigos, quien)}.`),
  );
  ruta('POST', '/api/auth-alumno/cambiar-password/confirmar', 'alumno', (pedida) => {
    cambiarConPin(escuela, pedida.quien, pedida);
    return exito('Tu contraseña fue actualizada.');
  });

  ruta('POST', '/api/alumno-config/solicitar-baja', 'alumno', ({ quien, cuerpo }) => {
    solicitarBaja(tienda, quien, textoDe(cuerpo.motivo));
    return exito('Tu solicitud fue enviada. El plantel te contactará para confirmarla.');
  });
};
