using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Stages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Who fights whom, at the upper edge, and how both sides do.</summary>
public sealed class DraskCommanderInfoScript : Component
{
    private const int LongestName = 12;
    private const int Whole = 100;

    private static readonly Static<int> EnemySeasonLevel = new(() => 0);

    public Label? mLabelNameLeft;
    public Label? mLabelNameRight;

    /// <summary>The players' countries, if they have said them.</summary>
    public DraskCollectionFlagItemScript? mFlagLeft;
    public DraskCollectionFlagItemScript? mFlagRight;

    /// <summary>The players' seasons. Levels have none.</summary>
    public DraskSeasonLevelScript? mSeasonLeft;
    public DraskSeasonLevelScript? mSeasonRight;
    public SceneObject? mLeftScoreRoot;
    public SceneObject? mRightScoreRoot;

    /// <summary>What is left of the bases, where they are fought for.</summary>
    public BattleProgressScript? mBattleProgressLeft;
    public BattleProgressScript? mBattleProgressRight;

    /// <summary>Both halves. Where teams fight, their score stands there.</summary>
    public SceneObject? mSidesObj;

    /// <summary>Left and right, of football, too.</summary>
    public List<Sprite> mHalves = [];

    public UIVSBattleScore? mTeamScore;
    public SoccerBoard? mSoccerBoard;
    public SceneObject? mHarvest;
    public SceneObject? mScrap;

    /// <summary>What is left of the boss who is one of the players.</summary>
    public SceneObject? mBossObj;

    public SceneObject? mDoubleEnergy;
    public Label? mLabelScoreLeft;
    public Label? mLabelScoreRight;
    public List<SceneObject> mLeftStarObjs = [];
    public List<SceneObject> mRightStarObjs = [];
    public PvEProgressScript? mLeftPvEProgressScript;
    public PvEProgressScript? mRightPvEProgressScript;

    private readonly SideStrength _friends = new(), _foes = new();
    private bool _isTurned;
    private bool _isFilled;

    /// <summary>Whoever beats all heroes of the other side wins, so their hit points say how it goes.</summary>
    private static bool CountsHeroes => !UIBattle.HasCards
        && CurrentGame.Now is { mGameSecondType: GameSecondType.GameSecondType_PVE } or { Kind.BringsLineUp: true };

    private static bool IsTeam => CurrentGame.Now
        is { Kind: { HasSides: true, BringsLineUp: false }, mPVEFight: false } && !IsFootball;

    private static bool IsBossFight => CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_BossFight;

    private static bool IsFootball => CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_Soccer;

    /// <summary>The opponent's season points, which the result shows.</summary>
    public static int mEnemySeasonLevel
    {
        get => EnemySeasonLevel.Value;
        private set => EnemySeasonLevel.Value = value;
    }

    /// <summary>Shows the damage to a base, and gives the other side as many stars as it is worth.</summary>
    /// <param name="iProgress">In percent.</param>
    public void SetScoreValue(bool isLeftBase, int iProgress)
    {
        var bar = isLeftBase ? mBattleProgressLeft : mBattleProgressRight;
        bar.IfExists()?.SetDisplay(Whole - iProgress);
        if (UIBattle.HasCards)
        {
            return;
        }

        Shine(isLeftBase, iProgress switch { >= Whole => 3, >= 66 => 2, >= 33 => 1, _ => 0 });
    }

    /// <summary>Gives the side that attacks a base its stars.</summary>
    private void Shine(bool isLeftBase, int score)
    {
        var bar = isLeftBase ? mBattleProgressLeft : mBattleProgressRight;
        var (label, stars) = isLeftBase ? (mLabelScoreRight, mRightStarObjs) : (mLabelScoreLeft, mLeftStarObjs);
        if (score == 0 || !label.Exists() || label.Text == $"{score}"
            || mLeftScoreRoot.IfExists()?.Active != true || mRightScoreRoot.IfExists()?.Active != true)
        {
            return;
        }

        label.Text = $"{score}";
        for (var k = 0; k < stars.Count; k++)
        {
            stars[k].Active = k < score - 1;
        }

        // The last one flies over from the part of the base that has just fallen.
        if (stars.ElementAtOrDefault(score - 1) is { } star)
        {
            var start = bar.IfExists()?.mProgress.ElementAtOrDefault(3 - score)?.Object ?? label.Object;
            UICurveEffectScript.GetInstance().PlayAnimation(star, start.Position, label.Object.Position, ProgressAnimationFinish);
        }
    }

