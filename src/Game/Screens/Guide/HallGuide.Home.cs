using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Guide;

/// <content>
/// What to do with the first wood: the home can grow. The finger shows the whole way there, and the next guide waits for it. Whoever does
/// something else isn't asked again.
/// </content>
public sealed partial class HallGuide
{
    private const int TapHome = 39720;

    /// <summary>How long the player sees what has come of it before the next guide begins.</summary>
    private const float SecondsAfterHome = 2;

    private static readonly Vector2 TipOfHome = new(-0.78f, 0.6f);

    private bool _leadsHome, _knowsHome;

    /// <summary>What the finger points at.</summary>
    private SceneObject? _wayHome;

    /// <summary>The home as long as it has its first level and nobody works on it.</summary>
    private static SceneObject? NewHome => Island.BaseHandler.IfExists() is { Upgrading: false, BaseParam.base_lv: 1 } home ? home.Object : null;

    /// <summary>Right after the first wood; the guide to the shop is the last moment: who has been through it is no beginner any more.</summary>
    private bool LeadsHome()
    {
        if (!_leadsHome && !_knowsHome && _now.Guide is enGuide.GuideDailyGift or enGuide.GuideShop
            && BuildingLvUpFactory.GetInstance().IsCanUpgrade(TileMapEdit.GetBlockId(NewHome)))
        {
            LetGo();
            FlyHome();
            (_leadsHome, _wayHome) = (true, null);
        }

        return _leadsHome;
    }

    private void LeadHome()
    {
        if (NewHome.IfExists() is not { } home || NextTo(home) is not { } next)
        {
            (_leadsHome, _knowsHome) = (false, true);
            PutAway();
            Guides.DoStepLater(_now.Step, SecondsAfterHome);
            return;
        }

        if (!IsFree && UIRootCacheManager.GetInstance().Peek() is null)
        {
            // Below a window there is nothing to touch. Once it has closed, the way is shown again.
            if (_wayHome.Exists())
            {
                _wayHome = null;
                PutAway();
            }
        }
        else if (next != _wayHome)
        {
            _wayHome = next;
            PutAway();
            if (next == home)
            {
                Panel.IfExists()?.PlaySampleTip(TipOfHome, LocManager.GetInstance().GetText(TapHome) ?? "", "race_5");
                Follow(home, TileMapEditorManager.getBlockCenterPos(home) - home.Position);
            }
            else
            {
                Panel.IfExists()?.PlayFingerClick(next.Position);
            }
        }
        else if (next != home)
        {
            // Buttons find their place only while they come up.
            Panel.IfExists()?.mFinger.IfExists()?.Position = next.Position;
        }
    }

    /// <summary>What to touch next for a better home. Null when the player has gone another way.</summary>
    private static SceneObject? NextTo(SceneObject home)
    {
        if (UIRootCacheManager.GetInstance().Peek() is { } screen)
        {
            return screen.mFunc == enFuncName.enFuncName_DraskBuildingInfo ? World.Find("BtnBegin") : null;
        }

        if (DraskEditMapScript.GetInstanceWithoutCreate() is { isShowBtn: true } tools)
        {
            return tools.mSelectBlockID != TileMapEdit.GetBlockId(home) ? null
                : Array.Find([tools.mBtnLvUp, tools.mCollectObjBG], static button => button.IfExists() is { IsShown: true }) ?? home;
        }

        return home;
    }
}
