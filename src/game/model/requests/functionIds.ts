/** The ids of the game's server functions. They are the same for every build and host. */
export const gameFunctionIds = {
  submitScore: 'd2cf00dd2df869206d1c89c6955802d781543a7ed2b8d028679816c0bacb8106',
  listRanking: '58094e9979efc465c70b5f00b1f7847c9bdb4c6d90fa6d08284719d691ac6d2d',
  deleteRankEntry: '227c3e0a501196bbfc5b8798d63bf84e8a8f70882514ba083411686a3b4b3697',
  reserveRankingTickets: 'c96ec2c7cb94be788953db4ff66227c0e254550e333c2bfecf6d7261c062625d',
  reserveRankingTicket: 'ce34a86d6d42b3f3daff4a15f9e53aed20628fe5043ee1b79034d1972b696722',
  reportPlayer: '82b653760e1fff2920b538972c4c3bffc78b11cad4a6c6f7c4fa5bf7cef5f36d',
  applySyncBatch: 'bff776646ed0e36b3e2fb3075d0b60c7ffd3221fad73e3a395fa66d1af94211d',
  saveBackup: '42962cad7e2a963e678bf371b2b03df36946e68b24549fb5c834083a73cf94d5',
  restoreBackup: 'ac36f0749eff9d1380aacfb4f5a516b81f0acbf9a787c21a81ece8ae0b2ebcb2',
  supportLastTicket: 'e50311439c272ab0f568c46004993e6422073b59a0d59705abf36b5d5b8e19d2',
  openSupportTicket: '4c477d05e8b1c4c6b6f5823cbdb7dfa677806e146bd2c58dd5dd82f6e9253616',
  markSupportReplySeen: 'e7725b39b47c0303ab10dfaac720fd46d30f14250f8bc014deea25e5c91515d8',
  deleteAccount: '27301031363e284184ead21ac910c33ebfbe9159435c975f26319c6a65fade88',
} as const
