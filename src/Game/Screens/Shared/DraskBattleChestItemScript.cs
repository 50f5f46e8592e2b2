using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>A place for a chest that battles fill with medals: how far it is, that it is ready, or when it unlocks.</summary>
public sealed class DraskBattleChestItemScript : Component
{
    /// <summary>Glows for qualities 1 to 4.</summary>
    private static readonly string[] Glows = ["baoxiang_green", "baoxiang_blue", "baoxiang_purple", "baoxiang_yellow"];

    /// <summary>The hall has to appear first.</summary>
    private const float SecondsBeforeCount = 1.5f;
    private const float SecondsBetweenMedals = 0.1f;

    /// <summary>What a place says while it rests.</summary>
    internal const int NextComesLater = 98914;

    private static readonly Color LockedTint = Color.FromBytes(128, 128, 128);

    /// <summary>Where the chest stands.</summary>
    public SceneObject? mChestTexture;

    /// <summary>Marks a chest that can be opened.</summary>
    public SceneObject? mEffectObj;

    public Label? mWinpointNum;
    public Label? mBoxItemValue;
    public ProgressBar? mBoxItemProgress;
    public Label? mLabelDscTime;

    /// <summary>For tables whose order of chests comes to an end: how many are left. Ours begins anew, so no template has it.</summary>
    public Label? mLabelNum;

    private ChestItem? mChestItem;
    private SceneObject? ChestEffectObj;
    private string ChestEffectName = "";
    private int mIndex;
    private int mMedalCount;
    private int mShownMedals;
    private int mDscTime;

    /// <summary>There are medals enough to open it.</summary>
    public bool IsFull => mChestItem is { iChestId: >= 0 } chest && mMedalCount >= chest.iMedalToOpen;

    /// <summary>After the last chest of the sequence the next one takes its time.</summary>
    public bool IsResting => mChestItem is { iChestId: < 0 };

    /// <param name="chest">Null leaves the place empty.</param>
    /// <param name="index">The number of the place.</param>
    /// <param name="won">How many of the medals are new and are to be counted up.</param>
    public void SetDisplay(ChestItem? chest, int index, int medals, int won = 0)
    {
        // The same things may come again meanwhile.
        var isCounting = mShownMedals < mMedalCount && medals == mMedalCount && chest?.iChestId == mChestItem?.iChestId;
        var shown = won > 0 ? Math.Max(0, medals - won) : isCounting ? mShownMedals : medals;
        Cancel(ChestDscTime);
        ChestEffectObj.IfExists()?.Destroy();
        (mChestItem, mIndex, mMedalCount, mShownMedals) = (chest, index, medals, shown);
        (mLabelDscTime.IfExists()?.Object)?.Active = false;
        mEffectObj.IfExists()?.Active = false;
        (mBoxItemProgress.IfExists()?.Object)?.Active = chest is { iMedalToOpen: >= 0, iChestId: >= 0 };
        mChestTexture.IfExists()?.Active = chest is not null;
        if (chest is null)
        {
            return;
        }

        var goods = ShopFactory.GetInstance().GetShopItem(chest.iChestId < 0 ? KnownNumbers.MedalChest : chest.iChestId);
        ShowChest(goods);
        mLabelNum.IfExists()?.Text = Text(Own.Info?.mLeftChestNum ?? 0);
        if (chest.iMedalToOpen < 0)
        {
            return;
        }

        if (chest.iChestId < 0)
        {
            mDscTime = chest.iChestLeftSec;
            Every(0, 1, ChestDscTime, realTime: true);
            return;
        }

        ShowMedals();
        Cancel(CountMedal);
        if (shown < medals)
        {
            Every(won > 0 ? SecondsBeforeCount : SecondsBetweenMedals, SecondsBetweenMedals, CountMedal);
        }

        if (medals >= chest.iMedalToOpen)
        {
            mEffectObj.IfExists()?.Active = true;
            ShowGlow(ItemFactory.GetInstance().GetItem(goods?.mItemID ?? 0)?.mQuility ?? 0);
        }
    }

    /// <summary>One more medal has arrived.</summary>
    public void addProgress()
    {
        // The result of a battle knows only those from before it.
        mMedalCount = Math.Max(mMedalCount, ++mShownMedals);
        ShowMedals();
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_UI_GOLD);
    }

    private void CountMedal()
    {
        if (mShownMedals >= mMedalCount)
        {
            Cancel(CountMedal);
            if (mMedalCount >= mChestItem?.iMedalToOpen)
            {
                ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_BOX_READY);
            }
        }
        else if (Object.IsShown)
        {
            // The way home can lead to the world map first.
            addProgress();
        }
    }

    public void OnOpenChestClick()
    {
        if (mChestItem is null)
        {
            return;
        }

        UICommonGoldAnimationSgl.Hidden();
        if (IsFull)
        {
            HandleOpenChestClick(enClickType.enType_YES);
        }
        else
        {
            const int NeedsMedals = 721;
            Feedback.Warn(IsResting ? NextComesLater : NeedsMedals);
        }
    }

    public void HandleOpenChestClick(enClickType answer)
    {
        UIMessageBoxSgl.PopHidden();
        if (answer == enClickType.enType_YES && mChestItem is { } chest)
        {
            Own.Shop?.SendBuyShopItemRequest(chest.iChestId, mIndex);
        }
    }

    /// <summary>A second less. At the end the player's things tell what stands here now.</summary>
    public void ChestDscTime()
    {
        if (mDscTime < 1)
        {
            Cancel(ChestDscTime);
            Own.Heroes?.SendQueryAssetsRequest();
            return;
        }

        if (mLabelDscTime.Exists())
        {
            (mLabelDscTime.Text, mLabelDscTime.Object.Active) = (GameTool.GetInstance().GetFreeChestDscTimeBySecond(mDscTime), true);
        }

        mDscTime--;
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void ShowChest(Rows.ShopItem? goods)
    {
        if (mChestTexture.Exists() && goods is not null)
        {
            ElementDisplay.Show(goods.mItemID, mChestTexture);
            if (mChestTexture.Children is [] && ItemFactory.GetInstance().GetItem(goods.mItemID) is { } item)
            {
                Templates.Create("ShownElement", mChestTexture)?.Get<UITextureInfo>()?.SetDisplay(item.mUIArtID);
            }
        }

        foreach (var part in mChestTexture.IfExists()?.GetAllBelow<Widget>() ?? [])
        {
            part.Color = mChestItem is { iChestId: < 0, iMedalToOpen: >= 0 } ? LockedTint : Color.White;
        }
    }

    private void ShowMedals()
    {
        var needed = mChestItem?.iMedalToOpen ?? 0;

        // Those above stay for the next chest.
        mWinpointNum.IfExists()?.Text = Text(Math.Min(mShownMedals, needed));
        mBoxItemValue.IfExists()?.Text = "/" + Text(needed);
        mBoxItemProgress.IfExists()?.Value = needed > 0 ? mShownMedals / (float)needed : 1;
    }

    private void ShowGlow(int quality)
    {
        ChestEffectName = quality >= 1 && quality <= Glows.Length ? Glows[quality - 1] : ChestEffectName;
        ChestEffectObj = ChestEffectName.Length > 0 ? Templates.Create(ChestEffectName, Object) : null;
    }
}
