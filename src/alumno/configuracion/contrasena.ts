import { abrirDialogo, abrirResultado } from '../../runtime/avisos/dialogo';
import { alEnviar, mensajeDe } from '../../runtime/controles';
import { botonPorId, campoPorId, escribir, porId } from '../../runtime/elementos';
import { enviarEnReposo } from '../../runtime/formulario/reposo';
import { prepararClaveVisible } from '../../signin/comun/clave/visible';
import { cambiarContrasena } from '../comun/datos/cuenta';

const RASGOS = [/^.{6}/s, /^.{8}/s, /[A-Z].*[a-z]|[a-z].*[A-Z]/s, /\d/, /[^A-Za-z\d]/];

const NIVELES = {
  Vacía: { ancho: '0%', color: 'bg-edge' },
  Débil: { ancho: '33%', color: 'bg-bad' },
  Media: { ancho: '66%', color: 'bg-warn' },
  Fuerte: { ancho: '100%', color: 'bg-ok' },
};

/** Rates how hard a password is to guess. It only informs. */
export function fuerzaDe(clave: string): keyof typeof NIVELES {
  if (!clave) return 'Vacía';
  const puntos = RASGOS.filter((rasgo) => rasgo.test(clave)).length;
  if (puntos === RASGOS.length) return 'Fuerte';
  return puntos > 2 ? 'Media' : 'Débil';
}

function medir(): void {
  const nivel = fuerzaDe(campoPorId('input-pass-nueva').value);
  const barra = porId('pass-strength-bar');
  barra.style.width = NIVELES[nivel].ancho;
  for (const { color } of Object.values(NIVELES)) barra.classList.toggle(color, color === NIVELES[nivel].color);
  escribir('pass-strength-text', nivel);
}

async function cambiar(actual: string, nueva: string): Promise<void> {
  try {
    await cambiarContrasena(actual, nueva);
    porId('form-password', HTMLFormElement).reset();
    medir();
    void abrirResultado({
      icono: 'success',
      titulo: '¡Contraseña actualizada!',
      texto: 'Tu contraseña ha sido modificada exitosamente.',
      confirmar: false,
      cierraEn: 2500,
    });
  } catch (error) {
    void abrirResultado({ icono: 'error', titulo: 'Error de contraseña', texto: mensajeDe(error) });
  }
}

function intentar() {
  const [actual = '', nueva = '', repetida] = ['actual', 'nueva', 'confirm'].map(
    (id) => campoPorId(`input-pass-${id}`).value,
  );
  if (nueva !== repetida)
    return abrirDialogo({
      icono: 'warning',
      titulo: 'Las contraseñas no coinciden',
      texto: 'Asegúrate de escribir la misma contraseña en ambos campos.',
    });
  if (nueva.length < 6)
    return abrirDialogo({
      icono: 'warning',
      titulo: 'Contraseña muy corta',
      texto: 'La nueva contraseña debe tener al menos 6 caracteres.',
    });
  const guardar = botonPorId('btn-save-password');
  return enviarEnReposo(porId('form-password'), guardar, 'Actualizando...', () => cambiar(actual, nueva));
}

export function prepararContrasena(): void {
  for (const ojo of document.querySelectorAll('.btn-toggle-pass')) prepararClaveVisible(ojo);
  campoPorId('input-pass-nueva').addEventListener('input', medir);
  alEnviar('form-password', intentar);
}
