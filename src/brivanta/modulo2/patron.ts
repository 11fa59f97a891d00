import { clasificarEn } from '../comun/clasificar';

export const evaluarPatronInteractivo = clasificarEn('fbPatronSTEM', {
  bien: {
    encabezado: '¡Exacto!',
    texto:
      'Es un caso arquetípico de ausentismo selectivo STEM: el alumno ingresa al plantel físicamente pero evade deliberadamente el aula de matemáticas por frustración.',
  },
  mal: [
    {
      encabezado: 'Atención:',
      texto:
        'No es un problema de transporte ya que el registro de torniquete demuestra que el alumno sí llegó a tiempo a la escuela.',
    },
    {
      encabezado: 'Atención:',
      texto:
        'No es una racha de inasistencia ya que el alumno viene todos los días y casi no falta a sus demás clases: solo deja de entrar a Matemáticas.',
    },
  ],
});
