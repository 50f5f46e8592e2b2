using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>The base that has been loaded: its main building at its present level, as element and as number.</summary>
public readonly record struct EventArgs_LoadBase(eMapMode mode, int base_id, int base_lv);
