using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>A row of the ranking.</summary>
public sealed class UIRankItem : Component
{
    /// <summary>From here on, places have a full stop.</summary>
    private const int FirstWithStop = 4;

    private const string FriendMark = "zd_ico8", FoeMark = "zd_ico7";

    private static readonly Color OwnRow = Color.FromBytes(159, 250, 109), OwnInList = Color.FromBytes(255, 255, 0);

    public Label? mRank;
    public Label? mRankAndName;
    public Label? mKillAndDeath;

    /// <summary>Tells the side.</summary>
    public Sprite? mClolorIndex;

    /// <summary>Stands in rows that nobody has.</summary>
    public Label? mNoBody;

    /// <summary>What this player says isn't shown.</summary>
    public SceneObject? mSilentObj;

    private string _player = "";

    /// <summary>A touch silences the player of the row for this battle, or lets him speak again.</summary>
    public void OnSilence()
    {
        if (_player.Length == 0 || UIBattle.GetInstanceWithoutCreate() is not { } battle)
        {
            return;
        }

        if (battle.HasKeyInPingBiCache(_player))
        {
            battle.RemovePingBiCache(_player);
        }
        else
        {
            battle.AddPingBiCache(_player);
        }

        ShowSilence();
    }

    /// <param name="ownHandle">The player's tank; 0 looks for it.</param>
    /// <param name="isOwnRow">The row below the list.</param>
    public void SetDisplay(RankItem? item, int ownHandle, bool isOwnRow)
    {
        if (item is null)
        {
            return;
        }

        // Nobody silences himself.
        _player = TankActorManager.GetPlayer(item.mHandleID)?.mOtherPlayer?.strUUID ?? "";
        ShowSilence();
        ShowPlace(item.mRankIndex);
        if (mRankAndName.Exists() && item.mRankName.Length > 0)
        {
            ownHandle = ownHandle != 0 ? ownHandle : TankActorManager.GetLocalPlayer()?.GetHandle() ?? 0;
            (mRankAndName.Text, mRankAndName.Color) = (item.mRankName, isOwnRow ? OwnRow : item.mHandleID == ownHandle ? OwnInList : Color.White);
        }

        (mNoBody.IfExists()?.Object)?.Active = false;
        (mClolorIndex.IfExists()?.Object)?.Active = TankActor.IsTeamGame;
        mKillAndDeath.IfExists()?.Text = TankActor.IsTeamGame ? $"{item.mRankKill}/{item.mDeathCount}"
            : Text(CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_StarFight ? item.mRankKill : Math.Max(item.mIntegral, 0));
        if (TankActor.IsTeamGame)
        {
            ShowSide(item.mHandleID);
        }
    }

    /// <summary>An empty row.</summary>
    public void SetDefault(int row)
    {
        _player = "";
        ShowSilence();
        ShowPlace(row + 1);
        (mClolorIndex.IfExists()?.Object)?.Active = false;
        (mNoBody.IfExists()?.Object)?.Active = true;
        mKillAndDeath.IfExists()?.Text = "";
        if (mRankAndName.Exists())
        {
            (mRankAndName.Text, mRankAndName.Color) = ("", Color.White);
        }
    }

    private void ShowSilence() =>
        mSilentObj.IfExists()?.Active = _player.Length > 0 && UIBattle.GetInstanceWithoutCreate()?.HasKeyInPingBiCache(_player) == true;

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void ShowPlace(int place) => mRank.IfExists()?.Text = place < FirstWithStop ? Text(place) : Text(place) + ".";

    private void ShowSide(int handle)
    {
        if (TankActorManager.GetLocalPlayer() is not { } player)
        {
            Log.Info("Tank Rank GetLocalPlayer() null");
        }
        else if (TankActorManager.GetPlayer(handle) is not { } tank)
        {
            Log.Info("Tank Player GetLocalPlayer() null");
        }
        else
        {
            mClolorIndex.IfExists()?.Image = tank.GetRoomSide() == player.GetRoomSide() ? FriendMark : FoeMark;
        }
    }
}
