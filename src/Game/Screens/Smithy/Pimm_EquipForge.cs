using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Smithy;

/// <summary>Makes a piece that a hero wears better with pieces and metal of the bag, and shows beforehand what that gives.</summary>
public sealed class Pimm_EquipForge : Component
{
    private const int PreciousQuality = 3;
    private const int New = 773, LevelText = 1449;
    private const int AtItsBest = 774, NoMore = 775, Plus = 776, Minus = 777, BetterThanEver = 778;
    private const int ChooseFirst = 2366, NothingToForge = 2367, MeltPrecious = 2368, MoreGold = 10028;

    public ZqGridScript? mEquipGrid;
    public DraskBagItemScript? mForgeEquip;
    public SceneObject? mNoEquipTipObj;
    public Label? mLabelEquipName;
    public Label? mLabelCurrentLevel;
    public Label? mLabelNextlevel;
    public Label? mLabelExp;
    public ProgressBar? mProgressExp;

    /// <summary>A line for each property: its name, its value, an arrow and the value to come.</summary>
    public List<Label> mLabelPropertyNames = [];
    public List<Label> mLabelCurrentValues = [];
    public List<Label> mLabelNextValues = [];
    public List<SceneObject> mObjArrows = [];
    public Label? mLabelCost;
    public Button? mForgeBtn;
    public Particles? mParticleSys;

    /// <summary>How many of each material go into the forge, by the material's number in the bag.</summary>
    private readonly Dictionary<int, int> mEquipExpDic = [];
    private List<ShopItemInfo> mShopItemInfoList = [];
    private EquipInfo? mEquipInfo;

    private static Actor? Player => GameManager.GetInstance().GetActor();

