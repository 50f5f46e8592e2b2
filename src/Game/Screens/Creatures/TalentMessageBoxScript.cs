using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

public delegate void TalentConfirmUpgradeEvent(int iTalentID);

/// <summary>Asks before talents are learnt: what they bring and what they cost.</summary>
public sealed class TalentMessageBoxScript : Component
{
    private const int SeveralTalents = 1374, NewTalent = 2545, TalentsAtOnce = 2546;

    public Label? mLabelTalentName;
    public Label? mLabelTalentDes;

    /// <summary>The picture of one talent, and those of several.</summary>
    public Sprite? mSpriteSingle;
    public SceneObject? mSpriteMultipleObj;
    public List<Sprite> mSpriteTalents = [];

    public List<Label> mTalentNames = [];
    public List<Label> mTalentValues = [];
    public Label? mLabelCost;

    private TalentConfirmUpgradeEvent? mTalentConfirmUpgradeEvent;
    private int iCost;
    private int iTalentID;

    /// <param name="iHeroID">The kind of hero.</param>
    /// <param name="iTalentIDs">In ascending order.</param>
    /// <param name="e">Told the last of them when the player agrees and can pay. The box stays open.</param>
    public void SetDisplay(int iHeroID, int[] iTalentIDs, TalentConfirmUpgradeEvent? e)
    {
        mTalentConfirmUpgradeEvent = e;
        var rows = Array.ConvertAll(iTalentIDs, talent => TankFactory.GetInstance().GetTalentLvupItemByHIDAndOID(talent, iHeroID));
        iTalentID = iTalentIDs.LastOrDefault();
        iCost = rows.Sum(CostOf);

        var texts = LocManager.GetInstance();
        var isSingle = iTalentIDs.Length == 1;
        mSpriteSingle.IfExists()?.Object.Active = isSingle;
        mSpriteMultipleObj.IfExists()?.Active = !isSingle;
        mLabelTalentName.IfExists()?.Text = isSingle ? texts.GetText(rows[0]?.mNameLoc ?? 0) : texts.GetText(SeveralTalents);
        mLabelTalentDes.IfExists()?.Text =
            isSingle ? texts.GetText(NewTalent) : texts.Format(TalentsAtOnce, iTalentIDs.Length);
        mSpriteSingle.IfExists()?.Image = TalentItemScript.GetTalentIcon(rows.FirstOrDefault()?.mEquipProperty1 ?? "");
        for (var i = 0; i < mSpriteTalents.Count; i++)
        {
            var row = rows.ElementAtOrDefault(i);
            mSpriteTalents[i].Object.Active = row is not null;
            mSpriteTalents[i].Image = TalentItemScript.GetTalentIcon(row?.mEquipProperty1 ?? "");
        }

        var properties = new Dictionary<Pimm_Role_Property, int>();
        Array.ForEach(rows, row => addPimmRolePropertyCheck(row?.mEquipProperty1 ?? "", properties));
        ShowProperties(properties, mTalentNames, mTalentValues);
        ShowCost();
    }

    public void OnConfirmClick()
    {
        if (CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(KnownNumbers.TalentSpark), iCost, isShowCoinInfo: true))
        {
            mTalentConfirmUpgradeEvent?.Invoke(iTalentID);
        }
    }

    public void OnCloseClose() => Object.Active = false;

    /// <summary>Adds what a talent brings.</summary>
    public static void addPimmRolePropertyCheck(string strProperty, Dictionary<Pimm_Role_Property, int> dic)
    {
        if (Cells.List(strProperty) is [var word, var value, ..])
        {
            var property = ItemFactory.GetPropertyEnumByStr(word);
            dic[property] = dic.GetValueOrDefault(property) + Cells.Int(value);
        }
    }

    /// <summary>How much of the material a talent costs.</summary>
    internal static int CostOf(Rows.TalentLvupItem? row) => Cells.Ints(row?.mCost ?? "").ElementAtOrDefault(1);

    /// <summary>Lists gains by name and value, as far as there is room.</summary>
    internal static void ShowProperties(Dictionary<Pimm_Role_Property, int> properties, List<Label> names, List<Label> values)
    {
        var gains = properties.Where(gain => PropertyTexts.NameOf(gain.Key).Length > 0).ToList();
        for (var i = 0; i < names.Count && i < values.Count; i++)
        {
            names[i].Object.Active = values[i].Object.Active = i < gains.Count;
            if (i < gains.Count)
            {
                names[i].Text = PropertyTexts.NameOf(gains[i].Key);
                values[i].Text = "+" + PropertyTexts.ValueOf(gains[i].Key, gains[i].Value);
            }
        }
    }

    private void ShowCost() => mLabelCost.IfExists()?.Text = GameTool.OfNeeded(Holdings.Of(KnownNumbers.TalentSpark), iCost);
}
