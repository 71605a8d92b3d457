import type { ComponentProps } from 'react'

interface FileInputProps extends Omit<ComponentProps<'input'>, 'type' | 'onChange'> {
  onFile: (file: File) => void
}

/** Asks for a file, also for the same one again. */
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
