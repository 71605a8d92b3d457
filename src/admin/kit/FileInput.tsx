import type { ComponentProps } from 'react'

interface FileInputProps extends Omit<ComponentProps<'input'>, 'type' | 'onChange'> {
  onFile: (file: File) => void
}

/** A file field that accepts the same file twice in a row. Like `Button`, it keeps the focus while it is disabled. */
export function FileInput({ onFile, disabled = false, ...others }: FileInputProps) {
  return (
    <input
      {...others}
      type="file"
      aria-disabled={disabled || undefined}
      onClick={(event) => disabled && event.preventDefault()}
      onChange={(event) => {
        const [file] = event.target.files ?? []
        if (file) onFile(file)
        event.target.value = ''
      }}
    />
  )
}
