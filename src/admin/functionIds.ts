/** The ids of the panel's server functions. They are the same for every build and host. */
export const adminFunctionIds = {
  listPlayers: '12db70e2b8cfc619024d7c5fb0774d454b6ab3dd1e826542891c9926984bb52a',
  setPlayerArchived: '1ebec913528e90e95877af16ee66c802797c70bde8bcdd0f4247c2b01e0229dd',
  sendPlayerGift: 'c19f53b7db4800cd9d60d16964fba949ad221d8da9b961d30821b1db7e3d2533',
  previewDeviceMerge: '81fc45763ac6ddd707bb529f74af51d94af0e8aeedc802103eb7bd7e266863ab',
  applyDeviceMerge: 'b51326a250e66221a7005f9df608b92d90c7632e5da17dff55f29a9203698877',
  undoDeviceMerge: 'f09dd9c4768c8c48f6f43c5301a52cec79f07ec3eaee0acedd0ddb80f4dac5f2',
  listDeviceMerges: 'c86671890bfe1fcb75eb003a72da91235727accec07647eda125853f8f854a75',
  getSystemStatus: '7770eb4a14405555ccee536d60fd2acce151fb2cbd7263c1aca4f4282377667f',
  restoreConfigChannel: 'ba8a1e473156b690543bec8ab4b44996c85fc3e25131a26bc330a7d2362f699a',
} as const
