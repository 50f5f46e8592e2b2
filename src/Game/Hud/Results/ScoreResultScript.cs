using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The cards of both players at the end of a match. Levels have none, and teams too many players.</summary>
public sealed class ScoreResultScript : Component
{
    public PlayerResultScoreShowScript? mLeftScoreShows;
    public PlayerResultScoreShowScript? mRightScoreShows;

    public void SetDisplay(CMD_GAME_FINISH_SC? data)
    {
        Object.Active = CurrentGame.Now is { mGameSecondType: not GameSecondType.GameSecondType_PVE, Kind.BringsLineUp: true };
        if (!Object.Active || data?.result is not { } result)
        {
            return;
        }

        var own = SeenPlayer.Account;
        var theirs = result.iGameResult switch
        {
            enGameResule.enGameResule_Win => enGameResule.enGameResule_Fail,
            enGameResule.enGameResule_Fail => enGameResule.enGameResule_Win,
            var same => same,
        };
        foreach (var member in data.memberList)
        {
            if (member.strUUID == own)
            {
                mLeftScoreShows.IfExists()?.SetDisplay(
                    member, result.iGameResult, result.segment?.iValiantPoint ?? TankActorManager.GetLocalPlayer()?.mLocalPlayerBase?.iValiantPoint ?? 0, 0.2f);
            }
            else
            {
                mRightScoreShows.IfExists()?.SetDisplay(member, theirs, DraskCommanderInfoScript.mEnemySeasonLevel, 0.4f);
            }
        }
    }
}

/// <summary>A player, and the stars that the battle was worth.</summary>
public sealed class PlayerResultScoreShowScript : Component
{
    private const int NoClan = 540, GaveUp = 96091;

    public SceneObject? mWinnerObj;
    public DraskSeasonLevelScript? mSeasonLevel;
    public Label? mLabelName;
    public Label? mLabelFamily;
    public Label? mLabelScore;
    public List<SceneObject> mStarObjs = [];

    public void SetDisplay(GameMemberList member, enGameResule result, int iSeasonPoints, float fDelay)
    {
        mWinnerObj.IfExists()?.Active = result == enGameResule.enGameResule_Win;
        mSeasonLevel.IfExists()?.SetDisplay(iSeasonPoints, false, 0);
        mLabelName.IfExists()?.Text = GameTool.Shorten(member.strPlayerName, longest: 7, kept: 6);
        mLabelFamily.IfExists()?.Text = member.bHasGivenUp
            ? LocManager.GetInstance().Format(GaveUp, GameTool.Shorten(member.strPlayerName, longest: 7, kept: 6))
            : member.strTeamName.Length > 0 ? member.strTeamName
            : LocManager.GetInstance().GetText(NoClan);

        // Stars are for towers. Without cards it counts who was beaten.
        var hasStars = CurrentGame.Now.Kind is { PlaysCards: true };
        mLabelScore.IfExists()?.Text = (hasStars ? member.iScore : member.iKillCount).ToString(CultureInfo.InvariantCulture);
        for (var i = 0; i < mStarObjs.Count; i++)
        {
            mStarObjs[i].Active = hasStars && i < member.iScore;
        }

        var tween = Object.Ensure<TweenScale>();
        (tween.From, tween.To, tween.Duration, tween.Delay) = (Vector3.Zero, Vector3.One, 0.2f, fDelay);
        tween.Restart();
    }
}
