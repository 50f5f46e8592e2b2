using Pimm.Engine;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Gallery.Entries;

internal class DraskBattleResultEntry : GalleryEntry
{
    protected virtual enGameResule Result => enGameResule.enGameResule_Win;

    protected virtual string Award => "";

    public sealed override string Template => "DraskBattleResult";

    public override void Fill(SceneObject shown)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        SampleTanks.Add(shown, RoomGameRule.enRoomGameRule_Team);
        var finish = new CMD_GAME_FINISH_SC
        {
            result = new()
            {
                iGameResult = Result, iAddExp = 40, iGetGold = 120, iMedalCount = 6, iIron = 30, strAward = Award, segment = new() { iPlayerLevel = 3, iPlayerExp = 60 },
            },
        };
        (string Name, int Tank)[] fighters = [("Rosie", 1), ("Hugo", 3), ("Mara", 5), ("Otto", 13), ("Ada", 19), ("Nils", 26)];
        foreach (var (i, (name, tank)) in fighters.Index())
        {
            finish.memberList.Add(new()
            {
                strPlayerName = name, strUUID = i == 0 ? "gallery" : name, iTankID = tank, iSide = i < 3 ? RoomSide.enRoomSide_Blue : RoomSide.enRoomSide_Red,
                iKillCount = 5 - i, iDeadCount = i, bMVP = i == 0,
            });
        }

        shown.Get<DraskBattleResultScript>()!.Open(finish);
    }
}

internal sealed class DraskBattleResultLostEntry : DraskBattleResultEntry
{
    protected override enGameResule Result => enGameResule.enGameResule_Fail;
}

/// <summary>The battle has brought a hero.</summary>
internal sealed class DraskBattleResultHeroEntry : DraskBattleResultEntry
{
    protected override string Award => "13";
}
