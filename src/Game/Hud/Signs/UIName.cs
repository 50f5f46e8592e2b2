using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// Level, hit points and anger over a tank; where everybody has one hero, it says whose he is. The tank moves, shows and hides its plate.
/// Its numbers jump off one after the other, so that a salvo can be read.
/// </summary>
public sealed class UIName : Component, IFollowsWorld, INamePlate
{
    private const float FullAnger = 100;
    private const int LongestName = 12;

    private static readonly Color OwnName = new(1, 0.886f, 0.47f);

    private static readonly Color Green = new(0.45f, 0.93f, 0.35f), Blue = new(0.36f, 0.7f, 1), Red = new(1, 0.4f, 0.3f);

    /// <summary>The bar at the upper edge: half its width and its height, with room for half a plate.</summary>
    private const float HalfTopBar = 370, TopBar = 112;

    /// <summary>That of a boss hangs below it.</summary>
    private const float BossBar = 56;

    /// <summary>The arrow or crown over the plate, which stays below that bar, too.</summary>
    private const float Arrow = 34;

    public UIHp? mHp;
    public ProgressBar? mSkillProgressBar;
    public SceneObject? m_Root;
    public Label? mLevel;

    /// <summary>Leads the player to his own tank.</summary>
    public SceneObject? mArrow;

    /// <summary>Around the hit points of the player's own tank.</summary>
    public SceneObject? mFrame;

    /// <summary>Over a boss who is a player, also in place of the arrow.</summary>
    public SceneObject? mCrown;

    /// <summary>Beside the hit points of somebody who has lived for long. Its colour tells how long.</summary>
    public Sprite? mLiveStar;

    /// <summary>Seconds between two numbers.</summary>
    public float jumpDisposeTime = 0.2f;

    private readonly Queue<JumpNumData> mQueue = [];
    private float currentJumpDisposeTime;
    private TankActor? mTankActor;
    private float _topBar = TopBar;
    private bool _isPlaced;
    private bool _isOwn;

