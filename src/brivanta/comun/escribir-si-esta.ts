export function escribirSiEsta(id: string, texto: string): void {
  const lugar = document.getElementById(id);
  if (lugar) lugar.textContent = texto;
}
