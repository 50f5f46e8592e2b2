using Pimm.Core;
using Pimm.Core.Events;

namespace Pimm.Game.Player;

/// <summary>The player who is logged in.</summary>
public sealed class Actor : Entity
{
    private static readonly Func<EntitySubSystem>[] s_ActorSubSystemList =
    [
        () => new TankSystem(),
        () => new ShopSystem(),
        () => new BagSystem(),
        () => new WelfareSystem(),
        () => new PlayerSystem(),
        () => new FightTeamSystem(),
        () => new RuneSystem(),
        () => new CommanderSystem(),
        () => new SkillSystem(),
        () => new PVESystem(),
        () => new MailSystem(),
        () => new TaskSystem(),
        () => new RewardSystem(),
    ];

    private PlayInfoData? mPlayInfoData = new();
    private HomeActorInfo mHomeActorInfo = new();

    public override bool Create(EntityCreateCtx createCtx)
    {
        this.Listen(DataSubSystem.EndWait);
        if (!base.Create(createCtx))
        {
            return false;
        }

        this.Listen(GlobalEventDef.EVENT_GLOBAL_MODIFY_PROPRERTY, HandleProperyModifyEvent);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, HandleProperyRefreshEvent);
        this.Listen(GlobalEventDef.EVENT_UI_STACK_CHANGE, HandleUIStackChangeEvent);
        return true;
    }

    public override void Release()
    {
        base.Release();
        mPlayInfoData = null;
    }

    /// <summary>The player's profile; null once the player has logged out.</summary>
    public PlayInfoData? GetPlayInfoData() => mPlayInfoData;

    /// <summary>Takes a new profile and tells everybody.</summary>
    public void SetPlayInfoData(PlayInfoData data)
    {
        mPlayInfoData = data;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
    }

    public HomeActorInfo GetHomeActorInfo() => mHomeActorInfo;

    public void SetHomeActorInfo(HomeActorInfo info) => mHomeActorInfo = info;

    public int GetDiamond() => mPlayInfoData?.mDiamond ?? 0;

    public int GetGold() => mPlayInfoData?.mGold ?? 0;

    public int GetCocoaBeans() => mPlayInfoData?.mCocoaBeans ?? 0;

    public int GetIron() => mPlayInfoData?.mIron ?? 0;

    public int GetSource() => mPlayInfoData?.mSource ?? 0;

    /// <summary>The accounts that have played on this machine, with the names that they had last.</summary>
    public static IReadOnlyList<(string Account, string Name)> GetNickNames() => ReadNickNames();

    /// <summary>The name that an account last had on this machine, or "".</summary>
    public string GetStrNickName(string strUserUUID) => ReadNickNames().FindLast(entry => entry.Account == strUserUUID).Name ?? "";

    public void SetStrNickName(string strUserUUID, string strNickName)
    {
        var entries = ReadNickNames();
        var place = entries.FindIndex(entry => entry.Account == strUserUUID);
        entries.RemoveAll(entry => entry.Account == strUserUUID);
        entries.Insert(place < 0 ? entries.Count : place, (strUserUUID, strNickName));
        Preferences.Set(LocalConstKey.NickNames, string.Join('#', entries.Select(entry => $"{Escape(entry.Account)}:{Escape(entry.Name)}")));
    }

    protected override IReadOnlyList<Func<EntitySubSystem>> GetSubSystemList() => s_ActorSubSystemList;

    private static List<(string Account, string Name)> ReadNickNames() =>
    [
        .. from entry in Preferences.GetString(LocalConstKey.NickNames).Split('#')
           let parts = entry.Split(':')
           where parts.Length > 1
           select (Unescape(parts[0]), Unescape(parts[1])),
    ];

    private static string Escape(string text) => text.Replace("%", "%25").Replace("#", "%23").Replace(":", "%3A");

    private static string Unescape(string text) => text.Replace("%3A", ":").Replace("%23", "#").Replace("%25", "%");

    private void HandleProperyModifyEvent(int iEventID, object? args)
    {
        if (mPlayInfoData is { } profile && args is EventArgs_RefreshProperty { mOper: OPER.OPER_ADD or OPER.OPER_PLUS } change)
        {
            var sign = change.mOper == OPER.OPER_ADD ? 1 : -1;
            profile.mDiamond += sign * change.mDiamond;
            profile.mGold += sign * change.mGold;
            profile.mCocoaBeans += sign * change.mCocoaBeans;
        }
    }

    private void HandleProperyRefreshEvent(int iEventID, object? args)
    {
        if (mPlayInfoData is { } profile && args is EventArgs_RefreshProperty now)
        {
            (profile.mDiamond, profile.mGold, profile.mCocoaBeans) = (now.mDiamond, now.mGold, now.mCocoaBeans);
        }
    }

    /// <summary>Whatever screen comes up, the hero screens look again which hero is chosen.</summary>
    private void HandleUIStackChangeEvent(int iEventID, object? args) =>
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_CMD_SELECTTANKCHANGE);
}
