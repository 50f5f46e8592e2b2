using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The score of both sides, the player's on the left, and who holds which post. As on the field, the own side is blue for everybody.</summary>
public sealed class UIVSBattleScore : Component
{
    private const string Own = "1", Others = "2";
    private const int LongestName = 12;

    private static readonly string[] mPosBg = ["zd_diana", "zd_dianb", "zd_dianc"];

    /// <summary>Whose team it is. Where the player only watches, it isn't his.</summary>
    public Label? mLeftTeam;
    public Label? mLeftValue;
    public Label? mRightValue;

    /// <summary>The sign of each post, and the ground on which it lies.</summary>
    public Sprite[] mStandPos = [];
    public Sprite[] mStandPosBg = [];

    /// <summary>All of them. Other battles have none.</summary>
    public SceneObject? mPostsObj;

    public void SetDisplay(int blue, int red)
    {
        var (left, right) = OwnSide() == RoomSide.enRoomSide_Blue ? (blue, red) : (red, blue);
        if (SeenPlayer.Watched is { } watched)
        {
            mLeftTeam.IfExists()?.Text = UIRichText.Plain(GameTool.Shorten(watched, LongestName, LongestName));
        }

        mLeftValue.IfExists()?.Text = GameTool.Grouped(left);
        mRightValue.IfExists()?.Text = GameTool.Grouped(right);
        mPostsObj.IfExists()?.Active = CurrentGame.Now.mFortressList.Count > 0;
    }

    /// <summary>A post that nobody holds any more keeps the colour of who held it last.</summary>
    public void UpdateStandPos(List<StandInfo>? posts)
    {
        foreach (var post in posts ?? [])
        {
            if (post.mHold && post.mID >= 0 && post.mID < Math.Min(mStandPosBg.Length, mPosBg.Length))
            {
                mStandPosBg[post.mID].Image = mPosBg[post.mID] + ((RoomSide)post.mSide == OwnSide() ? Own : Others);
            }
        }
    }

    private static RoomSide? OwnSide()
    {
        var player = TankActorManager.GetLocalPlayer();
        if (player is null)
        {
            Log.Info("Tank Color GetLocalPlayer() null");
        }

        return player?.GetRoomSide();
    }
}
