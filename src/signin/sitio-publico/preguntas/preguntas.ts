import { activar, todos } from '../elegir';

/** Opens one answer at a time. */
export function prepararPreguntas(): void {
  const preguntas = todos('.faq-item');
  for (const pregunta of preguntas)
    pregunta.querySelector('.faq-question')?.addEventListener('click', () => {
      activar(preguntas, pregunta.classList.contains('active') ? undefined : pregunta);
      for (const una of preguntas)
        una.querySelector('.faq-question')?.setAttribute('aria-expanded', String(una.classList.contains('active')));
    });
}
