export async function documentoAnalizado(): Promise<void> {
  if (document.readyState !== 'loading') return;
  await new Promise((listo) => document.addEventListener('DOMContentLoaded', listo, { once: true }));
}
