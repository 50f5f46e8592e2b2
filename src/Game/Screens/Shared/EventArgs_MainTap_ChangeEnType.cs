using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>The hall is to go somewhere else.</summary>
/// <param name="enShopType">The page, if it is the shop.</param>
public readonly record struct EventArgs_MainTap_ChangeEnType(enType_HomeTap enType, enMessageGetMoreType enShopType);
