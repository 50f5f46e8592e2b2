using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Guide;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using static Pimm.Game.Config.TankAnimtionType;

namespace Pimm.Game.Screens.Heroes;

/// <summary>A new hero drives in and shows what it can do. Several at once enter one after the other.</summary>
public sealed class NewRoleComeOnScript : Component
{
    private const float SecondsToEnter = 1.6f;
    private const float UntilPlaced = 0.1f;
    private const int Job = 1367, Duty = 1368, WearsWhat = 99453;

    public UISelectGrid? mSelectGrid;
    public RoleSkillScript? mRoleSkill;
    public Sprite? mRoleQuilty;
    public Label? mLabelName;
    public Label? mLabelDes;
    public Sprite? mSpriteRace;
    public Sprite? mSpriteTendency;
    public Sprite? mSpriteJob;
    public Label? mLabelRace;
    public Label? mLabelTendency;
    public Label? mLabelJob;
    public Label? mLabelDuty;

    /// <summary>What appears once the hero has arrived.</summary>
    public List<SceneObject> mAnimationObjs = [];

    public SceneObject? mParticleSys;
    public SceneObject? mCloseObj;

    /// <summary>Those who wait. Whoever came last is the next.</summary>
    private readonly Stack<int> mStack = [];

    private TankItemInfo? mTankItemInfo;
    private TankAnimtionType mLastTankAnimationType = TankBodyAnimtionType_None;
    private bool isMove;

    public void Push(int iRoleUUID)
    {
        mStack.Push(iRoleUUID);
        if (mTankItemInfo is null)
        {
            SetDisplay(TankSystem.GetTankItemInfoByUUID(mStack.Pop()));
        }
    }

    public void SetDisplay(TankItemInfo? tankItemInfo)
    {
        mLastTankAnimationType = TankBodyAnimtionType_None;
        mParticleSys.IfExists()?.Active = false;
        mAnimationObjs.ForEach(item => item.Active = false);
        mTankItemInfo = tankItemInfo;
        if (tankItemInfo is null || TankFactory.GetInstance().GetTankItem(tankItemInfo.mTankID) is not { } row)
        {
            // Nobody is there to wait for: leave the player the way out.
            mCloseObj.IfExists()?.Active = true;
            return;
        }

        HeroMoves.Speak(tankItemInfo, interrupts: true);
        Describe(tankItemInfo, row);
        mRoleSkill.IfExists()?.SetDisplay(tankItemInfo, isNewRoleShow: true);
        if (mSelectGrid.Exists())
        {
            var skins = TankFactory.GetInstance().GetTankSkinListByTankID(tankItemInfo.mTankID);
            mSelectGrid.SetDisplay(skins, Math.Max(skins.FindIndex(skin => skin.mID == tankItemInfo.iCurSkin), 0));
            mSelectGrid.SetSmallPartItemsPos(new Vector3(-6, 0, 0));
            mSelectGrid.MoveToTargetPos(Vector3.Zero, SecondsToEnter);
            mSelectGrid.PlayAnimation(TankBodyAnimtionType_Move, isRight: true, isLoop: true);
        }

        isMove = true;
        Cancel(RoleTweenFinish);
        After(SecondsToEnter, RoleTweenFinish);
    }

    public void OnAnimationClick()
    {
        if (!isMove && mTankItemInfo is { } hero)
        {
            mLastTankAnimationType = HeroMoves.Next(hero.mTankID, mLastTankAnimationType);
            mSelectGrid.IfExists()?.PlayAnimation(mLastTankAnimationType, isRight: true, isLoop: false);
            HeroMoves.Speak(hero, interrupts: false);
        }
    }

    public void OnRaceClick(SceneObject item) => Pimm_RestraintInfoSgl.GetInstance().Open(mTankItemInfo, item.Position);

    public void OnTendencyClick(SceneObject item)
    {
        var tendency = mTankItemInfo?.GetPimm_Role_TendencyDes();
        Explain(item, $"{tendency}\n{LocManager.GetInstance().Format(WearsWhat, tendency)}");
    }

