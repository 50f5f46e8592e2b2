using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>A title, two texts, and pictures of what they are about.</summary>
public sealed class NoticeBoxScript : Component
{
    public Label? mTitle;
    public Label? mLabelDes;
    public Label? mLabelDes2;

    /// <summary>For several of one kind.</summary>
    public List<SceneObject> mLeftObjRoots = [];
    public SceneObject? mLeftObjRoot;
    public SceneObject? mRightObjRoot;
    public SceneObject? mLeftBg;
    public SceneObject? mLeftBg2;

    [NotAValue]
    public int mNoticeId { get; private set; }

    public void SetDisplay(int id)
    {
        mNoticeId = id;
        if (ElementFactory.GetInstance().NoticeBoxItem(id) is { } notice)
        {
            mTitle.IfExists()?.Text = LocManager.GetInstance().GetText(notice.mName);
            mLabelDes.IfExists()?.Text = LocManager.GetInstance().GetText(notice.mDes);
            mLabelDes2.IfExists()?.Text = LocManager.GetInstance().GetText(notice.mDes2);
            SetElement(ItemFactory.GetInstance().CSVStringToShopItemList(notice.mLeftElement), isLeft: true);
            SetElement(ItemFactory.GetInstance().CSVStringToShopItemList(notice.mRightElement), isLeft: false);
        }
    }

    /// <summary>Shows the first entry of a list.</summary>
    public void SetElement(List<ShopItemInfo>? list, bool isLeft)
    {
        if (list is not [var shown, ..])
        {
            return;
        }

        if (shown.mEnShopType == enShopItemType.enShopItemType_Tank)
        {
            ShowHero(shown.mID);
        }
        else if (shown.mEnShopType == enShopItemType.enShopItemType_Element)
        {
            ShowElement(shown.mID, shown.mOwnCount, isLeft);
        }
    }

    public void OnBack()
    {
        GuideManager.GuideJumpStep(enGuide.GuideComposeHero, 4);
        NoticeBoxSgl.PopHidden();
    }

    private static void SetTexture(int iBlockID, SceneObject? root)
    {
        if (root.Exists())
        {
            ElementDisplay.ShowModel(iBlockID, root);
        }
    }

    private void ShowElement(int id, int count, bool isLeft)
    {
        if (id >= KnownNumbers.FirstCreature)
        {
            SetTexture(id, mRightObjRoot);
        }
        else if (count > 1)
        {
            mLeftObjRoots.Take(count).ToList().ForEach(root => SetTexture(id, root));
            ShowLeftGround(isForSeveral: true);
        }
        else if (isLeft)
        {
            SetTexture(id, mLeftObjRoot);
            ShowLeftGround(isForSeveral: false);
        }
        else
        {
            SetTexture(id, mRightObjRoot);
        }
    }

    private void ShowLeftGround(bool isForSeveral)
    {
        mLeftBg.IfExists()?.Active = isForSeveral;
        mLeftBg2.IfExists()?.Active = !isForSeveral;
    }

    private void ShowHero(int iTankID)
    {
        if (mRightObjRoot.Exists() && TankFactory.GetInstance().GetTankObjsByTankID(iTankID) is [var hero, .. var others])
        {
            others.ForEach(other => other.Destroy());
            foreach (var before in mRightObjRoot.Children.ToArray())
            {
                before.Destroy();
            }

            hero.SetParent(mRightObjRoot, keepWorld: false);
            hero.SetLayerBelow(mRightObjRoot.Layer);
            // Turned first, then tilted towards the viewer, who sees it from above as in a battle.
            (hero.LocalPosition, hero.LocalScale) = (new Vector3(0, -62, 0), new Vector3(82));
            hero.LocalRotation = Quaternion.Concatenate(Angles3.ToRotation(new Vector3(0, 50, 0)), Angles3.ToRotation(new Vector3(-30, 0, 0)));
            mRightObjRoot.Active = true;
        }
    }
}
