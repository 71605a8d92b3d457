import tailwindcss from '@tailwindcss/vite'
import { tanstackStart } from '@tanstack/react-start/plugin/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { hostPlugin } from './host/vitePlugin.ts'

export default defineConfig({
  envPrefix: 'ZORBO_',
  plugins: [hostPlugin(), tailwindcss(), tanstackStart(), react()],
})