    public void OnJobClick(SceneObject item) => Explain(item, $"{LocManager.GetInstance().GetText(Job)}\n{mTankItemInfo?.GetPimm_Role_Job()}");

    public void OnDutyClick(SceneObject item) =>
        Explain(item, $"{LocManager.GetInstance().GetText(Duty)}\n{mTankItemInfo?.GetPimm_Role_Responsibility()}");

    public void OnCloseClick()
    {
        // Who was greeted here needs no card any more.
        DraskRoleUnLockScript.UnLockTankList.Remove(mTankItemInfo?.mTankID ?? 0);
        if (mStack.TryPop(out var next))
        {
            SetDisplay(TankSystem.GetTankItemInfoByUUID(next));
        }
        else
        {
            NewRoleComeOnSgl.PopHidden();
            TellGuide(mTankItemInfo?.mTankID ?? 0);
        }
    }

    private void RoleTweenFinish()
    {
        isMove = false;
        mSelectGrid.IfExists()?.PlayAnimation(TankBodyAnimtionType_Win, isRight: true, isLoop: false);
        mAnimationObjs.ForEach(item => item.Active = true);
        mParticleSys.IfExists()?.Active = true;
        After(UntilPlaced, CheckGuide);
    }

    /// <summary>Whoever meets the first heroes may not know yet how to go on.</summary>
    private void CheckGuide()
    {
        if (GuideManager.IsRunning(enGuide.GuideComposeHero) || GuideManager.IsRunning(enGuide.GuideComposeHero2)
            || GuideManager.IsRunning(enGuide.GuideComposeHero3))
        {
            GuidePanelSgl.GetInstance().GuidePanelSignleton.IfExists()?.PlayFingerClick(mCloseObj.IfExists()?.Position ?? Vector3.Zero);
        }
    }

    private static void TellGuide(int hero)
    {
        switch (hero)
        {
            case 17:
                GuideManager.GuideJumpStep(enGuide.GuideComposeHero, 3);
                break;
            case 10:
                GuideManager.GuideJumpStep(enGuide.GuideComposeHero, 5);
                break;
            case 32:
                GuideManager.GuideJumpStep(enGuide.GuideComposeHero2, 2);
                break;
            case 36 or 12:
                GuideManager.GuideJumpStep(enGuide.GuideComposeHero3, 2);
                break;
        }
    }

    private void Describe(TankItemInfo hero, Rows.TankItem row)
    {
        var texts = LocManager.GetInstance();
        mRoleQuilty.IfExists()?.Image = GameTool.GetQualityGemIcon(row.mQuilty);
        mLabelName.IfExists()?.Text = texts.GetText(TankFactory.GetInstance().GetTankSkinItemByID(hero.iCurSkin)?.mNameLocID ?? row.mNameLocID);
        mLabelDes.IfExists()?.Text = texts.GetText(row.mDesLocID);
        mSpriteRace.IfExists()?.Image = GameTool.GetRaceIcon(row.mRaceType);
        mSpriteTendency.IfExists()?.Image = hero.GetPimm_Role_TendencyIcon();
        mSpriteJob.IfExists()?.Image = $"cardclass_{row.mPositioningShow}";
        mLabelRace.IfExists()?.Text = hero.GetPimm_Role_Race();
        mLabelTendency.IfExists()?.Text = hero.GetPimm_Role_TendencyDes();
        mLabelJob.IfExists()?.Text = hero.GetPimm_Role_Job();
        mLabelDuty.IfExists()?.Text = hero.GetPimm_Role_Responsibility();
    }

    /// <param name="text">Its first line is the title.</param>
    private void Explain(SceneObject item, string text)
    {
        var panel = Object.Get<Panel>();
        InfoShowSgl.GetInstance().Open(
            text, item.Position, item.Get<Widget>()?.Depth ?? 0, (panel?.SortingOrder ?? 0) + 1, panel?.Depth ?? 0);
    }
}
