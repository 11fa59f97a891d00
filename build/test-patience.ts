// Gives module tests, which run on all processors at once, more time for a condition than the library's own second.
import { vi } from 'vitest';

const { waitFor } = vi;
vi.waitFor = (callback, options = 15_000) => waitFor(callback, options);
