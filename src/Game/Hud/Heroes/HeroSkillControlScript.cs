using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>
/// The heroes of the player's side, each a button for its big skill, and how the battle goes on: by itself, faster, or not
/// at all. The switches change only when the room says so.
/// </summary>
public sealed class HeroSkillControlScript : ZqSingleton<HeroSkillControlScript>
{
    private const int UsesSkillsByItself = 2525, TwiceAsFast = 2538, NotYetFast = 2524;
    private const float WidthOfSwitches = 164;
    private const int MostBesideCards = 5;
    private const float SecondsBetweenLooks = 0.5f;
    private const float BubbleSeconds = 1.5f, SecondsBeforeSwitches = 2;

    private static readonly Color Dark = Color.FromBytes(203, 180, 130), Bright = Color.FromBytes(255, 249, 165);
    private static readonly Color DarkEdge = Color.FromBytes(90, 58, 37), BrightEdge = Color.FromBytes(210, 125, 79);
    private static readonly Vector3 AboveSwitch = new(0, 0.45f, 0);

    public Template? mPrefab;
    public Widget? mGrid;

    public Sprite? mSpriteAuto;
    public Label? mLabelAuto;
    public SceneObject? mAutoFightObj;

    public Sprite? mSpriteX2GameTime;
    public Label? mLabelX2GameTime;
    public SceneObject? mX2GameTimeObj;

    public SceneObject? mSkipFightObj;

    private readonly List<HeroSkillControlItemScript> mHeroSkillControlItemList = [];
    private bool isAutoFight;
    private bool isX2GameTime;

    public void SetBtnState(bool isCollider)
    {
        mSpriteAuto.IfExists()?.Object.Get<HitArea>()?.Enabled = isCollider;
        mSpriteX2GameTime.IfExists()?.Object.Get<HitArea>()?.Enabled = isCollider;
    }

    public void SetBtnStateEnable() => SetBtnState(true);

    public void UpdateAutoState()
    {
        Show(mSpriteAuto, mLabelAuto, mAutoFightObj, isAutoFight);
        Show(mSpriteX2GameTime, mLabelX2GameTime, mX2GameTimeObj, isX2GameTime);
    }

    public void OnAutoFightClick()
    {
        if (!isAutoFight)
        {
            Explain(UsesSkillsByItself, mLabelAuto, mSpriteAuto);
        }

        Own.Commander?.SendTankGameCtrlReq(!isAutoFight, isX2GameTime, false);
    }

    public void OnX2GameTimeClick()
    {
        if (!isX2GameTime && Own.Info is null)
        {
            Explain(NotYetFast, mLabelX2GameTime, mSpriteX2GameTime);
            return;
        }

        if (!isX2GameTime)
        {
            Explain(TwiceAsFast, mLabelX2GameTime, mSpriteX2GameTime);
        }

        Own.Commander?.SendTankGameCtrlReq(isAutoFight, !isX2GameTime, false);
    }

    public void OnSkipClick()
    {
        if (BattleStage.Screen is not { bIsFinish: true })
        {
            Own.Commander?.SendTankGameCtrlReq(isAutoFight, isX2GameTime, true);
            FightSkipSgl.GetInstance().Open();
        }
    }

    /// <summary>Nobody can change how a battle goes that is already decided.</summary>
    public void OnBtnHidden()
    {
        foreach (var part in new Widget?[] { mSpriteAuto, mLabelAuto, mSpriteX2GameTime, mLabelX2GameTime })
        {
            part.IfExists()?.Object.Active = false;
        }
    }

    /// <summary>The heroes stand beside the hand of cards, before the switches.</summary>
    public void MakeRoomForCards()
    {
        mGrid.IfExists()?.Right = WidthOfSwitches;
        Cancel(Sift);
        Every(0, SecondsBetweenLooks, Sift);
    }

    public void OnShowSkipBtn() => mSkipFightObj.IfExists()?.Active = true;

    public Vector3 GetHeroSkillItemPos(int index) =>
        index >= 0 && index < mHeroSkillControlItemList.Count ? mHeroSkillControlItemList[index].Object.Position : Vector3.Zero;

    /// <summary>The first hero who can let a big skill go.</summary>
    public Vector3 GetReadySkillPos() => GetHeroSkillItemPos(Math.Max(mHeroSkillControlItemList.FindIndex(static hero => hero.IsReady), 0));

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_NPC_APPEAR, (_, args) => OnNpcAppear(args));
        this.Listen(GlobalEventDef.EVENT_AUTO_USESKILL, (_, _) => TakeSwitches());
        TakeSwitches();
        if (!CurrentGame.Now.m_bClientGame)
        {
            // Others fight with the player, and live no faster.
            mSpriteX2GameTime.IfExists()?.Object.Active = false;
            mLabelX2GameTime.IfExists()?.Object.Active = false;
        }

        SetBtnState(false);
        After(SecondsBeforeSwitches, SetBtnStateEnable);
    }

    private static void Show(Sprite? sprite, Label? caption, SceneObject? mark, bool isOn)
    {
        if (!sprite.Exists())
        {
            return;
        }

        sprite.Alpha = isOn ? 1 : 0.5f;
        mark.IfExists()?.Active = isOn;
        if (caption.Exists())
        {
            (caption.Color, caption.EffectColor) = isOn ? (Bright, BrightEdge) : (Dark, DarkEdge);
        }
    }

    /// <summary>Cards bring more heroes than there is room for: the fallen go, and those who are ready come first.</summary>
    private void Sift()
    {
        foreach (var fallen in mHeroSkillControlItemList.FindAll(static hero => hero.HasFallen))
        {
            mHeroSkillControlItemList.Remove(fallen);
            fallen.Object.Destroy();
        }

        foreach (var (place, hero) in mHeroSkillControlItemList.OrderByDescending(static hero => hero.IsAngry).Index())
        {
            hero.Object.Active = place < MostBesideCards;
        }
    }

    private void TakeSwitches()
    {
        isAutoFight = CurrentGame.Now.mPVELevelID == KnownNumbers.ArenaLevel || CommanderSystem.isAutoUseSkill;
        isX2GameTime = CommanderSystem.isX2GameTime;
        UpdateAutoState();
    }

    private void OnNpcAppear(object? args)
    {
        if (args is EventArgs_NpcAppear appear && IsHero(appear.iTankHandle) && mGrid.Exists()
            && mPrefab?.Create(mGrid.Object).Get<HeroSkillControlItemScript>() is { } button)
        {
            button.SetDisplay(appear.iTankHandle);
            mHeroSkillControlItemList.Add(button);
            UpdateAutoState();
        }
    }

    /// <summary>What heroes build fights too, and has no skill to let go.</summary>
    private static bool IsHero(int handle) =>
        TankActorManager.GetPlayer(handle) is { } actor && TankFactory.GetInstance().GetTankItem(actor.mTankID)?.mIsHero == 1;

    private static void Explain(int text, Label? name, Sprite? beside)
    {
        if (beside.Exists())
        {
            var words = $"{name.IfExists()?.Text}\n{LocManager.GetInstance().GetText(text)}";
            InfoShowSgl.GetInstance().Open(
                words, beside.Object.Position + AboveSwitch, beside.Depth, 1, 1, Math.Max(BubbleSeconds, GameTool.SecondsToRead(words)));
        }
    }
}
