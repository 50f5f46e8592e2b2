using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.LineUp;

/// <summary>
/// A hero that stands in a row of the line-up. The player can tap it, and carry own ones to another row: into a place that is
/// free, or onto somebody who then takes the place that was left. Both happen as soon as the pointer is there.
/// </summary>
public sealed class RoleInUIScript : DragItem, RowItem
{
    private static readonly Color Resonating = new(0, 220 / 255f, 1);

    /// <summary>What the model stands in.</summary>
    public SceneObject? mStage;

    /// <summary>On the ground, one for each side.</summary>
    public SceneObject? mFriendRing;
    public SceneObject? mFoeRing;

    public Sprite? mRace;
    public Label? mNameLabel;

    /// <summary>The light of a creature that the hero carries.</summary>
    public Sprite? mLight;

    /// <summary>Shown when the hero is good, or bad, against those opposite.</summary>
    public SceneObject? mStrong;
    public SceneObject? mWeak;

    private Vector3 vSourcePos;

    /// <summary>The figure or the row to which the pointer has come last.</summary>
    private SceneObject? _reached;

    [NotAValue]
    public bool mIsFriend { get; set; } = true;

    [NotAValue]
    public TankItemInfo? TankInfo { get; private set; }

    /// <summary>Told the hero, its row, and the figure.</summary>
    [NotAValue]
    public Action<TankItemInfo, TeamRowScript?, RoleInUIScript>? Clicked { get; set; }

    /// <summary>Told the row under the finger, and with true that the figure was let go.</summary>
    [NotAValue]
    public Action<TeamRowScript?, bool>? Moved { get; set; }

    private TeamRowScript? Row => Object.Parent.IfExists()?.Get<TeamRowScript>();

    /// <param name="iPimmLv">The level of a creature to mark when the hero brings none.</param>
    public void SetDisplay(TankItemInfo hero, int iPimmLv = 0)
    {
        TankInfo = hero;
        Interactable = mIsFriend;
        if (TankFactory.GetInstance().GetTankItem(hero.mTankID) is { } tank)
        {
            mRace.IfExists()?.Image = GameTool.GetRaceIcon(tank.mRaceType);
        }

        if (mNameLabel.Exists())
        {
            mNameLabel.Text = LocManager.GetInstance().Format(enLanguage.KEY_ROLEDETAIL_LEVEL, hero.iFightLv);
            mNameLabel.Color = hero.mIsResonate ? Resonating : Color.White;
        }

        mFriendRing.IfExists()?.Active = mIsFriend;
        mFoeRing.IfExists()?.Active = !mIsFriend;
        if (mStage.Exists())
        {
            mStage.DestroyChildren();
            var model = TankFactory.GetInstance().GetTank(hero.mTankID, hero.iCurSkin, bIsFirend: true)?.Create(mStage);
            model?.LocalAngles = new Vector3(0, mIsFriend ? 28 : 152, 0);
        }

        ShowLight(hero.mPimmList is [var creature, ..] && ElementFactory.GetInstance().ElementItem(creature.iSpriteID) is { } row ? row.mBlockLv : iPimmLv);
    }

    public void ShowMatchup(int against)
    {
        mStrong.IfExists()?.Active = against > 0;
        mWeak.IfExists()?.Active = against < 0;
    }

    public void SetPosition(Vector3 localPosition)
    {
        vSourcePos = localPosition;
        if (!IsDragged)
        {
            Object.LocalPosition = localPosition;
        }
    }

    public void OnClick()
    {
        if (TankInfo is { } hero)
        {
            Clicked?.Invoke(hero, Row, this);
        }
    }

    protected override void OnDragDropMove(Vector2 delta)
    {
        base.OnDragDropMove(delta);
        Reach(Beneath);
        if (IsDragged)
        {
            Moved?.Invoke(RowBelow(Beneath), false);
        }
    }

    protected override void OnDragDropRelease(SceneObject? surface)
    {
        Reach(surface);
        _reached = null;
        Object.LocalPosition = vSourcePos;
        Moved?.Invoke(null, true);
    }

    /// <summary>The pointer carries the figure over something. Each place is taken once, however long the pointer stays there.</summary>
    private void Reach(SceneObject? surface)
    {
        var target = RowBelow(surface);
        var reached = surface?.GetAbove<RoleInUIScript>()?.Object ?? target?.Object;
        if (reached == _reached)
        {
            return;
        }

        _reached = reached;
        var place = Object.Position;
        if (Row.IfExists() is not { } source || target is null || !Enter(source, target, surface))
        {
            return;
        }

        Object.Position = place;
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_UI_CLICK);
        if (GuideManager.IsRunning(enGuide.GuideBattle1, 4))
        {
            GuideManager.GuideStepFinish(enGuide.GuideBattle1, 4);
            LetGo();
        }
    }

    private static TeamRowScript? RowBelow(SceneObject? surface) => surface?.GetAbove<TeamRowScript>() is { bIsFriend: true } row ? row : null;

    /// <summary>Where there is no room left, and in its own row, the figure changes places with the one that it is dropped on.</summary>
    /// <returns>Whether it stands elsewhere now.</returns>
    private bool Enter(TeamRowScript source, TeamRowScript target, SceneObject? surface)
    {
        if (target != source && target.bCheckCapacity())
        {
            source.RemoveElementNoDestory(source.GetElementList().IndexOf(Object));
            return target.addRole(Object);
        }

        if (surface?.GetAbove<RoleInUIScript>() is not { } other || other == this || GuideManager.IsRunning(enGuide.GuideBattle1))
        {
            return false;
        }

        source.Swap(Object, target, other.Object);
        return true;
    }

    private void ShowLight(int level)
    {
        if (mLight.Exists())
        {
            // Two levels share a colour.
            var colors = ElementFactory.pimmColors;
            mLight.Object.Active = level > 0;
            mLight.Color = colors[Math.Clamp(level / 2, 0, colors.Count - 1)];
        }
    }
}
