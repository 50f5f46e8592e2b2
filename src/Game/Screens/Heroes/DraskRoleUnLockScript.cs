using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Turns over the card of a hero that the player has won. Heroes wait in a queue until their card was seen.</summary>
public sealed class DraskRoleUnLockScript : Component
{
    private const float SecondsToReveal = 1.5f;
    private const int BattleHero = 172, AdventureHero = 173;

    /// <summary>A picture would be blurred, as it is shown so large nowhere else.</summary>
    public UISelectGrid? mHero;

    /// <summary>The card.</summary>
    public Sprite? mSpriteBg;
    public Sprite? mQuiltyIcon;

    /// <summary>The sign of its people, in a frame of its quality.</summary>
    public Sprite? mSpriteRace;
    public Sprite? mSpriteRaceBg;
    public Sprite? mSpritePos;
    public Label? mLabelTankName;
    public Label? mLabelTitle;
    public Label? mLabelDes;

    /// <summary>Plays OpenWindow while the card is still to come.</summary>
    public Motion? mRoot;

    /// <summary>Fly from the start.</summary>
    public List<Particles> mParticles = [];

    /// <summary>Appear with the card.</summary>
    public List<SceneObject> mCardObjs = [];

    private bool bIsClick = true;
    private bool mIsAutoQueue;
    private int mCurrentTankID;

    /// <summary>The heroes who wait for their card.</summary>
    public static List<int> UnLockTankList => PlayerNews.Now.NewHeroes;

    public static bool CheckQueue(int iTankID) => UnLockTankList.Contains(iTankID);

    public void Open(bool bIsAutoQueue, int iTankID)
    {
        if (Own.Heroes is { } heroes)
        {
            AnalyticsManager.GetInstance().Event("get_hero", ("count", $"{heroes.GetTankCardNum()}"));
        }

        mIsAutoQueue = bIsAutoQueue;
        if (bIsAutoQueue)
        {
            AutoQueue();
        }
        else if (CheckQueue(iTankID))
        {
            Reveal(iTankID);
        }
        else
        {
            OnCloseClick();
        }
    }

    /// <summary>A touch anywhere goes on, once the card is there.</summary>
    public void AutoQueue()
    {
        if (!bIsClick)
        {
            return;
        }

        if (mIsAutoQueue && UnLockTankList is [var next, ..])
        {
            UnLockTankList.RemoveAt(0);
            Reveal(next);
            return;
        }

        if (!mIsAutoQueue)
        {
            UnLockTankList.Remove(mCurrentTankID);
        }

        OnCloseClick();
    }

    public void OnCloseClick()
    {
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_HEROCHIP_UI_CLOSE);
        DraskRoleUnLockSgl.Hidden();
    }

    private void Reveal(int iTankID)
    {
        Cancel(CardShow);
        bIsClick = false;
        mSpriteBg.IfExists()?.Object.Active = false;
        mCardObjs.ForEach(item => item.Active = false);
        After(SecondsToReveal, CardShow);
        mParticles.ForEach(sparks => sparks.Play());
        mRoot.IfExists()?.Play("OpenWindow");
        SetDisPlay(iTankID);
    }

    private void CardShow()
    {
        bIsClick = true;
        mSpriteBg.IfExists()?.Object.Active = true;
        mCardObjs.ForEach(item => item.Active = true);
        mHero.IfExists()?.PlayAnimation(TankAnimtionType.TankBodyAnimtionType_Win, isRight: true, isLoop: false);
    }

    private void SetDisPlay(int iTankID)
    {
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_GET_TANK);
        mCurrentTankID = iTankID;
        if (TankFactory.GetInstance().GetTankItem(iTankID) is not { } row)
        {
            return;
        }

        var (texts, tool, quality) = (LocManager.GetInstance(), GameTool.GetInstance(), GameTool.GetHeroCardQuality(row.mQuilty));
        var skin = TankFactory.GetInstance().GetTankSkinItemByID(row.mTankDefaultSkinID);
        mHero.IfExists()?.SetDisplay(skin is null ? [] : [skin], 0);
        mSpriteBg.IfExists()?.Image = tool.GetCardQualityBG(quality);
        mSpriteRaceBg.IfExists()?.Image = tool.GetCardQualityBG2(quality);
        mSpriteRace.IfExists()?.Image = GameTool.GetRaceIcon(row.mRaceType);
        mQuiltyIcon.IfExists()?.Image = tool.GetCardQualityIcon(quality);
        mSpritePos.IfExists()?.Image = $"cardclass_{row.mPositioningShow}";
        mLabelTankName.IfExists()?.Text = texts.GetText(row.mNameLocID);
        mLabelDes.IfExists()?.Text = texts.GetText(skin?.mDesLocID ?? row.mDesLocID);
        mLabelTitle.IfExists()?.Text = texts.GetText(row.mIsPve == 1 ? AdventureHero : BattleHero);
    }
}
