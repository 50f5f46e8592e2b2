using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Rankings;

/// <summary>Tells that a battle has moved the player up or down in the season.</summary>
public sealed class DraskUpSeasonLevelScript : Component
{
    /// <summary>A moment to look at it, before a touch meant for something else closes it.</summary>
    private const float SecondsToLook = 2;

    public DraskSeasonLevelScript? mSeasonLevel;
    public Motion? mRoot;
    public Label? mLableText;

    private bool bIsCanClose;

    public void Open(int iSeasonPoints, bool isUpLevel)
    {
        mSeasonLevel.IfExists()?.SetDisplay(iSeasonPoints, true, isUpLevel ? 1 : 0);
        mRoot.IfExists()?.Play("OpenWindow");
        mLableText.IfExists()?.Text = LocManager.GetInstance().GetText(isUpLevel ? enLanguage.KEY_SEGCHG_RANKUP : enLanguage.KEY_SEGCHG_RANKDOWN);
        After(SecondsToLook, SetCloseValue, realTime: true);
    }

    public void OnCloseEvent()
    {
        if (bIsCanClose)
        {
            DraskUpSeasonLevelSgl.PopHidden();
        }
    }

    private void SetCloseValue() => bIsCanClose = true;
}

[Screen("UpSeasonLevel", enFuncName.enFuncName_DraskUpSeasonLevel, isPopUp: true)]
public sealed class DraskUpSeasonLevelSgl : ScreenSgl<DraskUpSeasonLevelSgl, DraskUpSeasonLevelScript>
{
    public void Open(int iSeasonPoints, bool isUpLevel) => Show()?.Open(iSeasonPoints, isUpLevel);

    /// <summary>Opens when a battle has led to another level.</summary>
    public static void Tell(int pointsBefore, int pointsNow)
    {
        var seasons = PlayerFactory.GetInstance();
        var (before, now) = (seasons.GetPlayerSeasonPointLevelByNum(pointsBefore), seasons.GetPlayerSeasonPointLevelByNum(pointsNow));
        if (before != now)
        {
            GetInstance().Open(pointsNow, isUpLevel: before < now);
        }
    }

    protected override void Destroyed()
    {
        UIRoots.SetCamera(UIRoots.PopUps, false);
        base.Destroyed();
    }
}
