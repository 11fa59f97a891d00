// Prints how long building, checking and opening pages takes. Judging the figures is up to the reader.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { measureBuilding } from './measure/building.mts';

const site = mkdtempSync(join(tmpdir(), 'site-'));
process.env.SITIO = site;
process.env.TZ = 'America/Mexico_City'; // of the schools

try {
  if (!process.argv.includes('--paginas')) await measureBuilding(site);
  spawnSync(process.execPath, ['--import', 'tsx', 'build/build.mts'], { stdio: 'ignore' });
  const { measureOnAPhone } = await import('./measure/on-a-phone.mts'); // the server reads the folder's name when it loads
  await measureOnAPhone();
  const { measureFirstHour } = await import('./measure/first-hour.mts');
  await measureFirstHour();
} finally {
  rmSync(site, { recursive: true });
}
process.exit();
