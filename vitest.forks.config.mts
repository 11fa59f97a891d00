import { defineConfig } from 'vitest/config';

// The schools' own time zone: faults of local dates stay hidden in UTC.
process.env.TZ = 'America/Mexico_City';

export default defineConfig({
  define: {
    VERSION_ICONOS: JSON.stringify('prueba'),
    NOMBRES_ICONOS: JSON.stringify('campaign check'),
    PARA_PAGINAS_DE_FUERA: 'true',
    SIN_RED: JSON.stringify({
      nombre: 'prueba',
      direcciones: { '/': ['/index.html', '/registro.html', '/v/0eefdb58cb/js/login.js'] },
    }),
    BUILT: JSON.stringify({ version: 'prueba', assets: ['./assets/app-1.js'] }),
  },
  test: {
    restoreMocks: true,
    unstubGlobals: true,
    testTimeout: 120_000, // machines are slow while others build on them
    hookTimeout: 120_000,
    projects: [
      {
        extends: true,
        test: {
          name: 'pages',
          include: ['{src,build}/**/*.test.{ts,tsx}'],
          exclude: ['**/*.server.test.ts'],
          environment: 'happy-dom',
          // Scripts and styles that a module adds to the page count as arrived.
          environmentOptions: { happyDOM: { settings: { handleDisabledFileLoadingAsSuccess: true } } },
          // Each file has a page of its own, at a fifth of the time that a process for each takes.
          pool: 'vmForks',
          setupFiles: ['fake-indexeddb/auto', './build/test-patience.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'server',
          include: ['local-server/**/*.test.ts', 'src/**/*.server.test.ts'],
          environment: 'node',
          pool: 'forks',
          // Each test opens schools of its own: a worker reads the server's modules once.
          isolate: false,
        },
      },
    ],
  },
});
