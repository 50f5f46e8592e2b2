using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>A player, to be followed or no longer. Of those with whom the player has just fought he can like one.</summary>
public sealed class UIGetFocusBoxScript : Component
{
    private const int Like = 98910, Liked = 98911;

    public PersonScript? mPerson;
    public Sprite? mSpriteFocusBtn;
    public Label? mLabelFocus;
    public Sprite? mLikeBtn;
    public Label? mLabelLike;

    private PlayInfoData? mData;

    public void Open(PlayInfoData playInfoData)
    {
        mData = playInfoData;
        mPerson.IfExists()?.Show(
            playInfoData.mPortraitID, playInfoData.mName, (enSex)(playInfoData.mSex ? 0 : 1), playInfoData.mSegmentID, playInfoData.mTeamSegmentID);
        mSpriteFocusBtn.IfExists()?.Image = playInfoData.mIsFocus ? "anniu_5" : "anniu_1";
        mLabelFocus.IfExists()?.Text = LocManager.GetInstance().GetText(
            playInfoData.mIsFocus ? enLanguage.KEY_PLAYERINFO_FOCUSBTNDES : enLanguage.KEY_PLAYERINFO_NEEDFOCUSBTNDES);
    }

    public void OnFocusClick()
    {
        if (mData is not { } player)
        {
            return;
        }

        if (player.mIsFocus)
        {
            Question.Ask(LocManager.GetInstance().GetText(enLanguage.KEY_MESSAGEBOX_CANCELFOCUSDES), () => Follow(player.mUUID, false));
        }
        else
        {
            Follow(player.mUUID, true);
        }
    }

    /// <summary>Offers to like the player, unless it was another one.</summary>
    public void OfferLike()
    {
        var liked = CurrentGame.Now.mLiked;
        mLikeBtn.IfExists()?.Object.Active = liked.Length == 0 || liked == mData?.mUUID;
        mLikeBtn.IfExists()?.Image = liked.Length > 0 ? "anniu_5" : "anniu_1";
        mLabelLike.IfExists()?.Text = LocManager.GetInstance().GetText(liked.Length > 0 ? Liked : Like);
    }

    public void OnLikeClick()
    {
        if (mData is { } player && CurrentGame.Now.mLiked.Length == 0)
        {
            CurrentGame.Now.mLiked = player.mUUID;
            Own.Profile?.SendGameFinishVoteRequest(player.mUUID);
            OfferLike();
        }
    }

    public void OnCloseClick() => UIGetFocusBoxSgl.PopHidden();

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) =>
    {
        // Other screens ask for players, too.
        if (((EventArgs_PlayerInfoRefreshInfo)args!).mPlayerInfo is { } player && player.mUUID == mData?.mUUID)
        {
            Open(player);
        }
    });

    /// <summary>The button changes with what the server then says of the player.</summary>
    private static void Follow(string player, bool isFollow)
    {
        Own.Profile?.SendFollowRequest(player, isFollow);
        Own.Profile?.SendQueryPlayerInfoRequest(player);
    }
}

[Screen("GetFocusBox", enFuncName.enFuncName_GetFocusBox)]
public sealed class UIGetFocusBoxSgl : ScreenSgl<UIGetFocusBoxSgl, UIGetFocusBoxScript>
{
    private string _asked = "";
    private bool _hasFought;

    /// <summary>Where the player was when he asked. Friends may have begun a battle before the answer comes.</summary>
    private Scene? _scene;

    public void Open(PlayInfoData playInfoData) => Show()?.Open(playInfoData);

    /// <summary>Opens once the server has said who it is. The player himself and robots have no box.</summary>
    /// <param name="hasFought">In the battle whose result the player sees.</param>
    public void Open(string player, bool hasFought = false)
    {
        if (!MyClan.IsMe(player))
        {
            (_asked, _hasFought, _scene) = (player, hasFought, Scenes.Active);
            Own.Profile?.SendQueryPlayerInfoRequest(player);
        }
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) =>
    {
        if (_asked.Length > 0 && _scene == Scenes.Active && ((EventArgs_PlayerInfoRefreshInfo)args!).mPlayerInfo is { } player && player.mUUID == _asked)
        {
            _asked = "";
            var box = Show();
            box?.Open(player);
            if (_hasFought)
            {
                box?.OfferLike();
            }
        }
    });
}
