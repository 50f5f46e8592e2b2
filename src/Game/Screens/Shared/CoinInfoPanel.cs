using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>A currency, an item or a piece of equipment: how much of it the player has, where it comes from and what it is good for.</summary>
public sealed partial class CoinInfoPanel : Component
{
    private const int GetThing = 1039;

    public UITextureInfo? mTextureInfo;

    /// <summary>How much the player has.</summary>
    public Label? mLabelLv;

    /// <summary>How full the store is; only what needs a store has it.</summary>
    public ProgressBar? mProgressBar;

    /// <summary>The name.</summary>
    public Label? mLabelTips;

    /// <summary>What it is, and what it is good for.</summary>
    public Label? mLabelDes;

    /// <summary>How much is missing for what the player wanted to do.</summary>
    public Label? mLabelMissing;

    /// <summary>Leads to one part of the game.</summary>
    public Template? mFunctionOpenItemPrefab;

    /// <summary>The ways to more of it, and the group that they are in.</summary>
    public SceneObject? mSourceGrid;
    public SceneObject? mSourceObj;

    /// <summary>What it is good for.</summary>
    public SceneObject? mUseGrid;
    public SceneObject? mUseObj;

    /// <inheritdoc cref="CoinInfoPanelSgl.Open"/>
    public void Open(int iItemID, bool isMoreTips, int iNeedNum, int curNum)
    {
        var thing = Thing.Of(iItemID);
        mTextureInfo.IfExists()?.SetDisplay(thing.Art);
        var count = curNum != 0 ? curNum : Holdings.Of(iItemID);
        ShowCount(count, Holdings.MostOf(iItemID));
        if (mProgressBar.Exists())
        {
            mProgressBar.Value = Holdings.ShareOf(iItemID, count);
            mProgressBar.Object.Active = Holdings.MostOf(iItemID) is not null;
        }

        var texts = LocManager.GetInstance();
        mLabelTips.IfExists()?.Text = isMoreTips ? texts.Format(GetThing, thing.Name) : thing.Name;
        mLabelDes.IfExists()?.Text = thing.Words;
        if (mLabelMissing.Exists())
        {
            mLabelMissing.Text = texts.Format(enLanguage.KEY_STILL_MISSING, GameTool.Grouped(iNeedNum - count));
            mLabelMissing.Object.Active = iNeedNum > count;
        }

        mSourceObj.IfExists()?.Active = thing.Source.Length > 0;
        mUseObj.IfExists()?.Active = thing.Use.Length > 0;
        InstantiateFunctionItem(thing.Source, mSourceGrid);
        InstantiateFunctionItem(thing.Use, mUseGrid);
    }

    public void Close() => CoinInfoPanelSgl.PopHidden();

    private void ShowCount(int count, int? most) => mLabelLv.IfExists()?.Text =
        most is null ? GameTool.Grouped(count) : $"{GameTool.Grouped(count)}/{GameTool.Grouped(most.Value)}";

    private void InstantiateFunctionItem(string strFunctions, SceneObject? grid)
    {
        if (grid.Exists())
        {
            grid.DestroyChildren();
            foreach (var function in Cells.Ints(strFunctions))
            {
                mFunctionOpenItemPrefab?.Create(grid).Get<FunctionItemScript>()?.SetDisplay(function, JumpToFunction);
            }
        }
    }

    private readonly record struct Thing(string Art, string Name, string Words, string Source, string Use)
    {
        public static Thing Of(int id)
        {
            var factory = ItemFactory.GetInstance();
            return factory.GetItem(id) is { } item
                ? new(item.mSmallArtID, ItemFactory.NameOf(item), ItemFactory.DescriptionOf(item), item.mSource, item.mUseFunction)
                : factory.GetEquipItemByID(id) is { } equip ? new(
                    equip.mUIArtID, LocManager.GetInstance().GetText(equip.mEquipNameLoc) ?? "", LocManager.GetInstance().GetText(equip.mEquipDesLoc) ?? "",
                    equip.mSource, equip.mUseFunction)
                : new("", "", "", "", "");
        }
    }
}
