// npm leaves out native parts that the Node it runs under is too old for. The project's own Node runs them, so npm
// is told that one's version.
const { optionalDependencies } = require('../package.json')
if (Number.parseInt(process.versions.node, 10) < 24) {
  Object.defineProperty(process, 'version', { value: `v${optionalDependencies.node}` })
}
