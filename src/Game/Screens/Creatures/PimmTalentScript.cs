using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Creatures;

/// <summary>
/// What a hero has learnt and can learn next. Talents come one after the other, ten to a page; the last one learnt says it all.
/// </summary>
public sealed class PimmTalentScript : RolePage
{
    private const int TalentsOfPage = 10;
    private const int Last = 50;
    private const int BetterThanEver = 778;
    private const float SecondsBetweenNodes = 0.1f, SecondsToPopIn = 0.2f, SecondsToLight = 0.2f;

    /// <summary>What the talents bring in all.</summary>
    public List<Label> mLabelNames = [];
    public List<Label> mLabelValues = [];

    /// <summary>The ten talents of the page.</summary>
    public List<TalentItemScript> mTalentItems = [];

    /// <summary>Lit for each page that is done.</summary>
    public List<Sprite> mSpritePages = [];

    /// <summary>Lies on the talent that comes next.</summary>
    public SceneObject? mAddObj;

    /// <summary>Shown before the first talent.</summary>
    public SceneObject? mTipObj;
    public SceneObject? mUpBtnObj;
    public TalentMessageBoxScript? mTalentMessageBox;
    public Particles? mParticleSys;

    /// <summary>What talents are paid with.</summary>
    public PimmCurrencyPropertyItemScript? mMaterial;

    private Routine? mPlayAnimationTask;
    private int mRoleUUID;

    /// <summary>The hero's last talent when the page was last drawn.</summary>
    private int _learnt;

    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
        mMaterial.IfExists()?.SetDisplay(KnownNumbers.TalentSpark);
        if (!isNew && hero.mTankUUID == mRoleUUID && hero.iTalentID >= _learnt)
        {
            if (hero.iTalentID > _learnt)
            {
                Feedback.GoodNews(BetterThanEver);
                mTalentMessageBox.IfExists()?.OnCloseClose();
                mPlayAnimationTask = Run(PlayAnimation(_learnt, hero.iTalentID));
                _learnt = hero.iTalentID;
            }

            return;
        }

        mTalentMessageBox.IfExists()?.OnCloseClose();
        mRoleUUID = hero.mTankUUID;
        Draw(hero, popsIn: true);
    }

    /// <summary>Asks for the next talent.</summary>
    public void OnTalentClick()
    {
        if (Own.Heroes?.GetTankItemInfo(mRoleUUID) is { } hero)
        {
            Ask(hero, 1);
        }
    }

    /// <summary>Asks for as many talents of this page as the player can pay, or if there is none, for all that are left on it.</summary>
    public void OnTalentOnceClick()
    {
        if (Own.Heroes?.GetTankItemInfo(mRoleUUID) is not { } hero)
        {
            return;
        }

        var left = TalentsOfPage - (hero.iTalentID % TalentsOfPage);
        var (affordable, cost, has) = (0, 0, Holdings.Of(KnownNumbers.TalentSpark));
        while (affordable < left && (cost += TalentMessageBoxScript.CostOf(RowOf(hero, hero.iTalentID + affordable + 1))) <= has)
        {
            affordable++;
        }

        Ask(hero, affordable == 0 ? left : affordable);
    }

    /// <summary>The player agrees.</summary>
    public void HandleSendTalentCallBack(int iTalentID) => Own.Heroes?.SendTalentUpgrade(mRoleUUID, iTalentID);

    /// <summary>Talents that were lighting up when the player left the page have done so by now.</summary>
    protected override void SwitchedOn()
    {
        if (mPlayAnimationTask is not null && Own.Heroes?.GetTankItemInfo(mRoleUUID) is { } hero)
        {
            Draw(hero, popsIn: false);
        }
    }

    private static Rows.TalentLvupItem? RowOf(TankItemInfo hero, int talent) =>
        TankFactory.GetInstance().GetTalentLvupItemByHIDAndOID(talent, hero.mTankID);

    private void Ask(TankItemInfo hero, int count)
    {
        if (mTalentMessageBox.Exists())
        {
            mTalentMessageBox.Object.Active = true;
            mTalentMessageBox.SetDisplay(hero.mTankID, [.. Enumerable.Range(hero.iTalentID + 1, count)], HandleSendTalentCallBack);
        }
    }

    /// <summary>The new talents light up one after the other; none of them lies beyond the page.</summary>
    private IEnumerator<Wait> PlayAnimation(int before, int now)
    {
        mAddObj.IfExists()?.Active = false;
        for (var talent = before; talent < now; talent++)
        {
            mTalentItems.ElementAtOrDefault(talent % TalentsOfPage)?.PlayAnimation(mParticleSys);
            yield return Wait.Seconds(SecondsToLight);
        }

        if (Own.Heroes?.GetTankItemInfo(mRoleUUID) is { } hero)
        {
            Draw(hero, popsIn: false);
        }
    }

    private void Draw(TankItemInfo hero, bool popsIn)
    {
        mPlayAnimationTask?.Stop();
        mPlayAnimationTask = null;
        _learnt = hero.iTalentID;
        for (var page = 0; page < mSpritePages.Count; page++)
        {
            mSpritePages[page].Image = page < _learnt / TalentsOfPage ? "ic_thuder" : "ic_thuder_off";
        }

        // When all is learnt, the last page stays.
        mUpBtnObj.IfExists()?.Active = _learnt < Last;
        mAddObj.IfExists()?.Active = _learnt < Last;
        var first = (Math.Min(_learnt, Last - 1) / TalentsOfPage * TalentsOfPage) + 1;
        foreach (var (place, node) in mTalentItems.Index())
        {
            node.SetDisplay(RowOf(hero, first + place), _learnt >= first + place);
            if (first + place == _learnt + 1)
            {
                mAddObj.IfExists()?.LocalPosition = node.Object.LocalPosition;
            }

            if (popsIn)
            {
                var pop = node.Object.Ensure<TweenScale>();
                (pop.From, pop.To, pop.Duration, pop.Delay) = (Vector3.Zero, node.Object.LocalScale, SecondsToPopIn, place * SecondsBetweenNodes);
                pop.Restart();
            }
        }

        var gains = new Dictionary<Pimm_Role_Property, int>();
        for (var talent = 1; talent <= _learnt; talent++)
        {
            TalentMessageBoxScript.addPimmRolePropertyCheck(RowOf(hero, talent)?.mEquipProperty1 ?? "", gains);
        }

        TalentMessageBoxScript.ShowProperties(gains, mLabelNames, mLabelValues);
        mTipObj.IfExists()?.Active = _learnt == 0;
    }
}
