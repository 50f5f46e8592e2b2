global using Pimm.Shared.Rules;

// Table rows and messages share names, so only the messages are imported.
global using Rows = Pimm.Shared.Tables;
global using Award = Pimm.Shared.Tables.Award;
global using GameTables = Pimm.Shared.Tables.GameTables;
global using Cells = Pimm.Shared.Tables.Cells;
global using Prices = Pimm.Shared.Tables.Prices;
global using enGlobal = Pimm.Shared.Tables.enGlobal;
