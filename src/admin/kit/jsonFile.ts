/** Creates a JSON file. It is indented, unless that would make it too large to import again. */
export function jsonFile(name: string, content: unknown, maxBytes: number): File {
  const fileOf = (text: string) => new File([text], name, { type: 'application/json' })
  const file = fileOf(JSON.stringify(content, null, 2))
  return file.size > maxBytes ? fileOf(JSON.stringify(content)) : file
}
