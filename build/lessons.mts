// Reads the online course's lessons aloud into their sound files: `npm run grabar -- 1` takes module 1's `leccion.txt`,
// in which each chapter begins with `# ` and its title. Needs espeak-ng and ffmpeg. Where a person has recorded a
// lesson, leave it alone.
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const OUT = 'public/brivanta/audio';

const run = (program: string, ...args: string[]) => execFileSync(program, args, { encoding: 'utf8' });

const secondsOf = (file: string) =>
  Number(run('ffprobe', '-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0', file));

function record(lesson: string, out: string): void {
  const folder = mkdtempSync(join(tmpdir(), 'lesson-'));
  const files: string[] = [];
  let start = 0;
  for (const chapter of lesson.split(/^# /m).slice(1)) {
    const file = join(folder, `${files.length}.wav`);
    const [title = ''] = chapter.split('\n', 1);
    execFileSync('espeak-ng', ['-v', 'es-419', '-s', '150', '-w', file], { input: chapter });
    console.log(`[${Math.floor(start)}, '${title}'],`);
    start += secondsOf(file);
    files.push(`file ${file}`);
  }
  const list = join(folder, 'list.txt');
  writeFileSync(list, files.join('\n'));
  run('ffmpeg', '-v', 'error', '-y', '-f', 'concat', '-safe', '0', '-i', list, '-ac', '1', '-b:a', '32k', out);
  console.log(`${out}: ${Math.floor(start / 60)} min ${Math.round(start % 60)} s`);
  rmSync(folder, { recursive: true });
}

mkdirSync(OUT, { recursive: true });
for (const module of process.argv.slice(2))
  record(readFileSync(`src/brivanta/modulo${module}/leccion.txt`, 'utf8'), join(OUT, `modulo${module}.mp3`));
