global using System.Numerics;
global using Pimm.Engine;

// Table rows and messages share names, so rows are always called Rows.TankItem.
global using Rows = Pimm.Shared.Tables;
global using Cells = Pimm.Shared.Tables.Cells;
global using enGlobal = Pimm.Shared.Tables.enGlobal;
