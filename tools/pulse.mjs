// Runs beside work that may keep the main thread busy for minutes, and shows that it goes on.
import { writeFileSync } from 'node:fs';
import { workerData as lockFile } from 'node:worker_threads';

setInterval(() => writeFileSync(lockFile, String(Date.now())), 500);