    /// <summary>A star has arrived.</summary>
    public static void ProgressAnimationFinish(object? value)
    {
        if (value is SceneObject star && star.Exists())
        {
            star.Active = true;
            star.Get<TweenScale>()?.Restart();
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_COMMANDER_TOP_UI, (_, args) => Fill(args as TankActor));
        this.Listen(GlobalEventDef.EVENT_COMMANDER_DOUBLE_ENERGY, (_, _) => mDoubleEnergy.IfExists()?.Active = UIBattle.HasCards);
        this.Listen(GlobalEventDef.EVENT_BATTLE_BASE_ATTACK, (_, args) =>
        {
            if (args is EventArgs_Base_Attack attack)
            {
                (attack.bIsFriend ? _friends : _foes).Base = (attack.iCurrentHp, attack.iMaxHp);
                SetScoreValue(attack.bIsFriend, attack.iMaxHp > 0 ? Whole - (int)(Whole * (long)attack.iCurrentHp / attack.iMaxHp) : 0);
            }
        });
        this.Listen(message =>
        {
            if (UIBattle.HasCards && message.scUpdateTeamScore is { } stars && TankActorManager.GetLocalPlayer() is { } player)
            {
                var isBlue = player.GetRoomSide() == RoomSide.enRoomSide_Blue;
                Shine(isLeftBase: false, isBlue ? stars.iBlueScore : stars.iRedScore);
                Shine(isLeftBase: true, isBlue ? stars.iRedScore : stars.iBlueScore);
            }

            if (IsTeam && message.scUpdateTeamScore is { } score)
            {
                mTeamScore.IfExists()?.SetDisplay(score.iBlueScore, score.iRedScore);
                mTeamScore.IfExists()?.UpdateStandPos(HoldPoints.Now.GetStandInfo());
            }
        });
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FINISH_HOLD, (_, _) => mTeamScore.IfExists()?.UpdateStandPos(HoldPoints.Now.GetStandInfo()));
        mDoubleEnergy.IfExists()?.Active = false;
        mLeftScoreRoot.IfExists()?.Active = !CountsHeroes;
        mRightScoreRoot.IfExists()?.Active = !CountsHeroes;
        mLeftPvEProgressScript.IfExists()?.Object.Active = CountsHeroes;
        mRightPvEProgressScript.IfExists()?.Object.Active = CountsHeroes;
    }

    protected override void FirstFrame()
    {
        mSidesObj.IfExists()?.Active = !IsTeam && !IsFootball && CurrentGame.Now.Kind is not { HasSides: false };
        mBossObj.IfExists()?.Active = IsBossFight;
        mTeamScore.IfExists()?.Object.Active = IsTeam && !IsBossFight;
        mSoccerBoard.IfExists()?.Object.Active = IsFootball;
        mHarvest.IfExists()?.Active = CurrentGame.Now.Kind is { IsHarvest: true };
        mScrap.IfExists()?.Active = CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_WarOfDeath;
    }

    protected override void EachFrame()
    {
        if (CountsHeroes && TankActorManager.GetLocalPlayer() is { } player)
        {
            _friends.Begin();
            _foes.Begin();
            Count(TankActorManager.GetAllTank(), player.GetRoomSide());
            Count(TankActorManager.GetFallen(), player.GetRoomSide());
            _friends.Show(mLeftPvEProgressScript);
            _foes.Show(mRightPvEProgressScript);
        }
    }

    /// <summary>Names that players choose end somewhere. Those of bosses are shown whole.</summary>
    private static string NameOf(TankActor player) => GameTool.Shorten(player.GetName(), LongestName, LongestName);

    private static void ShowName(Label? label, string name, bool shines)
    {
        if (label.Exists())
        {
            label.Text = name;
            if (shines)
            {
                label.Object.Get<LabelAmbilightScript>()?.SetAmbilight();
            }
        }
    }

    private void Count(List<TankActor> tanks, RoomSide own)
    {
        foreach (var actor in tanks)
        {
            if (actor.mNPC && actor.mNPCType != (int)enNPCType.emNPCTypeCrystal)
            {
                (actor.mNPCSide == own ? _friends : _foes).Add(actor);
            }
        }
    }

    private void Fill(TankActor? opponent)
    {
        if (opponent is null || TankActorManager.GetLocalPlayer() is not { } player)
        {
            return;
        }

        if (player.GetRoomSide() == RoomSide.enRoomSide_Red && !_isTurned)
        {
            Turn();
        }

        if (IsTeam && !_isFilled)
        {
            // Whoever comes back as another hero appears anew, and the score stays.
            mTeamScore.IfExists()?.SetDisplay(0, 0);
        }

        _isFilled = true;

        // Whoever was attacked watches the recording of the attacker from the other side.
        var (own, other) = opponent.GetRoomSide() == player.GetRoomSide() ? (opponent, player) : (player, opponent);
        ShowName(mLabelNameLeft, NameOf(own), !CurrentGame.Now.mWatch && Own.Info?.mTokenChestEnable == true);
        ShowName(mLabelNameRight, FindBossName() ?? NameOf(other), opponent.mOtherPlayer?.bTokenChest == true);
        mFlagLeft.IfExists()?.SetDisPlay(isDark: false, own.mCountry);

        // Who waits in a level comes from there.
        var isLevel = CurrentGame.Now is { mGameSecondType: GameSecondType.GameSecondType_PVE, mArenaFight: false };
        mFlagRight.IfExists()?.SetDisPlay(isDark: false, isLevel ? "" : other.mCountry);
        mEnemySeasonLevel = opponent.mOtherPlayer?.iValiantPoint ?? 0;
        foreach (var (badge, points) in new[] { (mSeasonLeft, player.mLocalPlayerBase?.iValiantPoint ?? 0), (mSeasonRight, mEnemySeasonLevel) })
        {
            badge.IfExists()?.Object.Active = !isLevel;
            badge.IfExists()?.SetDisplay(points, false, 0);
        }
    }

    /// <summary>Red heroes stand on the right of the field, so whoever plays them finds his own half there.</summary>
    private void Turn()
    {
        _isTurned = true;
        (mLabelNameLeft, mLabelNameRight) = (mLabelNameRight, mLabelNameLeft);
        (mFlagLeft, mFlagRight) = (mFlagRight, mFlagLeft);
        (mSeasonLeft, mSeasonRight) = (mSeasonRight, mSeasonLeft);
        (mLeftPvEProgressScript, mRightPvEProgressScript) = (mRightPvEProgressScript, mLeftPvEProgressScript);
        (mBattleProgressLeft, mBattleProgressRight) = (mBattleProgressRight, mBattleProgressLeft);
        (mLabelScoreLeft, mLabelScoreRight) = (mLabelScoreRight, mLabelScoreLeft);
        (mLeftStarObjs, mRightStarObjs) = (mRightStarObjs, mLeftStarObjs);
        foreach (var (ownPart, othersPart) in (mBattleProgressLeft.IfExists()?.mProgress ?? []).Zip(mBattleProgressRight.IfExists()?.mProgress ?? []))
        {
            (ownPart.Image, othersPart.Image) = (othersPart.Image, ownPart.Image);
        }

        if (mLeftPvEProgressScript.IfExists()?.mSpriteProgress is { } own && mRightPvEProgressScript.IfExists()?.mSpriteProgress is { } others)
        {
            (own.Bar, others.Bar) = (others.Bar, own.Bar);
        }

        // The own heroes are blue on the field, so the own half is, too.
        foreach (var halves in mHalves.Chunk(2))
        {
            var (left, right) = (halves[0], halves[^1]);
            (left.Image, left.Flipped, right.Image, right.Flipped) = (right.Image, true, left.Image, true);
        }
    }

    /// <summary>A boss is known by its own name, not by that of its account.</summary>
    private static string? FindBossName()
    {
        var levels = PVEFactory.GetInstance();
        var boss = levels.PvELevelItem(CurrentGame.Now.mPVELevelID) is { Kind: enPVEType.emPVETeamBoss or enPVEType.emPVEExoticBoss } level
            ? Cells.Ints(levels.PveRobotItem(level.mRobotID)?.mCommanderCard is { Length: > 0 } cards ? cards : level.mCards).FirstOrDefault()
            : 0;
        return TankFactory.GetInstance().GetTankItem(boss) is { } row ? LocManager.GetInstance().GetText(row.mNameLocID) : null;
    }

    /// <summary>The hit points of a side: of its base once that is under fire, else of all its heroes together.</summary>
    private sealed class SideStrength
    {
        private readonly Dictionary<int, int> _fullHp = [];
        private int _hp;

        public (int Hp, int MaxHp) Base { get; set; }

        public void Begin() => _hp = 0;

        public void Add(TankActor hero)
        {
            _fullHp[hero.mEntityHandle] = hero.GetMaxHp();
            _hp += Math.Max(0, hero.GetHp());
        }

        public void Show(PvEProgressScript? bar)
        {
            var (hp, full) = Base.Hp < Base.MaxHp ? Base : (_hp, Sum());
            if (full > 0)
            {
                bar.IfExists()?.SetDisplay(hp, full);
            }
        }

        /// <summary>Heroes that are gone count on.</summary>
        private int Sum()
        {
            var sum = 0;
            foreach (var hp in _fullHp.Values)
            {
                sum += hp;
            }

            return sum;
        }
    }
}
