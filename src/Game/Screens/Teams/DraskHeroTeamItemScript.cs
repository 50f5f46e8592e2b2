using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>A place in a room: who sits there with which hero, or that somebody could.</summary>
public sealed class DraskHeroTeamItemScript : Component
{
    public DraskHeroItemScript? mHeroItem;
    public Label? mLabelName;
    public SceneObject? mOwnerObj;
    public SceneObject? mPlayerObj;
    public SceneObject? mEmptyObj;
    public SceneObject? mKickObj;
    public SceneObject? mSelfObj;

    private RoomMember? mMember;

    /// <param name="isPlayerRoomBuild">The room is the player's own.</param>
    /// <param name="playerID">Who of its members the player is.</param>
    public void SetDisplay(RoomMember? member, bool isPlayerRoomBuild, int playerID)
    {
        mMember = member;
        mEmptyObj.IfExists()?.Active = member is null;
        mPlayerObj.IfExists()?.Active = member is not null;
        if (member is null)
        {
            return;
        }

        mHeroItem.IfExists()?.SetDisPlay(
            new TankItemInfo
            {
                mTankID = member.iTankID,
                mIsGet = true,
                iCapNum = member.iCups,
                iHealthLv = member.iHealthLv,
                iCommonAttackLv = member.iCommonAttackLv,
                iSuperSkillLv = member.iSuperSkillLv,
            },
            -1);
        mLabelName.IfExists()?.Text = member.strName;
        mOwnerObj.IfExists()?.Active = member.bOwner;
        mKickObj.IfExists()?.Active = isPlayerRoomBuild && !member.bOwner;
        mSelfObj.IfExists()?.Active = member.iMemberID == playerID;
    }

    public void OnQuitPlayerClick()
    {
        if (mMember is { } member)
        {
            Question.Ask(
                LocManager.GetInstance().Format((int)enLanguage.KEY_MESSAGEBOX_ISKICKONE, UIRichText.Plain(member.strName)),
                () => Own.Heroes?.SenKickRoomMemberRequest(member.iMemberID),
                isLoss: true);
        }
    }
}
