/** Shades of each kind of sphere, from the light centre to the dark edge. `glow` is red, green and blue. */
export const PALETA = {
  sapphire: {
    core: '#ffffff',
    inner: '#93c5fd',
    mid: '#2563eb',
    deep: '#1d4ed8',
    shadow: '#1e3a8a',
    glow: '37, 99, 235',
  },
  cyan: {
    core: '#ffffff',
    inner: '#7dd3fc',
    mid: '#0284c7',
    deep: '#0369a1',
    shadow: '#075985',
    glow: '2, 132, 199',
  },
  cobalt: {
    core: '#ffffff',
    inner: '#a5b4fc',
    mid: '#4f46e5',
    deep: '#4338ca',
    shadow: '#312e81',
    glow: '79, 70, 229',
  },
  gold: {
    core: '#ffffff',
    inner: '#fef08a',
    mid: '#d97706',
    deep: '#b45309',
    shadow: '#78350f',
    glow: '217, 119, 6',
  },
};

export type ClaseDeAtomo = keyof typeof PALETA;

export const CLASES_DE_ATOMO = Object.keys(PALETA) as ClaseDeAtomo[];
