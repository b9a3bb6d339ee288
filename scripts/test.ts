import { spawn } from 'node:child_process'

/** Runs a command; what it prints is held back, so that stages side by side don't talk over each other. */
function stage(command: string, { isLive = false } = {}): Promise<boolean> {
  const start = Date.now()
  const child = spawn(command, { shell: true, stdio: isLive ? 'inherit' : ['ignore', 'pipe', 'pipe'] })
  const output: Buffer[] = []
  for (const stream of [child.stdout, child.stderr]) stream?.on('data', (part: Buffer) => output.push(part))
  return new Promise((resolve) =>
    child.once('close', (status) => {
      if (status !== 0) process.stdout.write(Buffer.concat(output))
      summary.push(`${status === 0 ? 'passed' : 'FAILED'}  ${command} (${Math.round((Date.now() - start) / 1000)} s)`)
      console.log(summary.at(-1))
      resolve(status === 0)
    }),
  )
}

const summary: string[] = []
const allPass = async (...stages: Promise<boolean>[]) => (await Promise.all(stages)).every(Boolean)

// What only computes takes all cores first; what waits for clocks comes when they are free again.
// The journeys end by naming as "flaky" each that needed its second try.
console.log('Types, style and builds…')
const isSound =
  (await allPass(
    stage('npm run types'),
    stage('npm run lint'),
    ...['web', 'kit', 'android'].map((name) => stage(`npm run build -- ${name}`)),
  )) && (await allPass(stage('npm run units -- --maxWorkers=35%'), stage('npm run journeys -- --built --retries=1', { isLive: true })))

console.log(`\n${summary.join('\n')}`)
process.exitCode = isSound ? 0 : 1
