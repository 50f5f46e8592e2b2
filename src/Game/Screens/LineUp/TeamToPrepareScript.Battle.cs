using System.Globalization;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.LineUp;

/// <content>
/// From the button to the room: the line-up is kept on this machine, sent to the server if it isn't the one that the server has, and
/// only then the room is asked for.
/// </content>
public sealed partial class TeamToPrepareScript
{
    private const int LevelLineUp = 1;
    private const enLanguage RoomForMore = (enLanguage)367, AddHeroes = (enLanguage)95708, FightNow = (enLanguage)781;

    private bool _isFightNext;

    /// <summary>The player has chosen those whom the guide wanted.</summary>
    private static bool IsLesson => GuideManager.IsRunning(enGuide.GuideBattle1) || GuideManager.IsRunning(enGuide.GuideBattle2);

    public void OnBattleClick()
    {
        if (!Figures.Any())
        {
            AskForHeroes();
        }
        else if (IsFight && StillToCome > 0 && !IsLesson)
        {
            // Green is what helps, also for whoever doesn't read the question.
            StartUpBox.YesNo(RoomForMore, AddHeroes, FightNow, isLoss: true, onAnswer: isYes =>
            {
                if (isYes)
                {
                    SendRoleArmySaveRequest(isFight: true);
                }
                else
                {
                    ShowAllJobs();
                    mGrid.IfExists()?.Object.Get<ScrollView>()?.BackToStart();

                    // The second of two quick clicks would take the finger away again.
                    After((float)Gestures.DoubleTapSeconds, PointAtNextHero);
                }
            });
        }
        else
        {
            SendRoleArmySaveRequest(IsFight);
        }
    }

    /// <summary>Also leaving keeps the line-up. Somebody has to defend, so without anybody the screen stays.</summary>
    public void OnColseClick()
    {
        InfoShowSgl.Hidden();
        if (!IsFight && !Figures.Any())
        {
            AskForHeroes();
            return;
        }

        SendRoleArmySaveRequest(isFight: false);
        if (IsFight)
        {
            TeamToPrepareSgl.PopHidden();
        }
    }

    /// <summary>There may be nobody of the job that the list shows.</summary>
    private void AskForHeroes()
    {
        Feedback.Warn(TeamToPrepareSgl.NobodyChosen);
        ShowAllJobs();
    }

    /// <summary>The heroes with their places, from the front to the back.</summary>
    internal List<(TankItemInfo Hero, int Place)> GetSelectRoles()
    {
        var roles = new List<(TankItemInfo, int)>();
        for (var group = 0; group < mWeRow.Count; group++)
        {
            var row = mWeRow[mWeRow.Count - 1 - group].GetElementList();
            for (var i = 0; i < row.Count; i++)
            {
                if (row[i].Get<RoleInUIScript>()?.TankInfo is { } hero)
                {
                    roles.Add((hero, Groups * group + (row.Count == 1 ? 1 : 2 * i)));
                }
            }
        }

        return roles;
    }

    private void SendRoleArmySaveRequest(bool isFight)
    {
        if (Own.Info is not { } profile || Own.Heroes is not { } heroes
            || (IsFight && isFight && mPVELevelID >= 0 && PVEFactory.GetInstance().PvELevelItem(mPVELevelID) is null))
        {
            Feedback.Warn();
            return;
        }

        Preferences.Set($"P{profile.mUUID} selectRole_v2", string.Join('#', GetSelectRoles().Where(role => role.Hero.mTankUUID > 0)
            .Select(role => string.Create(CultureInfo.InvariantCulture, $"{role.Hero.mTankUUID}|{role.Hero.mTankID}|{role.Place}"))));
        var chosen = TankSystem.LoadSelectHero();
        var known = heroes.GetFightArmyInfoList(mSaveCommanderType);
        _isFightNext = isFight;
        if (known.Count == KnownNumbers.LineUpPlaces && known.Select(hero => hero.mTankUUID).SequenceEqual(chosen.Select(hero => hero.iTankUUID)))
        {
            HandleRoleArmySaveEvent();
        }
        else
        {
            if (isFight)
            {
                Feedback.Wait();
            }

            heroes.SendSaveTankReq(chosen, mSaveCommanderType);
        }
    }

    /// <summary>The server doesn't take the line-up. Whoever only wanted to leave isn't kept here for that.</summary>
    private void HandleRefusal()
    {
        Feedback.EndWait();
        _isFightNext = false;
        if (!IsFight)
        {
            HandleRoleArmySaveEvent();
        }
    }

    /// <summary>The server has the line-up.</summary>
    private void HandleRoleArmySaveEvent()
    {
        if (!IsFight)
        {
            // Who was quick has saved twice.
            if (UIRootCacheManager.GetInstance().Peek()?.mFunc == enFuncName.enFuncName_TeamToPrepare)
            {
                TeamToPrepareSgl.PopHidden();
            }
        }
        else if (_isFightNext)
        {
            _isFightNext = false;
            var isArena = mPVELevelID < 0;
            Own.Profile?.SendPVECreateRoomRequest(isArena ? KnownNumbers.ArenaLevel : mPVELevelID, LevelLineUp, isArena ? mData.mUUID : "");
            ZqAudioSgl.GetInstance().StopPlayVoice();
        }
    }
}
