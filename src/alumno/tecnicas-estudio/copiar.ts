import { mostrarNotificacion } from '../../runtime/avisos/notificacion';

export async function copiar(texto: string, copiado: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(texto);
  } catch {
    mostrarNotificacion('No se pudo copiar. Selecciona el texto y cópialo a mano.', 'error');
    return;
  }
  mostrarNotificacion(copiado, 'success');
}

export function prepararCopias(): void {
  for (const boton of document.querySelectorAll<HTMLElement>('.btn-copy-prompt'))
    boton.addEventListener('click', () => {
      const prompt = document.getElementById(boton.dataset.target ?? '');
      if (prompt) void copiar(prompt.textContent.trim(), '¡Prompt copiado! Pégalo en tu IA favorita');
    });
}
