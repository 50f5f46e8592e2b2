using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Founds a clan, or changes the player's own, with all that can be said about who may join.</summary>
public sealed class DraskFightTeamCreateScript : Component
{
    private const int FoundClan = 1651, ChangeClan = 1748;

    private static readonly em_team_type[] mApplyType = [em_team_type.em_team_type_open, em_team_type.em_team_type_aprove, em_team_type.em_team_type_close];

    public InputField? mInputName;
    public InputField? mInputDeclaration;
    public UITextureInfo? mTextureFlag;
    public Label? mLabelCost;
    public Label? mLabelApplyType;
    public Label? mLabelNeedCup;
    public Label? mLabelTitle;
    public SceneObject? mCreateBtnObj;
    public SceneObject? mChangeBtnObj;

    /// <summary>The flags, if the form has them.</summary>
    public DraskFightTeamIconScript? mTeamIcon;

    private int mFightTeamFlagID = 1;
    private int iCurApplyTypeIndex;
    private int iCurNeedCupIndex;

    private static int[] mNeedCups => Cells.Ints(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_FIGHTTEAM_JOIN_NEEDCUP));

    public void SetDisplay()
    {
        if (MyClan.Exists && Own.Clan?.mPlayerTeamInfo is { } team)
        {
            mInputName.IfExists()?.Value = team.strTeamName;
            mInputDeclaration.IfExists()?.Value = team.strTeamNotice;
            ChooseFlag(team.iTeamFlagID);
            iCurApplyTypeIndex = Math.Max(Array.IndexOf(mApplyType, team.iTeamType), 0);
            iCurNeedCupIndex = Math.Max(Array.IndexOf(mNeedCups, team.iTeamCupNumMin), 0);
        }

        mLabelTitle.IfExists()?.Text = LocManager.GetInstance().GetText(MyClan.Exists ? ChangeClan : FoundClan);
        // Here a clan keeps its name.
        mInputName.IfExists()?.Grey = MyClan.Exists;
        mInputName.IfExists()?.Object.Get<HitArea>()?.Enabled = !MyClan.Exists;
        (MyClan.Exists ? mInputDeclaration : mInputName).IfExists()?.Focus(goesOn: true);
        mCreateBtnObj.IfExists()?.Active = !MyClan.Exists;
        mChangeBtnObj.IfExists()?.Active = MyClan.Exists;
        ClanForm.ShowPrice(mLabelCost);
        SetApplyState();
    }

    /// <summary>Founds or changes. Who shows the form hears how it went.</summary>
    public void OnCreatFightTeamClick() => ClanForm.Send(
        mInputName, mInputDeclaration, mFightTeamFlagID, mApplyType[iCurApplyTypeIndex], mNeedCups.ElementAtOrDefault(iCurNeedCupIndex));

    public void OnApplyTypeLeftClick() => Step(ref iCurApplyTypeIndex, -1, mApplyType.Length);

    public void OnApplyTypeRightClick() => Step(ref iCurApplyTypeIndex, 1, mApplyType.Length);

    public void OnNeedCupLeftClick() => Step(ref iCurNeedCupIndex, -1, mNeedCups.Length);

    public void OnNeedCupRightClick() => Step(ref iCurNeedCupIndex, 1, mNeedCups.Length);

    public void OnSelectTeamFlagClick() => mTeamIcon.IfExists()?.SetDisplay();

    protected override void Created() =>
        this.Listen(GlobalEventDef.EVENT_FIGHTTEAMICON_ITEM_SELECT, (_, args) => ChooseFlag(((EventArgs_FightTeamFlagSelectEvent)args!).iFlagID));

    private void Step(ref int index, int step, int count)
    {
        index = count == 0 ? 0 : (index + step + count) % count;
        SetApplyState();
    }

    private void SetApplyState()
    {
        mLabelApplyType.IfExists()?.Text = ClanLook.TextOf(mApplyType[iCurApplyTypeIndex]);
        mLabelNeedCup.IfExists()?.Text = GameTool.Grouped(mNeedCups.ElementAtOrDefault(iCurNeedCupIndex));
    }

    private void ChooseFlag(int flag)
    {
        mFightTeamFlagID = flag;
        ClanLook.ShowFlag(mTextureFlag, flag);
    }
}
