using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>Friends and clan mates who fight right now, and can be watched.</summary>
public sealed class FightsNow : Component
{
    public Template? mItem;
    public SceneObject? mContainer;

    private readonly List<string> _shown = [];

    /// <summary>As rooms, they stay while nothing has changed.</summary>
    public void SetDisplay(List<WatchSuggestPlayer> fighters)
    {
        Object.Active = fighters.Count > 0;
        var ids = fighters.Select(fighter => fighter.strUUID);
        if (mContainer.Exists() && !_shown.SequenceEqual(ids))
        {
            _shown.Clear();
            _shown.AddRange(ids);
            mContainer.DestroyChildren();
            foreach (var fighter in fighters)
            {
                mItem?.Create(mContainer)?.Get<FightNowItem>()?.SetDisplay(fighter);
            }
        }
    }
}

/// <summary>Somebody who fights, with an eye that shows his battle.</summary>
public sealed class FightNowItem : Component
{
    public UITextureInfo? mHead;
    public Label? mName;
    public Label? mKind;

    private string _player = "";

    public void SetDisplay(WatchSuggestPlayer fighter)
    {
        _player = fighter.strUUID;
        mHead.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(Math.Max(fighter.iHeadICon, 1)));
        mName.IfExists()?.Text = fighter.strNickName;

        // What a neighbour fights is only known once somebody looks.
        var kind = BattleKinds.Of(fighter.iGameRule, fighter.iMapID)?.Name ?? 0;
        mKind.IfExists()?.Text = LocManager.GetInstance().GetText(kind);
        mKind.IfExists()?.Object.Active = kind > 0;
    }

    public void OnWatch() => FriendWays.Watch(_player);
}
