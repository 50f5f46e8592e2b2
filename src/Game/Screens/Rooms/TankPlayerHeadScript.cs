using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>The card of somebody in a room, or of a fighter in the championship.</summary>
public sealed class TankPlayerHeadScript : Component
{
    private const int Online = 458, Offline = 457, InBattle = 459;
    private const int SendAway = 570, Choosing = 94805;
    private const int FreePlace = 135, IsAsked = 97902, LongestName = 10;

    private static readonly Color OnlineColor = Color.FromBytes(159, 250, 109);
    private static readonly Color InBattleColor = Color.FromBytes(255, 165, 165);
    private static readonly Color OfflineColor = Color.FromBytes(180, 180, 180);

    public UITextureInfo? mTank;

    /// <summary>The tiers of the team and of the player, left of the name.</summary>
    public Sprite? mRank;
    public Sprite? mMeeleRank;

    public Label? mName;

    /// <summary>Marks the owner of the room.</summary>
    public Sprite? mLeader;

    public Sprite? mKick;

    /// <summary>Stands on an empty seat.</summary>
    public Label? mNoOneDes;

    public Label? mChamState;

    /// <summary>Somebody's place and his cups, while he sits there.</summary>
    public Label? mSeat;
    public Label? mCups;
    public SceneObject? mFactsObj;

    private RoomMember? mMember;

    private enum MapType
    {
        Personal,
        Team,
        Duel,
        Championship,
    }

    private enum FighterState
    {
        Online = 1,
        InBattle = 2,
        Offline = 3,
        Shown = 4,
    }

    /// <param name="mapType">0 and 2 show the player's own tier, 1 that of the team.</param>
    public void SetDisplay(int mapType, RoomMember member, bool canKick)
    {
        mMember = member;
        var tiers = member.segmentInfo ?? new();
        Show((MapType)mapType, tiers.iTeamSegment, tiers.iSegment, member.strName, member.bOwner, canKick);
        if ((MapType)mapType is MapType.Personal or MapType.Duel or MapType.Team)
        {
            setTank(member.iTankID, member.iTankSkinID);
        }
    }

    /// <param name="seat">Counted from 1.</param>
    public void ShowFacts(int seat)
    {
        mFactsObj.IfExists()?.Active = mMember is { strName.Length: > 0 };
        mSeat.IfExists()?.Text = $"{seat}";
        mCups.IfExists()?.Text = GameTool.Grouped(mMember?.segmentInfo?.iCup ?? 0);
    }

    /// <summary>Nobody sits here.</summary>
    /// <param name="name">For whom the place is kept; null when it is free for everybody.</param>
    public void ShowAsked(string? name) =>
        mNoOneDes.IfExists()?.Text = name is null
            ? LocManager.GetInstance().GetText(FreePlace)
            : LocManager.GetInstance().Format(IsAsked, GameTool.Shorten(name, LongestName, LongestName));

    /// <summary>Whoever sits here looks at his heroes.</summary>
    public void ShowChoosing()
    {
        if (mChamState.Exists())
        {
            (mChamState.TextId, mChamState.Color, mChamState.Object.Active) = (Choosing, OnlineColor, true);
        }
    }

    /// <summary>Shows who comes along into a championship. His card doesn't answer, as the battle may begin at any moment.</summary>
    public void SetDisplay(FightActor fighter, bool isOwner)
    {
        Object.Get<HitArea>()?.Enabled = false;
        Show(MapType.Championship, fighter.iTeamSegment, fighter.iSegment, fighter.strName, isOwner, canKick: false);
        var state = (FighterState)fighter.iState;
        var (text, color) = state switch
        {
            FighterState.Online => (Online, OnlineColor),
            FighterState.InBattle => (InBattle, InBattleColor),
            FighterState.Offline => (Offline, OfflineColor),
            _ => (0, Color.White),
        };
        if (mChamState.Exists())
        {
            (mChamState.TextId, mChamState.Color, mChamState.Object.Active) = (text, color, text != 0);
        }

        if (state == FighterState.Shown)
        {
            setTank(fighter.iTankId, 0);
        }
        else if (text == 0)
        {
            Log.Error($"未知类型 {state}");
        }
    }

    /// <summary>Without a tank the seat is empty.</summary>
    /// <param name="iSkinID">0 for the tank's usual one.</param>
    public void setTank(int iTankID, int iSkinID)
    {
        (mNoOneDes.IfExists()?.Object)?.Active = iTankID < 1;
        if (mTank.Exists())
        {
            mTank.Object.Active = iTankID > 0;
            mTank.SetDisplay(TankFactory.GetInstance().GetKnownSkin(iTankID, iSkinID)?.mUIArtName);
        }
    }

    /// <summary>Offers to follow whoever sits here.</summary>
    public void OnHeadClick()
    {
        if (mMember is { strUUID.Length: > 0 } member)
        {
            UIGetFocusBoxSgl.GetInstance().Open(member.strUUID);
        }
    }

    public void OnKick()
    {
        var texts = LocManager.GetInstance();
        UIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_YES_NO,
                mTitle = texts.GetText(enLanguage.KEY_MESSAGEBOX_NOTICE),
                mContent = texts.Format(enLanguage.KEY_MESSAGEBOX_ISKICKONE, UIRichText.Plain(mMember?.strName)),
                mLeftBtnDes = texts.GetText(enLanguage.KEY_MESSAGEBOX_CANCEL),
                mRightBtnDes = texts.GetText(SendAway),
                mIsLoss = true,
                mShowClose = false,
            },
            OnKickEvent);
    }

    public void OnKickEvent(enClickType answer)
    {
        UIMessageBoxSgl.PopHidden();
        if (answer == enClickType.enType_YES && mMember is { } member)
        {
            Own.Heroes?.SenKickRoomMemberRequest(member.iMemberID);
        }
    }

    private void Show(MapType type, int teamTier, int ownTier, string name, bool isOwner, bool canKick)
    {
        if (type is < MapType.Personal or > MapType.Championship)
        {
            Log.Error($"未知类型 {type}");
        }

        mName.IfExists()?.Text = name;
        UIOnBattleInfoItem.ShowTier(
            mRank, type is MapType.Team or MapType.Championship, TeamSegmentManager.GetInstance().GetSegmentItem(teamTier)?.mSegmentIcon);
        UIOnBattleInfoItem.ShowTier(
            mMeeleRank, type is MapType.Personal or MapType.Duel, SegmentManager.GetInstance().GetSegmentItem(ownTier)?.mSegmentIcon);
        (mTank.IfExists()?.Object)?.Active = false;
        (mNoOneDes.IfExists()?.Object)?.Active = false;
        (mChamState.IfExists()?.Object)?.Active = false;
        (mLeader.IfExists()?.Object)?.Active = isOwner;
        (mKick.IfExists()?.Object)?.Active = canKick;
    }
}
