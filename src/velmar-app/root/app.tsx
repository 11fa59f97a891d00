export const App = () => (
  <main class="mx-auto max-w-[1200px] p-[var(--gutter)]">
    <h1 class="text-2xl">Tesmor Velmar</h1>
  </main>
);
