using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Flags, cup tiers and levels of fight teams.</summary>
public sealed class FightTeamFactory : ZqSingleton<FightTeamFactory>
{
    /// <summary>How many gifts a member may send a day.</summary>
    public const int GiftSendLimit = ClanRules.GiftsOfDay;

    private readonly Table<Rows.TeamFlagItem> mTeamFlagItemDic = new();
    private readonly Table<Rows.FightTeamCapItem> mTeamCapItemDic = new();
    private readonly Table<Rows.TeamGroupItem> mTeamGroupItemDic = new();
    private readonly Table<Rows.ChatExpressionItem> mChatExpressionItemList = new();

    public void Initlize()
    {
        mTeamFlagItemDic.Load();
        mTeamCapItemDic.Load();
        mTeamGroupItemDic.Load();
        mChatExpressionItemList.Load();
    }

    public Rows.TeamFlagItem? GetTeamFlagItem(int iFlagID) => mTeamFlagItemDic[iFlagID];

    public Rows.FightTeamCapItem? GetTeamCapItem(int iTeamCapID) => mTeamCapItemDic[iTeamCapID];

    public Rows.TeamGroupItem? GetTeamGroupItem(int iTeamLevel) => mTeamGroupItemDic[iTeamLevel];

    /// <summary>The first level that allows so many members.</summary>
    public Rows.TeamGroupItem? GetTeamGroupItemByMaxMember(int iMaxMember) =>
        mTeamGroupItemDic.FirstOrDefault(row => row.mMaxMember == iMaxMember);

    public List<Rows.TeamFlagItem> GetTeamFlagItemList() => [.. mTeamFlagItemDic];

    /// <summary>The pictures that players can put into what they write.</summary>
    public List<Rows.ChatExpressionItem> GetChatExpressionItemList() => [.. mChatExpressionItemList];

    /// <summary>What a team has gathered for its next level.</summary>
    /// <param name="iTotalGold">Gathered since its first level.</param>
    public int curUpFightTeamGold(int iFightTeamLevel, int iTotalGold)
    {
        for (var level = 1; level < iFightTeamLevel && GetTeamGroupItem(level) is { mUpCost: > 0 } row; level++)
        {
            iTotalGold -= row.mUpCost;
        }

        return iTotalGold;
    }

    /// <summary>What a rank is called; "" for none.</summary>
    public static string GetJobNameByType(TeamMemberRight rightType) => rightType switch
    {
        TeamMemberRight.en_Right_Captain => Text(1488),
        TeamMemberRight.en_Right_ViceCaptain => Text(1489),
        TeamMemberRight.en_Right_Elder => Text(1491),
        TeamMemberRight.en_Right_Member => Text(1490),
        _ => "",
    };

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";
}
