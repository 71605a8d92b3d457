// npm skips native packages that need a newer Node than the one it runs under. The project's own Node will run them,
// so npm gets to see that version.
const { optionalDependencies } = require('../package.json')
if (Number.parseInt(process.versions.node, 10) < 24) {
  Object.defineProperty(process, 'version', { value: `v${optionalDependencies.node}` })
}
