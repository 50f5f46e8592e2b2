using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Smithy;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Creatures;

/// <summary>Two pages: a piece of equipment, and the list of those that a hero could wear in its place.</summary>
public sealed class Pimm_EquipDetail : Component
{
    private const int PeopleAndBonus = 115, SuitsEveryPeople = 1461, WornAs = 753;
    private const int ForPower = 1917, ForAgile = 1918, ForClever = 1919;

    private static readonly string[] strTendencyIcons = ["ic_shuxing_STR", "ic_shuxing_AGI", "ic_shuxing_INT"];

    /// <summary>The page of the piece.</summary>
    public SceneObject? mDetailObj;

    /// <summary>What can be done with a piece that a hero wears.</summary>
    public SceneObject? mFunctionObj;
    public SceneObject? mBuyBtnObj;
    public PriceTag? mPrice;
    public Sprite? mEquipQuilty;
    public UITextureInfo? mEquipIcon;
    public Label? mLabelEquipName;
    public Sprite? mSpriteEquipTendency;

    /// <summary>What the piece is worth to the hero.</summary>
    public Label? mLabelFightValue;
    public SceneObject? mFightValueObj;
    public Label? mLabelEquipDes;
    public Label? mLabelRaceBonus;

    /// <summary>First where it is worn, then what it gives.</summary>
    public List<Label> mLabelProperties = [];
    public List<SceneObject> mStarObjs = [];

    /// <summary>The page of the list.</summary>
    public SceneObject? mEquipListObj;

    /// <summary>What the hero wears so far.</summary>
    public SceneObject? mCurrentEquip;
    public SceneObject? mNoEquip;
    public Sprite? mList_EquipQuilty;
    public UITextureInfo? mList_EquipIcon;
    public Label? mList_LabelEquipName;
    public Label? mList_LabelFightValue;
    public SceneObject? mList_FightValueObj;
    public SceneObject? mLabelNoEquipList;
    public ZqGridScript? mGrid;

    private List<EquipInfo> mEquipInfoList = [];
    private EquipInfo? mEquipInfo;
    private int mRoleUUID;
    private int mPos = 2;
    private EquipOperation mEquipOperation;
    private OnEventCallBack? mOnClickEvent;

    /// <inheritdoc cref="Pimm_EquipDetailSgl.Open"/>
    public void Open(EquipInfo? equipInfo, int iRoleUUID, int iPos, EquipOperation operation, OnEventCallBack? e)
    {
        mEquipInfo = equipInfo is { mEquipID: > 0 } ? equipInfo : null;
        (mRoleUUID, mPos, mEquipOperation, mOnClickEvent) = (iRoleUUID, iPos, operation, e);
        if (mEquipInfo is { } shown)
        {
            SetDisplayDetail(shown, iRoleUUID > 0);
        }
        else
        {
            SetDisplayList(null, iRoleUUID, iPos);
        }
    }

    public void OnTakeOff() => Wear(null);

    public void OnReplace() => SetDisplayList(mEquipInfo, mRoleUUID, mPos);

    public void OnForgeClick()
    {
        if (mEquipInfo is { } piece)
        {
            Pimm_EquipForgeSgl.GetInstance().Open(piece);
        }
    }

    public void OnBuyEquipClick() => mOnClickEvent?.Invoke(enClickType.enType_YES);

    /// <summary>From the list back to the piece, if there is one, and from there out.</summary>
    public void OnCloseClick()
    {
        if (mEquipInfo is not null && mEquipListObj.IfExists()?.Active == true)
        {
            ShowPage(isList: false);
        }
        else
        {
            Pimm_EquipDetailSgl.PopHidden();
        }
    }

    public void HandleSetCell(ZqBaseCellScript cell) =>
        ((Pimm_EquipItem)cell).SetDisPlay(mEquipInfoList[cell.Index]);

    public void HandleCellClick(int row, int col, SceneObject cell)
    {
        if (cell.Get<Pimm_EquipItem>()?.GetEquipInfo() is { } piece)
        {
            Wear(piece);
        }
    }

