import { trilingual } from '#shell/languages.ts'

export const dailyTexts = {
  title: trilingual('Prêmios diários', 'Daily rewards', 'Premios diarios'),
  available: trilingual('Disponível', 'Available', 'Disponible'),
  tomorrow: trilingual('Amanhã', 'Tomorrow', 'Mañana'),
  // `{c}` is replaced with the week's number, `{d}` with the day's.
  week: trilingual('Semana {c} · Dia {d} de 7', 'Week {c} · Day {d} of 7', 'Semana {c} · Día {d} de 7'),
  weekDone: trilingual(
    'Semana concluída! O próximo ciclo começa amanhã.',
    'Week complete! The next cycle starts tomorrow.',
    '¡Semana completada! El próximo ciclo comienza mañana.',
  ),
  // `{k}` is replaced with the number of the next piece.
  piece: trilingual(
    'peça {k} de 4 do conjunto do mês. A cada 7 visitas, uma peça nova; dias perdidos não apagam seu progresso.',
    "piece {k} of 4 of this month's set. Every 7 visits, a new piece; missed days never erase your progress.",
    'pieza {k} de 4 del conjunto del mes. Cada 7 visitas, una pieza nueva; los días perdidos no borran tu progreso.',
  ),
  day: trilingual('Dia', 'Day', 'Día'),
  grandPrize: trilingual('Dia 7 · Grande prêmio', 'Day 7 · Grand prize', 'Día 7 · Gran premio'),
  claimed: trilingual('Prêmio resgatado!', 'Reward claimed!', '¡Premio recibido!'),
  duplicate: trilingual(
    'Item repetido convertido em moedas.',
    'Duplicate converted into currency.',
    'Objeto repetido convertido en monedas.',
  ),
  next: trilingual('Continuar', 'Continue', 'Continuar'),
  claim: trilingual('Resgatar prêmio', 'Claim reward', 'Canjear premio'),
  comeBack: trilingual('Volte amanhã', 'Come back tomorrow', 'Vuelve mañana'),
}
