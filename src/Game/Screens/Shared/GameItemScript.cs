using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>A cell that shows an award or a rune from a chest. Runes say more while they are held.</summary>
public class GameItemScript : Component
{
    public UITextureInfo? mArt;
    public Label? mCount;
    public Label? mName;

    /// <summary>The frame of a hero.</summary>
    public UITextureInfo? mTextureInfoBg;

    /// <summary>The frame of everything else.</summary>
    public SceneObject? mUISpriteObj;
    public Sprite? mADTypeSprite;

    [NotAValue]
    protected object? mData { get; set; }

    public object? GetData() => mData;

    /// <param name="data">An AwardUnit or an OpenChestResult.</param>
    public virtual void SetDisplay(object? data, bool bigIcon = false)
    {
        mData = data;
        switch (data)
        {
            case AwardUnit award:
                ShowAward(award, bigIcon);
                ShowCount(award.iVal);
                break;
            case OpenChestResult result:
                ShowRune(result.iRuneItemID);
                ShowCount(0);
                break;
            default:
                Log.Error("未能识别的类型");
                break;
        }
    }

    public void OnPress(bool isPress)
    {
        if (!isPress)
        {
            CommonTipSgl.Hidden();
        }
        else if (mData is OpenChestResult or AwardUnit { iType: enAwardType.enAwardType_Rune })
        {
            CommonTipSgl.GetInstance().Open(mData);
        }
        else if (mData is not AwardUnit)
        {
            // Of money and the like there is nothing to tell, and touching a price is no fault.
            Log.Error("未能识别的类型");
        }
    }

    /// <summary>The finger can't let go any more of what has gone.</summary>
    protected override void SwitchedOff()
    {
        if (Object.Get<HitArea>() is { IsHeld: true })
        {
            CommonTipSgl.Hidden();
        }
    }

    protected override void Created()
    {
        var area = Object.Ensure<HitArea>();
        area.Press.Add(_ => OnPress(true));
        area.Release.Add(_ => OnPress(false));
    }

    private void ShowAward(AwardUnit award, bool bigIcon)
    {
        var tanks = TankFactory.GetInstance();
        switch (award.iType)
        {
            case enAwardType.enAwardType_Prop or enAwardType.enAwardType_Item:
                if (ItemFactory.GetInstance().GetItem(award.iId, award.iType, 0) is { } item)
                {
                    ShowFrame(heroQuality: null);
                    Show(bigIcon ? item.mUIArtID : item.mSmallArtID, ItemFactory.NameOf(item));
                }

                break;
            case enAwardType.enAwardType_Tank:
                if (tanks.GetTankItem(award.iId) is { } hero)
                {
                    ShowFrame(GameTool.GetHeroCardQuality(hero.mQuilty));
                    Show(hero.mUIArtName, Text(hero.mNameLocID));
                }

                break;
            case enAwardType.enAwardType_Rune:
                ShowRune(award.iId);
                break;
            case enAwardType.enAwardType_Skin:
                if (tanks.GetTankSkinItemByID(award.iId) is { } skin)
                {
                    Show(skin.mUIArtName, Text(skin.mNameLocID));
                }

                break;
            case enAwardType.enAwardType_Shell:
                if (tanks.GetTankShellItemByID(award.iId) is { } shell)
                {
                    Show(shell.mUIArtName, Text(shell.mNameLocID));
                }

                break;
            default:
                Log.Error($"未知类型 {award.iType}");
                break;
        }
    }

    private void ShowRune(int id)
    {
        if (RuneFactory.GetInstance().GetRuneItemByID(id) is { } rune)
        {
            Show(rune.mArtID, Text(rune.mName));
        }
    }

    private void Show(string art, string? name)
    {
        mArt.IfExists()?.SetDisplay(art);
        mName.IfExists()?.Text = name;
    }

    private static string? Text(int id) => LocManager.GetInstance().GetText(id);

    private void ShowFrame(enTypeHeroCardQuality? heroQuality)
    {
        mUISpriteObj.IfExists()?.Active = heroQuality is null;
        if (mTextureInfoBg.Exists())
        {
            mTextureInfoBg.Object.Active = heroQuality is not null;
            if (heroQuality is { } quality)
            {
                mTextureInfoBg.SetDisplay(GameTool.GetInstance().GetCardQualityIcon(quality));
            }
        }
    }

    /// <summary>One of a thing needs no number.</summary>
    private void ShowCount(int count)
    {
        if (mCount.Exists())
        {
            mCount.Text = GameTool.Grouped(count);
            mCount.Object.Active = count > 1;
        }
    }
}
