namespace Pimm.Game.Screens.Shared;

/// <summary>The places to which the hall leads.</summary>
public enum enType_HomeTap
{
    enType_HomeTap_Shop = 0,
    enType_HomeTap_Role = 1,
    enType_HomeTap_Battle = 2,
    enType_HomeTap_Social = 3,
    enType_HomeTap_New = 4,
    enType_HomeTap_Commander = 5,
    enType_HomeTap_Map = 6,
    enType_HomeTap_Championship = 7,
    enType_HomeTap_Null = 8,
}
