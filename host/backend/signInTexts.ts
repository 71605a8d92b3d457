import { trilingual } from '#shell/languages.ts'

/** The texts of the pages on which people sign in. */
export const labels = {
  signIn: trilingual('Entrar no ZorboTest', 'Sign in to ZorboTest', 'Entrar en ZorboTest'),
  hint: trilingual(
    'A conta do ZorboTest tem senha própria. Não use a da sua conta Google.',
    'Your ZorboTest account has a password of its own. Don’t use your Google password.',
    'La cuenta de ZorboTest tiene su propia contraseña. No uses la de tu cuenta de Google.',
  ),
  email: trilingual('E-mail', 'Email', 'Correo'),
  password: trilingual(
    'Senha (8 caracteres ou mais)',
    'Password (8 characters or more)',
    'Contraseña (8 caracteres o más)',
  ),
  enter: trilingual('Entrar', 'Sign in', 'Entrar'),
  create: trilingual('Criar conta', 'Create account', 'Crear cuenta'),
  forgotten: trilingual('Esqueci minha senha', 'I forgot my password', 'Olvidé mi contraseña'),
  recover: trilingual('Recuperar senha', 'Recover your password', 'Recuperar contraseña'),
  send: trilingual('Enviar link', 'Send link', 'Enviar enlace'),
  back: trilingual('Voltar para entrar', 'Back to sign-in', 'Volver para entrar'),
  newTitle: trilingual('Nova senha', 'New password', 'Nueva contraseña'),
  newPassword: trilingual(
    'Nova senha (8 caracteres ou mais)',
    'New password (8 characters or more)',
    'Nueva contraseña (8 caracteres o más)',
  ),
  save: trilingual('Salvar senha', 'Save password', 'Guardar contraseña'),
  or: trilingual('ou com e-mail e senha', 'or with email and password', 'o con correo y contraseña'),
  again: trilingual('Tentar de novo', 'Try again', 'Intentar de nuevo'),
  google: trilingual('Entrar com Google', 'Sign in with Google', 'Entrar con Google'),
}

/** What a page says about the last request. */
export const messages = {
  sent: trilingual(
    'Se o e-mail existir, você receberá um link para criar nova senha.',
    'If the email address exists, you’ll receive a link to create a new password.',
    'Si el correo existe, recibirás un enlace para crear una nueva contraseña.',
  ),
  wrong: trilingual(
    'Confira o e-mail e a senha, ou crie uma conta.',
    'Check your email address and password, or create an account.',
    'Revisa el correo y la contraseña, o crea una cuenta.',
  ),
  /** The player wanted a new account, but the address has one with another password. */
  taken: trilingual(
    'Este e-mail já tem uma conta. Entre nela.',
    'This email address already has an account. Sign in to it instead.',
    'Este correo ya tiene una cuenta. Entra en ella.',
  ),
  expired: trilingual(
    'Link inválido ou expirado. Peça um novo.',
    'This link is invalid or has expired. Ask for a new one.',
    'El enlace no es válido o ha caducado. Pide uno nuevo.',
  ),
  unfinished: trilingual(
    'O login com o Google não foi concluído.',
    'The Google sign-in wasn’t completed.',
    'El inicio de sesión con Google no se completó.',
  ),
  unverified: trilingual(
    'O Google ainda não verificou o e-mail da sua conta.',
    'Google hasn’t verified your account’s email address yet.',
    'Google aún no ha verificado el correo de tu cuenta.',
  ),
  needsPassword: trilingual(
    'A conta com o seu e-mail do Google só abre com a senha.',
    'The account with your Google email address only opens with its password.',
    'La cuenta con tu correo de Google solo se abre con su contraseña.',
  ),
  blocked: trilingual(
    'O seu navegador está bloqueando os dados deste site. Permita os cookies e entre de novo.',
    'Your browser blocks this site’s data. Allow cookies, then sign in again.',
    'Tu navegador bloquea los datos de este sitio. Permite las cookies y entra de nuevo.',
  ),
  /** The link leads to a page that doesn't exist, or that the host's settings have turned off. */
  missing: trilingual(
    'Este link não funciona mais. Entre por aqui.',
    'This link no longer works. Sign in here.',
    'Este enlace ya no funciona. Entra por aquí.',
  ),
  elsewhere: trilingual(
    'Entre por aqui: o pedido veio de outro site.',
    'Sign in here: the request came from another site.',
    'Entra por aquí: la solicitud vino de otro sitio.',
  ),
  tooMany: trilingual(
    'Muitas tentativas. Espere dez minutos e tente de novo.',
    'Too many attempts. Wait ten minutes and try again.',
    'Demasiados intentos. Espera diez minutos e inténtalo de nuevo.',
  ),
  busy: trilingual(
    'O site está muito ocupado agora. Espere um minuto e tente de novo.',
    'The site is very busy right now. Wait a minute and try again.',
    'El sitio está muy ocupado ahora. Espera un minuto e inténtalo de nuevo.',
  ),
  failed: trilingual(
    'O site está com um problema. Tente de novo mais tarde.',
    'The site has a problem right now. Try again later.',
    'El sitio tiene un problema. Inténtalo de nuevo más tarde.',
  ),
}
export type Message = keyof typeof messages

/** The messages that the sign-in page shows if its URL names them: why another page led here. */
export const signInProblems = ['unfinished', 'unverified', 'needsPassword', 'blocked', 'missing'] as const
export type SignInProblem = (typeof signInProblems)[number]

/** The status of a response with each message. */
export const statuses: Record<Message, number> = {
  sent: 200,
  wrong: 400,
  taken: 400,
  expired: 400,
  unfinished: 400,
  unverified: 403,
  needsPassword: 403,
  blocked: 400,
  missing: 404,
  elsewhere: 403,
  tooMany: 429,
  busy: 503,
  failed: 500,
}
