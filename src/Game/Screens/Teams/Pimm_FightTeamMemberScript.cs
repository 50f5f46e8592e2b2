using System.Text;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>A member of a clan, and in the player's own the gifts to and from him.</summary>
public sealed class Pimm_FightTeamMemberScript : ZqBaseCellScript
{
    private const int EnoughGiven = 2830;

    public UITextureInfo? mTextureHeroInfo;
    public Label? mLabelName;
    public Label? mLabelLevel;
    public Label? mLabelTime;
    public Label? mLabelDuty;
    public Label? mLabelActive;

    /// <summary>Sends a gift, with a mark for whom it can still be sent to and one for who has it.</summary>
    public Sprite? mSpriteBtn;
    public Sprite? mSpriteBtnState;
    public Sprite? mSpriteBtnState2;

    /// <summary>Takes the member's gift.</summary>
    public Sprite? mSpriteGetBtn;

    public SceneObject? mVisitBtnObj;

    private bool isGetGift;

    [NotAValue]
    public TeamMember? mTeamMember { get; private set; }

    /// <summary>Whether the member can still be given something today.</summary>
    public bool CanBeGiven => mSpriteBtn.IfExists()?.Object.Active == true && mSpriteBtnState.IfExists()?.Object.Active == true;

    /// <param name="isOwnClan">Members visit each other.</param>
    public void SetDisplay(TeamMember data, bool isOwnClan)
    {
        mTeamMember = data;
        ClanLook.Show(data, mTextureHeroInfo, mLabelName, mLabelLevel, mLabelTime, mLabelDuty, mLabelActive);
        mSpriteBtn.IfExists()?.Object.Active = false;
        mSpriteGetBtn.IfExists()?.Object.Active = false;
        mVisitBtnObj.IfExists()?.Active = isOwnClan && !MyClan.IsMe(data.strUUID);
    }

    /// <param name="isSend">The member has had today's gift.</param>
    public void SetSendGiftBtn(bool isSend)
    {
        if (mSpriteBtn.Exists())
        {
            (mSpriteBtn.Object.Active, mSpriteBtn.Grey) = (true, isSend);
        }

        mSpriteBtnState.IfExists()?.Object.Active = !isSend;
        mSpriteBtnState2.IfExists()?.Object.Active = isSend;
    }

    /// <param name="magicGiftInfo">The member's gift to the player, if there is one.</param>
    public void SetGetGiftBtn(stMagicGiftInfo? magicGiftInfo)
    {
        isGetGift = magicGiftInfo?.bAlreadyGet == true;
        if (mSpriteGetBtn.Exists())
        {
            (mSpriteGetBtn.Object.Active, mSpriteGetBtn.Grey) = (magicGiftInfo is not null, isGetGift);
        }
    }

    public void OnGiftClick()
    {
        if (!CanBeGiven || mTeamMember is null || Own.Clan is not { mGiftPlayerRecord: not null } clans)
        {
            return;
        }

        if (clans.iSendGiftCount < FightTeamFactory.GiftSendLimit)
        {
            clans.SendPlayerGiftSendRequest([GiftFor(mTeamMember)]);
        }
        else
        {
            Feedback.Warn(EnoughGiven);
        }
    }

    public void OnGiftRecvClick()
    {
        if (!isGetGift && mTeamMember is { } member)
        {
            Own.Clan?.SendPlayerGiftRecvRequest(member.strUUID);
        }
    }

    public void VisitOtherCampClick()
    {
        if (mTeamMember is { } member)
        {
            GoingAway.Ask(() => TileMapEditorManager.QueryPlayerMap(member.strUUID));
        }
    }

    internal static stGift GiftFor(TeamMember member) => new()
    {
        header = new() { iHeadId = member.iHeadID, iSex = member.iSex, strActorName = Encoding.UTF8.GetBytes(member.strName) },
        strUUID = member.strUUID,
        strAward = PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_GUILDGIFT_ITEM),
    };
}
