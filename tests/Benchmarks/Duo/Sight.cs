using System.Text.Json;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Startup;

namespace Pimm.Benchmarks.Duo;

/// <summary>What one of two friends sees at a moment, as the other process can read it.</summary>
/// <param name="Time">When it was, in milliseconds since 1970.</param>
/// <param name="IsInTouch">Logged in, with a line that stands.</param>
/// <param name="Room">The room before a battle in which he believes to be; 0 for none.</param>
/// <param name="Names">All that is written in that room.</param>
/// <param name="IsWatching">He looks on, or at a battle of the game's own.</param>
/// <param name="Waits">What tells him to wait.</param>
internal sealed record Sight(
    long Time, bool IsInTouch, int Room, string Names, bool IsFighting, bool IsWatching, bool HasResult, string Clan, string Waits, int AskedInto)
{
    public static readonly Sight Nothing = new(0, false, 0, "", false, false, false, "", "", 0);

    /// <summary>Screens that tell somebody to wait.</summary>
    public static readonly string[] Waiting = ["NetTips", "WaitVS"];

    private static readonly string[] Results = ["DraskResult", "DraskBattleResult"];

    public static Sight Now()
    {
        var (game, room) = (CurrentGame.Now, World.First<DraskRoomScript>());
        var profile = GameManager.GetInstance().GetActor()?.GetPlayInfoData();
        return new(
            DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
            PBNetworkWrapper.GetSocketState() == SocketState.Connected && profile is not null && World.First<UILogo>() is null,
            room is null ? 0 : game.mRoomID,
            room is null ? "" : string.Join('|', room.Object.GetAllBelow<Label>().Select(static label => label.Text)),
            game.mIsFight,
            game.mWatch || game.m_bClientGame,
            Array.Exists(Results, static name => World.Find(name) is not null),
            profile?.mFightTeamUUID ?? "",
            Array.Find(Waiting, static name => World.Find(name) is not null) ?? "",
            profile is null ? 0 : Own.Profile?.mNotifyFriendInvatateData?.iRoomID ?? 0);
    }

    /// <summary>Nobody reads half of it.</summary>
    public void Write(string file)
    {
        File.WriteAllText(file + ".new", JsonSerializer.Serialize(this));
        File.Move(file + ".new", file, overwrite: true);
    }

    public static Sight Read(string file) => File.Exists(file) ? JsonSerializer.Deserialize<Sight>(File.ReadAllText(file)) ?? Nothing : Nothing;
}
