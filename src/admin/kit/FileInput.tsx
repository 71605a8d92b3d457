import type { ComponentProps } from 'react'

interface FileInputProps extends Omit<ComponentProps<'input'>, 'type' | 'onChange'> {
  onFile: (file: File) => void
}

/** A file field that accepts the same file twice in a row. */
export function FileInput({ onFile, ...others }: FileInputProps) {
  return (
    <input
      {...others}
      type="file"
      onChange={(event) => {
        const [file] = event.target.files ?? []
        if (file) onFile(file)
        event.target.value = ''
      }}
    />
  )
}
