// Gives module tests, which run on all processors at once, more time for a condition than the library's own second, and
// each of them a clock that goes.
import { afterEach, vi } from 'vitest';

const PATIENCE_MS = 15_000;

const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options = PATIENCE_MS) => waitFor(callback, options);
vi.waitUntil = (callback, options = PATIENCE_MS) => waitUntil(callback, options);

afterEach(() => void vi.useRealTimers());
