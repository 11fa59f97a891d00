// Has the font, already on its way, ready when the page is first laid out. Found by the style sheet alone it would come
// a moment later, and everything would be laid out twice.
const enCamino = document.querySelector<HTMLLinkElement>('link[as=font]');
if (enCamino) {
  const letra = new FontFace('Atkinson Hyperlegible Next', `url(${enCamino.href})`, {
    weight: '400 700',
    display: 'swap',
  });
  document.fonts.add(letra);
  letra.load().catch(() => document.fonts.delete(letra));
}
