using System.Text;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Arena;

/// <summary>Another player with the line-up that defends him: somebody to attack, or somebody with whom there was a fight.</summary>
public sealed class Pimm_ArenaItem : ZqBaseCellScript
{
    private const int Fight = 94803, Ago = 1922, NoFights = 1781;

    public Label? mLabelName;
    public Label? mLabelRank;
    public Label? mLabelFightValue;
    public Sprite? mSpriteRank;
    public UITextureInfo? mTexturHead;
    public Label? mLabelScore;
    public Label? mLabelTime;
    public Label? mLabelBtn;

    /// <summary>Says below it that the fight costs nothing.</summary>
    public SceneObject? mFreeObj;

    /// <summary>Stands before the label when the fight isn't free.</summary>
    public SceneObject? mTicketObj;
    public Label? mLabelLevel;
    public SceneObject? mBtn;

    /// <summary>The player follows him.</summary>
    public SceneObject? mFollowObj;

    /// <summary>The heroes who will fight.</summary>
    public LineUpHeads? mHeroes;

    /// <summary>A new one with each filling: the line-up screen may still show the one before, and attacks whom it names.</summary>
    private ArenaTeamInfo teamData = new();
    private string mGameUUID = "";

    /// <summary>Somebody to attack.</summary>
    public void SetDisPlay(stArenaPlayerInfo data)
    {
        ShowPerson(data.iHeadId, data.strActorName, data.iPlayerLevel);
        mFollowObj.IfExists()?.Active = data.bIsFollow;
        mLabelScore.IfExists()?.Text = GameTool.Grouped(data.iValiantPoint);
        SetTeam(
            data.strActorUUID, data.strActorName, data.szTankList, data.lstDefenseTankListCommander, data.lstTankResonate,
            static (hero, place) => hero.mTankUUID == place.iTankUUID);
        ShowPrice();

        var rank = GameTool.GetInstance().GetArenaRankByScore(data.iValiantPoint);
        mLabelRank.IfExists()?.Text = GameTool.Grouped(rank);
        mSpriteRank.IfExists()?.Object.Active = rank is > 0 and < 4;
        mSpriteRank.IfExists()?.Image = rank is > 0 and < 4 ? $"ic_arena_rank_r{rank}" : null;
    }

    /// <summary>A fight that has been.</summary>
    public void SetDisPlay(stBattleHistoryInfo data)
    {
        mGameUUID = data.strGameUUID;
        var name = Encoding.UTF8.GetString(data.strActorName ?? []);
        ShowPerson(data.iHeadId, name, data.iPlayerLV);
        if (mLabelScore.Exists())
        {
            mLabelScore.Text = data.iValiantPointChange > 0 ? $"+{data.iValiantPointChange}" : $"{data.iValiantPointChange}".Replace('-', '−');
            mLabelScore.Color = Math.Sign(data.iValiantPointChange) switch { < 0 => GameTool.Missing, 0 => Color.White, _ => GameTool.Gained };
        }

        mLabelTime.IfExists()?.Text = LocManager.GetInstance().Format(Ago, GameTool.GetInstance().GetDscTimeLeft(Math.Max((int)data.iBattleLastTime, 1)));
        SetTeam(
            data.strUUID, name, data.szTankList, data.lstDefenseTankListCommander, [],
            static (hero, place) => hero.mTankID == place.iTankID);

        // Only those who came by themselves are owed something.
        mBtn.IfExists()?.Active = data.iBattleType == enBattleType.enBattleType_Passive;
        ShowPrice();
    }

    /// <summary>The next fight is free, or costs a ticket.</summary>
    public void ShowPrice()
    {
        mTicketObj.IfExists()?.Active = ArenaFights.Free < 1;
        mFreeObj.IfExists()?.Active = ArenaFights.Free > 0;
        mLabelBtn.IfExists()?.Text = ArenaFights.Free < 1 ? "1" : LocManager.GetInstance().GetText(Fight);
    }

    public void OnFight()
    {
        if (ArenaFights.AreUsedUp)
        {
            Feedback.Warn(NoFights);
        }
        else
        {
            TeamToPrepareSgl.GetInstance().Open(-1, enSaveCommanderType.enSaveCommanderType_Arena_Attack, teamData);
        }
    }

    /// <summary>Shows the fight once more.</summary>
    public void OnPlayBack()
    {
        Log.Info($"OnPlayBack{mGameUUID}");
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_GET_PLAYBACK, csGetPlayback = new() { strGameUUID = mGameUUID } });
    }

    public void OnHeadClick() => Pimm_PlayerSampleInfoSgl.GetInstance().Open(
        teamData.mUUID, Object, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_Arena);

    private void ShowPerson(int head, string name, int level)
    {
        mTexturHead.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(head == 0 ? 1 : head));
        mLabelName.IfExists()?.Text = name;
        mLabelLevel.IfExists()?.Text = GameTool.ShortLevel(level);
    }

    /// <param name="isSame">Whether this hero of the player stands in this place.</param>
    private void SetTeam(
        string uuid, string name, List<TankInfo> heroes, List<TankInfoCommander> lineUp, List<TankInfoResonate> resonating,
        Func<TankItemInfo, TankInfoCommander, bool> isSame)
    {
        var own = Own.Heroes?.GetTankItemInfoListByHeroInfo(heroes, null, uuid, resonating) ?? [];
        var team = lineUp.ConvertAll(place => own.FindLast(hero => isSame(hero, place)) ?? new());
        var fighters = team.Where(hero => hero.mTankID > 0).ToList();
        teamData = new() { mUUID = uuid, name = name, tankList = team, num = GameTool.CalculateTotleFightValue(fighters) };
        mLabelFightValue.IfExists()?.Text = GameTool.Grouped(teamData.num);
        mHeroes.IfExists()?.SetDisplay(fighters);
    }
}