    private static int GoldOfExp => Cells.Int(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_GOLD_STRENG));

    private int iAddExp => mShopItemInfoList.Sum(material => Chosen(material) * ExpOf(material));

    public void Open(EquipInfo piece)
    {
        mEquipInfo = piece;
        ReadBag();
    }

    public void OnCloseClick() => Pimm_EquipForgeSgl.PopHidden();

    /// <summary>Takes one more of a material, or gives one back.</summary>
    public void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (obj.Get<Pimm_EquipForgeItem>() is not { } cell || mEquipInfo is null)
        {
            return;
        }

        var material = mShopItemInfoList[mEquipGrid!.IndexOf(row, col)];
        var isMore = cell.TakeOperation();
        if (isMore && NeedOf(Preview().Level) is null)
        {
            Feedback.Warn(AtItsBest);
        }
        else if (isMore && Chosen(material) >= material.mOwnCount)
        {
            Feedback.Warn(NoMore);
        }
        else if (isMore || Chosen(material) > 0)
        {
            Change(material, isMore ? 1 : -1);
            Tell(isMore ? Plus : Minus, ExpOf(material));
            SetDisplay();
        }
    }

    /// <summary>Chooses what the next level takes: pieces first, the cheapest before all others, then metal.</summary>
    public void OnOnceForgeClick()
    {
        var (level, exp) = Preview();
        if (NeedOf(level) is not { } need)
        {
            Feedback.Warn(AtItsBest);
            return;
        }

        if (mShopItemInfoList.Count == 0)
        {
            Feedback.Warn(NothingToForge);
            return;
        }

        var start = iAddExp;
        foreach (var material in mShopItemInfoList)
        {
            while (Gathered() < need && (IsPiece(material) || Gathered() + ExpOf(material) <= need) && TakeOne(material))
            {
            }
        }

        // Only now more than it takes, and as little more as there is.
        if (Gathered() < need
            && mShopItemInfoList.Where(material => !IsPiece(material) && Chosen(material) < material.mOwnCount).MinBy(ExpOf) is { } least)
        {
            TakeOne(least);
        }

        if (iAddExp == 0)
        {
            Feedback.Warn(MoreGold);
            return;
        }

        if (iAddExp > start)
        {
            Tell(Plus, iAddExp - start);
        }

        SetDisplay();

        int Gathered() => exp + iAddExp - start;
    }

    public void OnForgeClick()
    {
        if (mEquipExpDic.Count == 0)
        {
            Feedback.Warn(ChooseFirst);
        }
        else if (mShopItemInfoList.Exists(material => Chosen(material) > 0 && IsPiece(material) && material.iQuilty >= PreciousQuality))
        {
            Question.Ask(LocManager.GetInstance().GetText(MeltPrecious), Send, isLoss: true);
        }
        else
        {
            Send();
        }
    }

    public void HandleEquipUpgradeEvent(int iEventID, object? args)
    {
        // Two heroes can wear the same piece in the same place.
        if (args is not EventArgs_EquipUpgrade { result: { } reply } || mEquipInfo is not { } piece
            || (reply.iEquipUUID, reply.iTankUUID) != (piece.mUUID, piece.mOwnerUUID))
        {
            return;
        }

        ReadAnew();
        Feedback.GoodNews(BetterThanEver);
        mParticleSys.IfExists()?.Play();
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_EQUIP_LVUP);
    }

    protected override void Created()
    {
        if (mEquipGrid.Exists())
        {
            mEquipGrid.onSetCell += cell =>
            {
                var material = mShopItemInfoList[cell.Index];
                (cell as Pimm_EquipForgeItem)?.SetDisPlay(material, Chosen(material));
            };
            mEquipGrid.onCellClick += HandleCellClick;
        }

        this.Listen(GlobalEventDef.EVENT_PIMM_EQUIP_UPGRADE, HandleEquipUpgradeEvent);

        // Any answer can give the things of the bag other numbers. The heroes follow within the same frame.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_SELL_BAGITEM_FINISH, (_, _) => After(0, ReadAnew));
    }

    private static bool IsPiece(ShopItemInfo material) => ItemFactory.GetInstance().GetEquipItemByID(material.mID)?.mEquipPart > 0;

    private static int ExpOf(ShopItemInfo material) => material.mForge + material.iLevelExp;

    private int Chosen(ShopItemInfo material) => mEquipExpDic.GetValueOrDefault(material.mUUID);

    /// <summary>What the piece needs to rise from a level; null at its best.</summary>
    private int? NeedOf(int level) => level < mEquipInfo?.mQuilty
        ? ItemFactory.GetInstance().GetEquipLvUpItem(mEquipInfo.mQuilty, level + 2)?.mEquipNeedExp
        : null;

    /// <summary>What the piece will be with all that was chosen.</summary>
    private (int Level, int Exp) Preview()
    {
        var (level, exp) = (mEquipInfo?.mLevel ?? 0, (mEquipInfo?.mExp ?? 0) + iAddExp);
        while (NeedOf(level) is { } need && exp >= need)
        {
            (level, exp) = (level + 1, exp - need);
        }

        return (level, exp);
    }

    /// <summary>After each answer of the server the bag has other entries, and the piece is another object.</summary>
    private void ReadAnew()
    {
        if (mEquipInfo is { } old && ItemFactory.GetInstance().GetEquipItemByID(old.mEquipID) is { } row
            && EquipSystem.GetEquipByPos(row.mEquipPart - 1, old.mOwnerUUID) is { } piece && piece.mEquipID == old.mEquipID)
        {
            mEquipInfo = piece;
        }

        ReadBag();
    }

    private void ReadBag()
    {
        mEquipExpDic.Clear();
        var materials = (Own.Bag?.GetShopItemInfoListByShopType(enShopItemType.enShopItemType_Equip) ?? [])
            .FindAll(material => ItemFactory.GetInstance().GetEquipItemByID(material.mID) is not null);
        var metal = materials.ToLookup(material => material.mID is KnownNumbers.ScrapIron or KnownNumbers.SilverIngot);
        mShopItemInfoList =
        [
            .. metal[false].Where(material => !IsPiece(material)).Order(new CompareForgeInfo2()),
            .. metal[false].Where(IsPiece).Order(new CompareForgeInfo()),
            .. metal[true],
        ];
        mNoEquipTipObj.IfExists()?.Active = mShopItemInfoList.Count == 0;
        SetDisplay();
    }

    private bool TakeOne(ShopItemInfo material)
    {
        if (Chosen(material) >= material.mOwnCount || Player?.GetGold() < (long)(iAddExp + ExpOf(material)) * GoldOfExp)
        {
            return false;
        }

        Change(material, 1);
        return true;
    }

    private void Change(ShopItemInfo material, int by)
    {
        mEquipExpDic[material.mUUID] = Chosen(material) + by;
        if (mEquipExpDic[material.mUUID] < 1)
        {
            mEquipExpDic.Remove(material.mUUID);
        }
    }

    private void Tell(int text, int exp) => JumpNumManager.GetInstance().PlayJumpNum(new JumpNumData(
        JumpNumType.JumpNumType_HeroProperty, LocManager.GetInstance().GetText(text) + GameTool.Grouped(exp), Object.Position, 0, 1));

    private void Send()
    {
        if (mEquipInfo is { } piece)
        {
            Own.Heroes?.SendEquipUpgrade(
                piece.mUUID, piece.mOwnerUUID, [.. mEquipExpDic.Select(chosen => new stEquipment { iItemUUID = chosen.Key, iCount = chosen.Value })]);
        }
    }

    private void SetDisplay()
    {
        mEquipGrid.IfExists()?.SetCount(mShopItemInfoList.Count, bResetMode: false);
        if (mEquipInfo is not { } piece || ItemFactory.GetInstance().GetEquipItemByID(piece.mEquipID) is not { } row)
        {
            return;
        }

        var (level, exp) = Preview();
        var shown = ShopItemInfo.OfBag(piece.mEquipID, 1);
        (shown.iLevel, shown.iLevelExp) = (level, exp);
        mForgeEquip.IfExists()?.SetDisPlay(shown);

        var texts = LocManager.GetInstance();
        mLabelEquipName.IfExists()?.Text = texts.GetText(row.mEquipNameLoc);
        mLabelCurrentLevel.IfExists()?.Text = piece.mLevel < 1 ? texts.GetText(New) : texts.Format(LevelText, piece.mLevel);
        mLabelNextlevel.IfExists()?.Text = level > piece.mLevel ? texts.Format(LevelText, level) : "";
        ShowProperties(piece, level);
        ShowExp(piece, level, exp);
        ShowCost();
    }

    private void ShowProperties(EquipInfo piece, int level)
    {
        var now = ItemFactory.GetEquipPropertyDic(piece.mEquipID, piece.mLevel).ToList();
        var next = ItemFactory.GetEquipPropertyDic(piece.mEquipID, level);
        for (var line = 0; line < mLabelPropertyNames.Count; line++)
        {
            var isUsed = line < now.Count;
            mLabelPropertyNames[line].Text = isUsed ? PropertyTexts.NameOf(now[line].Key) : "";
            mLabelCurrentValues[line].Text = isUsed ? PropertyTexts.ValueOf(now[line].Key, now[line].Value) : "";
            mObjArrows[line].Active = isUsed && level > piece.mLevel;
            mLabelNextValues[line].Text = mObjArrows[line].Active ? PropertyTexts.ValueOf(now[line].Key, next[now[line].Key]) : "";
        }
    }

    private void ShowExp(EquipInfo piece, int level, int exp)
    {
        // A level that was just reached is shown as full, not as the next one's beginning.
        var need = NeedOf(level);
        if (need is not null && exp == 0 && level > piece.mLevel)
        {
            need = exp = ItemFactory.GetInstance().GetEquipLvUpItem(piece.mQuilty, level + 1)?.mEquipNeedExp ?? 0;
        }

        mLabelExp.IfExists()?.Text = need is null ? "max" : $"{GameTool.Grouped(exp)}/{GameTool.Grouped(need.Value)}";
        mProgressExp.IfExists()?.Value = need is > 0 ? (float)exp / need.Value : 1;
    }

    private void ShowCost()
    {
        var (cost, gold) = ((long)iAddExp * GoldOfExp, Player?.GetGold() ?? 0);
        mLabelCost.IfExists()?.Text = $"{GameTool.Grouped(cost)}/{(gold < cost ? "[FF6A5A]" : "")}{GameTool.Grouped(gold)}";
        mForgeBtn.IfExists()?.Usable = gold >= cost;
    }
}

[Screen("PimmEquipForge", enFuncName.enFuncName_Pimm_EquipForge)]
public sealed class Pimm_EquipForgeSgl : ScreenSgl<Pimm_EquipForgeSgl, Pimm_EquipForge>
{
    /// <param name="piece">One that a hero wears.</param>
    public void Open(EquipInfo piece) => Show()?.Open(piece);
}
