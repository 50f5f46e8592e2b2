using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Player;

namespace Pimm.Gallery.Entries;

/// <summary>Five heroes against five: the game hears what the server would say, and goes the whole road from there.</summary>
internal sealed class BattleEntry : GalleryEntry
{
    private const string Player = "Rosie", Robot = "Ma Cinder";
    private const int Meadow = 4, RedCrystal = 150, BlueCrystal = 160, Level = 4;

    /// <summary>The third one stands alone in front.</summary>
    private static readonly int[][] LineUps = [[1, 13, 3, 5, 28], [19, 26, 10, 17, 11], [24, 12, 22, 16, 36], [18, 25, 15, 32, 29]];

    public override void Fill(SceneObject shown) => Start(LineUps[0], LineUps[1]);

    internal static void Start(int[] own, int[] others, int map = Meadow)
    {
        Preferences.Set(LocalConstKey.UserUUID, Player);
        CurrentGame.Now.m_bClientGame = true;
        GameManager.GetInstance().mGameOver = false;
        var game = new CMD_CREATE_GAME_SC
        {
            gameContext = new()
            {
                iRuleID = RoomGameRule.enRoomGameRule_Commander, iMapID = map, iRedCrystalID = RedCrystal, iBlueCrystalID = BlueCrystal,
            },
        };
        game.gameContext.blueSideList.Add(Side(Player, own, RoomSide.enRoomSide_Blue));
        game.gameContext.redSideList.Add(Side(Robot, others, RoomSide.enRoomSide_Red));
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage { iCmd = GAMECMD.CMD_CREATE_GAME, scCreateGame = game });
    }

    private static stGamePlayer Side(string name, int[] heroes, RoomSide side)
    {
        var isPlayer = side == RoomSide.enRoomSide_Blue;
        var assets = new AccountAssets();
        foreach (var (place, tank) in heroes.Index())
        {
            assets.szTankList.Add(new()
            {
                iTankID = tank, iQuality = 1, iLevel = Level, iHealthLv = Level, iCommonAttackLv = Level, iSuperSkillLv = Level,
            });
            assets.lstTankListCommander.Add(new() { iTankID = tank, iTankUUID = place * 65536 + tank });
        }

        return new stGamePlayer
        {
            strUUID = name, strNickName = name, iSide = side, AssetsData = assets,
            iCommanderListIndex = heroes.Length > LineUps[0].Length ? 0 : 1, iVersion = 100000,
            strRs = isPlayer ? "local" : "", conid = isPlayer ? 1 : 0, bLocalRobot = !isPlayer,
            segmentData = new() { iSegment = 1, iPlayerLevel = 10 },
            gameTank = new() { iTankID = heroes[0], iLevel = 1, iHealthLv = 1, iCommonAttackLv = 1, iSuperSkillLv = 1 },
        };
    }
}