    private static bool HasBossBar => CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_BossFight
        || PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID) is { Kind: enPVEType.emPVETeamBoss or enPVEType.emPVEExoticBoss };

    /// <summary>It belongs to the player's own tank.</summary>
    [NotAValue]
    public bool mLocal { get; private set; }

    [NotAValue]
    public RoomSide mSide { get; private set; }

    [NotAValue]
    public int mHandleID { get; private set; }

    [NotAValue]
    public bool IsBoss { get; set; }

    public void SetHandleID(int iHandle)
    {
        mHandleID = iHandle;
        mTankActor = TankActorManager.GetPlayer(iHandle);
    }

    public void SetSide(RoomSide iSide) => mSide = iSide;

    public void SetDisplay(TankActor tankActor, bool bLocal)
    {
        mTankActor = mTankActor.IfExists() ?? tankActor;
        mLocal = bLocal;
        _topBar = HasBossBar ? TopBar + BossBar : TopBar;
        ShowOwner(tankActor);
        if (bLocal)
        {
            Object.Active = true;
        }
        else if (TankActor.IsTeamGame)
        {
            ShowSide(TankActorManager.GetLocalPlayer()?.GetRoomSide() == mSide);
        }
        else if (!tankActor.mNPC)
        {
            // Everybody fights for himself.
            ShowSide(isFriend: tankActor.mLocalPlayer);
        }
        else
        {
            ShowSideOfNpc(tankActor);
        }
    }

    public void MoveTo(Vector3 screenPoint)
    {
        var place = BelowTopBar(Interface.ToWorld(new Vector2(screenPoint.X, screenPoint.Y)) with { Z = Object.Position.Z });
        if (_isPlaced)
        {
            Object.Position = place;
        }
        else
        {
            // It must not glide there from where it was hidden.
            Object.JumpTo(place);
            _isPlaced = true;
        }
    }

    public void SetHpChange(enClientAtt attType, TankActor tankActor)
    {
        mTankActor = tankActor;
        mHp.IfExists()?.SetDisplay(tankActor, attType);
    }

    public void RetHp()
    {
        if (mTankActor.Exists())
        {
            mTankActor.SetHP(0, enClientAtt.enClientAtt_HP);
            mHp.IfExists()?.SetDisplay(mTankActor, enClientAtt.enClientAtt_HP);
        }
    }

    public void SetHpShow(bool bShow) => mHp.IfExists()?.Object.Active = bShow;

    public void SetRootActive(bool bActive) => m_Root.IfExists()?.Active = bActive;

    public void AddTip(JumpNumType type, int value, int fDelayTime, int fDuration) =>
        AddJumpNumTaskCallBack(new JumpNumData(type, UIHp.TextOf(value), Object.Position, fDelayTime, fDuration));

    /// <summary>A number after a pause jumps off at once: the tank may not live to see the next frame.</summary>
    public void AddJumpNumTaskCallBack(JumpNumData data)
    {
        mQueue.Enqueue(data);
        PlayNext();
        if (!Object.IsShown)
        {
            mQueue.Clear();
        }
    }

    /// <summary>Hides the player's own plate after a while.</summary>
    public void WaitTime(float fSeconds) => After(fSeconds, () =>
    {
        if (mLocal)
        {
            Object.Active = false;
        }
    });

    protected override void Created() => mHp.IfExists()?.mAddJumpNumTask = AddJumpNumTaskCallBack;

    /// <summary>Nobody wants to read old numbers when the tank is seen again.</summary>
    protected override void SwitchedOff()
    {
        _isPlaced = false;
        mQueue.Clear();
    }

    protected override void EachFrame()
    {
        if (!mTankActor.Exists() && mHandleID > 0)
        {
            mTankActor = TankActorManager.GetPlayer(mHandleID);
        }

        if (mTankActor.Exists())
        {
            if (mTankActor.mNPC)
            {
                ShowSideOfNpc(mTankActor);
            }

            mSkillProgressBar.IfExists()?.Value = mTankActor.GetAnger() / FullAnger;
            ShowLiveState(mTankActor.GetLiveFlag());
        }

        currentJumpDisposeTime += Clock.FrameTime;
        PlayNext();
        mFrame.IfExists()?.Active = _isOwn && mHp.IfExists() is { Object.Active: true };
        mArrow.IfExists()?.Active = _isOwn && !IsBoss;
        mCrown.IfExists()?.Active = IsBoss;
    }

    private void ShowOwner(TankActor tank)
    {
        var isOwned = CurrentGame.Now is { mPVEFight: false, Kind.BringsLineUp: false } && !tank.mNPC;
        _isOwn = isOwned && tank.mLocalPlayer;
        if (mLevel.Exists())
        {
            // Where there are cards, the towers and crystals of both sides are alike.
            var isBuilding = UIBattle.HasCards && TankFactory.GetInstance().GetTankItem(tank.mTankID) is { mIsHero: 0 };
            mLevel.Text = isOwned ? GameTool.Shorten(tank.GetName(), LongestName, LongestName) : isBuilding ? "" : GameTool.ShortLevel(tank.mTankLevel);
            mLevel.Color = _isOwn ? OwnName : mLevel.Color;
        }
    }

    private void ShowLiveState(enLiveState state)
    {
        if (mLiveStar.Exists())
        {
            mLiveStar.Object.Active = state != enLiveState.enLiveState_NULL && mHp.IfExists() is { Object.Active: true };
            mLiveStar.Color = state switch
            {
                enLiveState.enLiveState_Green => Green,
                enLiveState.enLiveState_Blue => Blue,
                _ => Red,
            };
        }
    }

    /// <summary>A plate rather lies on its tank than under the bar.</summary>
    private Vector3 BelowTopBar(Vector3 place)
    {
        if (!Object.Parent.Exists())
        {
            return place;
        }

        var (seen, highest) = (Object.Parent.ToLocal(place), (Interface.Height / 2) - _topBar - (_isOwn || IsBoss ? Arrow : 0));
        return Math.Abs(seen.X) < HalfTopBar && seen.Y > highest ? Object.Parent.ToWorld(seen with { Y = highest }) : place;
    }

    private void PlayNext()
    {
        if (currentJumpDisposeTime > jumpDisposeTime && mQueue.TryDequeue(out var next))
        {
            currentJumpDisposeTime = 0;
            JumpNumManager.GetInstance().PlayJumpNum(next);
        }
    }

    private void ShowSideOfNpc(TankActor npc)
    {
        if (TankActorManager.GetLocalPlayer() is { } player)
        {
            ShowSide(player.IsFriend(npc, npc.mNPCSide));
        }
    }

    private void ShowSide(bool isFriend)
    {
        if (!mHp.Exists())
        {
            return;
        }

        if (isFriend)
        {
            mHp.SetAttack();
        }
        else
        {
            mHp.SetTarget();
        }
    }
}
