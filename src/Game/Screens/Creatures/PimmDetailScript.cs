using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Creatures;

/// <summary>Two pages: the creature that a hero carries, and the list of those that it could take along.</summary>
public sealed class PimmDetailScript : Component
{
    public ZqGridScript? mGrid;
    public SceneObject? mDetailObj;
    public SceneObject? mPimmListObj;

    /// <summary>Over the list: the creature so far, or that there is none.</summary>
    public SceneObject? mCurrentPimm;
    public SceneObject? mNoPimm;

    public PrepareHeroItemScript? mPimmItem;
    public Label? mLabelPimmName;
    public Sprite? mSpritePimmRace;

    /// <summary>What the creature is worth to this hero.</summary>
    public Label? mLabelFightValue;
    public List<Label> mLabelProperties = [];

    public PrepareHeroItemScript? mPimm2Item;
    public Label? mList_LabelPimmName;
    public Label? mList_LabelFightValue;
    public SceneObject? mLabelNoPimmList;

    private List<int> mActorAIList = [];
    private int mRoleUUID;
    private int mPimmUUID;
    private int mPimmID;

    /// <summary>What a creature would add to a hero by itself.</summary>
    public static int ValueFor(int pimmID, TankItemInfo? hero) =>
        hero is null ? 0 : GameTool.CalculateFightValue(ElementFactory.GetPimmPropertyDic(pimmID, hero.GetPimm_Role_Tendency()));

    /// <inheritdoc cref="PimmDetailSgl.Open"/>
    public void Open(int pimmUUID, int pimmID, int roleUUID)
    {
        (mPimmUUID, mPimmID, mRoleUUID) = (pimmUUID, pimmID, roleUUID);
        if (pimmUUID != 0)
        {
            SetDisplayDetail();
        }
        else
        {
            SetDisplayList();
        }
    }

    public void OnTakeOff()
    {
        if (mPimmUUID != 0)
        {
            Send(0, 0, 0);
        }
    }

    public void OnReplace() => SetDisplayList();

    /// <summary>From the list back to the creature, if there is one, and from there out.</summary>
    public void OnCloseClick()
    {
        if (mPimmUUID != 0 && mPimmListObj.IfExists()?.Active == true)
        {
            ShowPage(isList: false);
        }
        else
        {
            PimmDetailSgl.PopHidden();
        }
    }

    public void HandleSetCell(ZqBaseCellScript cell) =>
        ((PimmItemScript)cell).SetDisPlay(mActorAIList[cell.Index], mRoleUUID);

    public void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (obj.Get<PimmItemScript>()?.GetPimmUUID() is { } uuid && GameTool.GetActorAIByUUID(uuid) is { } creature)
        {
            Send(creature.m_BlockId, uuid, GameTool.GetTankItemInfoByPimmUUID(uuid)?.mTankUUID ?? 0);
        }
    }

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }
    }

    /// <param name="pimmID">The element of the creature that joins, or 0.</param>
    /// <param name="source">The hero that has it so far, or 0.</param>
    private void Send(int pimmID, int uuid, int source) => EquipSystem.SendWearEquipRequest(
        mRoleUUID, pimmID, mPimmID, source, enEquipmentActionType.enEquipmentActionType_Spite, uuid, mPimmUUID);

    private void SetDisplayDetail()
    {
        if (ElementFactory.GetInstance().ElementItem(mPimmID) is { } row)
        {
            mPimmItem.IfExists()?.SetDisPlay(mPimmID);
            mLabelPimmName.IfExists()?.Text = $"{ElementFactory.NameOf(row)}  {GameTool.GetItemQualityDesLoc((itemQuality)row.mQulity)}";
            mSpritePimmRace.IfExists()?.Image = GameTool.GetRaceIcon(row.mPimmType);
            ShowValue(mLabelFightValue);
            var lines = ElementFactory.GetPimmPropertyDic(mPimmID).Select(property => PropertyTexts.Line(property.Key, property.Value)).ToList();
            for (var i = 0; i < mLabelProperties.Count; i++)
            {
                mLabelProperties[i].Text = lines.ElementAtOrDefault(i);
                mLabelProperties[i].Object.Active = i < lines.Count;
            }
        }

        ShowPage(isList: false);
    }

    private void SetDisplayList()
    {
        if (mPimmUUID != 0)
        {
            mPimm2Item.IfExists()?.SetDisPlay(mPimmID);
            mList_LabelPimmName.IfExists()?.Text = ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(mPimmID));
            ShowValue(mList_LabelFightValue);
        }

        mCurrentPimm.IfExists()?.Active = mPimmUUID != 0;
        mNoPimm.IfExists()?.Active = mPimmUUID == 0;
        var hero = TankSystem.GetTankItemInfoByUUID(mRoleUUID);
        mActorAIList =
        [
            .. (Own.Heroes?.GetCanWearPimmList(mRoleUUID, mPimmUUID) ?? [])
                .OrderBy(static uuid => GameTool.GetTankItemInfoByPimmUUID(uuid) is null)
                .ThenByDescending(uuid => ValueFor(GameTool.GetActorAIByUUID(uuid)?.m_BlockId ?? 0, hero)),
        ];
        mLabelNoPimmList.IfExists()?.Active = mActorAIList.Count == 0;
        ShowPage(isList: true);
        mGrid.IfExists()?.SetCount(mActorAIList.Count, bResetMode: true);
    }

    private void ShowValue(Label? label) => label.IfExists()?.Text =
        GameTool.Grouped(ValueFor(mPimmID, TankSystem.GetTankItemInfoByUUID(mRoleUUID)));

    private void ShowPage(bool isList)
    {
        mDetailObj.IfExists()?.Active = !isList;
        mPimmListObj.IfExists()?.Active = isList;
    }
}
