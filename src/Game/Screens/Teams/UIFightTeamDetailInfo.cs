using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>What a clan is, and the way in or out.</summary>
public sealed class UIFightTeamDetailInfo : Component
{
    private const int MoreRoom = 3109, LargestAlready = 905, AgainIn = 822, SizeTitle = 729, SizeHelp = 730;

    public UITextureInfo? mFightTeamFlag;
    public Label? mLabelTeamName;
    public Label? mLabelCapLevel;
    public Label? mLabelCapNum;
    public Label? mLabelName;
    public Label? mLabelGroup;
    public Label? mLabelRank;
    public Label? mLabelMember;
    public Label? mLabelFightTeamDeclaration;
    public SceneObject? mChangeBtn;
    public SceneObject? mSelfBtn;
    public SceneObject? mOtherBtn;
    public Label? mLabelApplyBtn;
    public SceneObject? mMemberAddBtn;

    private string _clan = "";
    private ITeamFacts? _facts;

    private bool IsSelf => _clan == MyClan.UUID;

    public void Open(string clan)
    {
        _clan = clan;
        Own.Clan?.SendFightTeamDetailRequest(IsSelf ? "" : clan);
    }

    public void OnExitFightTeam() => Leaving.Ask(_facts?.iMemberCount ?? 0);

    public void OnSendApplyClick()
    {
        if (_facts is not CMD_TEAM_GET_TEAMINFO_SC team)
        {
            return;
        }

        if (team.iColdTime > 0)
        {
            Feedback.Warn(LocManager.GetInstance().Format(AgainIn, GameManager.GetInstance().GetDscTimeAfterDes(team.iColdTime)));
        }
        else
        {
            Joining.Ask(team);
        }
    }

    public void OnCapHelpClick() => UIHelpSgl.GetInstance().Open(Text(SizeTitle), Text(SizeHelp));

    public void OnChangeFightTeamClick()
    {
        if (_facts is CMD_TEAM_GET_PLAYER_TEAM_INFO_SC team)
        {
            FightTeamChangeInfoSgl.GetInstance().Open(team);
        }
    }

    public void OnExpandCapacityClick()
    {
        if (FightTeamFactory.GetInstance().GetTeamGroupItem(_facts?.iTeamLevel ?? 0) is not { } level)
        {
            return;
        }

        if (level.mNextMaxMemberNum == 0)
        {
            Feedback.Warn(LargestAlready);
            return;
        }

        var gold = ItemFactory.GetInstance().GetItem(Currencies.Gold);
        var missing = ClanRules.MissingGold(GameRes.Tables, _facts?.iTeamLevelProcess ?? 0);
        var price = $"{GameTool.Grouped(missing)} {Text(gold?.mNameLocID ?? 0)}";
        var clan = _clan;
        Question.Ask(LocManager.GetInstance().Format(MoreRoom, price, level.mNextMaxMemberNum), () =>
        {
            if (CoinInfoPanelSgl.isEnoughItem(gold, missing, isShowCoinInfo: true))
            {
                Own.Clan?.SendExpandCapacityListRequest(clan, level.mNextMaxMemberNum);
            }
        });
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL, (_, _) => HandleRefreshFightTeamInfoEvent());
        this.Listen(GlobalEventDef.EVENT_UI_SEND_REFRESH_FIGHTTEAMLIST, (_, _) => Open(_clan));
    }

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";

    private void HandleRefreshFightTeamInfoEvent()
    {
        // Other screens ask for clans, too.
        ITeamFacts? facts = IsSelf ? Own.Clan?.mPlayerTeamInfo : Own.Clan?.mOtherTeamInfo;
        if (facts is not null && facts.strTeamUUID == _clan)
        {
            SetDisPlay(facts);
        }
    }

    private void SetDisPlay(ITeamFacts facts)
    {
        _facts = facts;
        ClanLook.Show(facts, mFightTeamFlag, mLabelTeamName, mLabelCapLevel, mLabelMember, mLabelCapNum, notice: mLabelFightTeamDeclaration);
        mLabelName.IfExists()?.Text = facts.strCaptainName;
        mLabelGroup.IfExists()?.Text = $"{facts.iDirectorCount}/{facts.iDirectorMaxCount}";
        mLabelRank.IfExists()?.Text = $"{facts.iTeamRank}";

        mSelfBtn.IfExists()?.Active = IsSelf;
        mOtherBtn.IfExists()?.Active = !MyClan.Exists;
        mChangeBtn.IfExists()?.Active = IsSelf && ClanRules.MayEdit(MyClan.Right);
        mMemberAddBtn.IfExists()?.Active = IsSelf && MyClan.Right <= TeamMemberRight.en_Right_ViceCaptain
            && FightTeamFactory.GetInstance().GetTeamGroupItem(facts.iTeamLevel)?.mNextMaxMemberNum != 0;
        if (facts is CMD_TEAM_GET_TEAMINFO_SC other)
        {
            mLabelApplyBtn.IfExists()?.Text = LocManager.GetInstance().GetText(
                Joining.WhyNot(other) == Joining.AskedAlready ? enLanguage.KEY_FIGHTTEAM_HASAPPLY : enLanguage.KEY_FIGHTTEAM_APPLYJOINBTNDES);
        }
    }
}
