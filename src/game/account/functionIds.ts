/** The addresses of the game's server functions, the same for every build and host. */
export const gameFunctionIds = {
  submitScore: 'd2cf00dd2df869206d1c89c6955802d781543a7ed2b8d028679816c0bacb8106',
  listRanking: '58094e9979efc465c70b5f00b1f7847c9bdb4c6d90fa6d08284719d691ac6d2d',
  deleteRankEntry: '227c3e0a501196bbfc5b8798d63bf84e8a8f70882514ba083411686a3b4b3697',
  reserveRankingTickets: 'c96ec2c7cb94be788953db4ff66227c0e254550e333c2bfecf6d7261c062625d',
  reserveRankingTicket: 'ce34a86d6d42b3f3daff4a15f9e53aed20628fe5043ee1b79034d1972b696722',
  reportPlayer: '82b653760e1fff2920b538972c4c3bffc78b11cad4a6c6f7c4fa5bf7cef5f36d',
  applySyncBatch: 'bff776646ed0e36b3e2fb3075d0b60c7ffd3221fad73e3a395fa66d1af94211d',
} as const
