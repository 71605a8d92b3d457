import tailwindcss from '@tailwindcss/vite'
import { tanstackStart } from '@tanstack/react-start/plugin/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { hostPlugin } from './host/vitePlugin.ts'

export default defineConfig({
  envPrefix: 'ZORBO_',
  // Vite's default targets get newer over time: the game's styles would then fail in the oldest of these browsers.
  build: { target: ['chrome111', 'edge111', 'firefox114', 'safari16.4', 'ios16.4'] },
  plugins: [hostPlugin(), tailwindcss(), tanstackStart(), react()],
})