    /// <summary>The forge has made the piece better.</summary>
    public void HandleEquipUpgradeEvent(int iEventID, object? args)
    {
        if (args is EventArgs_EquipUpgrade { result: { } reply } && EquipSystem.GetEquipByPos(mPos, reply.iTankUUID) is { mEquipID: > 0 } piece)
        {
            mEquipInfo = piece;
            SetDisplayDetail(piece, reply.iTankUUID > 0);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_EQUIP_UPGRADE, HandleEquipUpgradeEvent);

        // Any answer can give the things of the bag other numbers. The heroes follow within the same frame.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_SELL_BAGITEM_FINISH, (_, _) => After(0, ReadAnew));
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }
    }

    private void ReadAnew()
    {
        if (mEquipListObj.IfExists()?.Active == true)
        {
            SetDisplayList(mEquipInfo, mRoleUUID, mPos);
        }
    }

    /// <summary>Asks for a piece of the bag or of another hero; null only takes off.</summary>
    private void Wear(EquipInfo? piece) => EquipSystem.SendWearEquipRequest(
        mRoleUUID,
        piece?.mUUID ?? 0,
        mEquipInfo?.mUUID ?? 0,
        piece?.mOwnerUUID ?? 0,
        enEquipmentActionType.enEquipmentActionType_Normal,
        0,
        0);

    private void SetDisplayDetail(EquipInfo piece, bool hasFunctions)
    {
        var isSold = mEquipOperation == EquipOperation.EquipOperation_Buy;
        mFunctionObj.IfExists()?.Active = hasFunctions && !isSold;
        mBuyBtnObj.IfExists()?.Active = isSold;
        if (ItemFactory.GetInstance().GetEquipItemByID(piece.mEquipID) is { } row)
        {
            var texts = LocManager.GetInstance();
            mLabelEquipName.IfExists()?.Text = $"{texts.GetText(row.mEquipNameLoc)}  {GameTool.GetItemQualityDesLoc((itemQuality)row.mEquipQuilty)}";
            ShowTendency(strTendencyIcons.ElementAtOrDefault(row.mEquipType - 1));
            mEquipQuilty.IfExists()?.Image = GameTool.GetItemQualityBg((itemQuality)row.mEquipQuilty);
            mEquipIcon.IfExists()?.SetDisplay(row.mUIArtID);
            for (var star = 0; star < mStarObjs.Count; star++)
            {
                mStarObjs[star].IfExists()?.Active = star < piece.mLevel;
            }

            ShowFightValue(piece.mFightValue, mLabelFightValue, mFightValueObj);
            mLabelRaceBonus.IfExists()?.Text = row.mRaceBonus < 1
                ? texts.GetText(SuitsEveryPeople)
                : texts.Format(PeopleAndBonus, texts.GetText(TankFactory.GetRaceNameLocID(row.mRace)), row.mRaceBonus);
            mLabelEquipDes.IfExists()?.Text = Describe(row);
            ShowProperties(piece, row);
        }

        ShowPage(isList: false);
    }

    private void ShowTendency(string? icon)
    {
        if (mSpriteEquipTendency.Exists())
        {
            (mSpriteEquipTendency.Image, mSpriteEquipTendency.Object.Active) = (icon, icon is not null);
        }
    }

    /// <summary>Whom it fits. What fits everybody is worn in places that open late.</summary>
    private static string Describe(Rows.EquipItem row)
    {
        var texts = LocManager.GetInstance();
        return (Pimm_Role_Tendency)row.mEquipType switch
        {
            Pimm_Role_Tendency.Pimm_Role_Property_Power => texts.GetText(ForPower) ?? "",
            Pimm_Role_Tendency.Pimm_Role_Property_Agile => texts.GetText(ForAgile) ?? "",
            Pimm_Role_Tendency.Pimm_Role_Property_Intelligence => texts.GetText(ForClever) ?? "",
            _ when (EquipPartType)(row.mEquipPart - 1) is EquipPartType.EquipPartType_Decoration or EquipPartType.EquipPartType_Treasure =>
                GameTool.NeedsQuality(EquipSystem.GetQualityOfPart(row.mEquipPart - 1)),
            _ => "",
        };
    }

    private void ShowProperties(EquipInfo piece, Rows.EquipItem row)
    {
        var place = GameTool.GetEquipTypeDes((Pimm_Role_Tendency)row.mEquipType, (EquipPartType)(row.mEquipPart - 1));
        var first = ItemFactory.GetEquipPropertyDic(piece.mEquipID, 0);
        List<string> lines =
        [
            LocManager.GetInstance().GetText(WornAs) + place,
            .. from property in ItemFactory.GetEquipPropertyDic(piece.mEquipID, piece.mLevel)
               let value = first.GetValueOrDefault(property.Key)
               select PropertyTexts.Line(property.Key, value, property.Value - value),
        ];
        for (var i = 0; i < mLabelProperties.Count; i++)
        {
            mLabelProperties[i].Text = lines.ElementAtOrDefault(i);
            mLabelProperties[i].Object.Active = i < lines.Count;
        }
    }

    private void SetDisplayList(EquipInfo? current, int iRoleUUID, int iPos)
    {
        if (current is not null && ItemFactory.GetInstance().GetEquipItemByID(current.mEquipID) is { } row)
        {
            mList_EquipQuilty.IfExists()?.Image = GameTool.GetItemQualityBg((itemQuality)row.mEquipQuilty);
            mList_EquipIcon.IfExists()?.SetDisplay(row.mUIArtID);
            mList_LabelEquipName.IfExists()?.Text = LocManager.GetInstance().GetText(row.mEquipNameLoc);
            ShowFightValue(current.mFightValue, mList_LabelFightValue, mList_FightValueObj);
        }

        mCurrentEquip.IfExists()?.Active = current is not null;
        mNoEquip.IfExists()?.Active = current is null;
        mEquipInfoList = Own.Bag?.GetWearEquipInfoList(iRoleUUID, iPos) ?? [];
        mLabelNoEquipList.IfExists()?.Active = mEquipInfoList.Count == 0;
        ShowPage(isList: true);
        mGrid.IfExists()?.SetCount(mEquipInfoList.Count, bResetMode: true);
    }

    private static void ShowFightValue(int value, Label? label, SceneObject? group)
    {
        label.IfExists()?.Text = GameTool.Grouped(value);
        group.IfExists()?.Active = value >= 1;
    }

    private void ShowPage(bool isList)
    {
        mDetailObj.IfExists()?.Active = !isList;
        mEquipListObj.IfExists()?.Active = isList;
    }
}
