using Pimm.Game.Screens.Shared;

namespace Pimm.Gallery.Entries;

internal sealed class PlayerSampleInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleClan.Join();
        Show(shown, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_FightTeam);
        shown.Get<Pimm_PlayerSampleInfoScript>()!.OnFightTeamManagerClick();
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        from mode in Enum.GetValues<PimmPlayerSampleInfoShowMode>()
        select (mode.ToString().Split('_')[1], (Action)(() => Show(shown, mode)));

    private static void Show(SceneObject shown, PimmPlayerSampleInfoShowMode mode)
    {
        var reply = SampleClan.Person(2, TeamMemberRight.en_Right_Elder);
        reply.lstDefenseTankListCommander.AddRange(
            reply.szTankList.Skip(2).Take(3).Select((hero, place) =>
                new TankInfoCommander { iTankID = hero.iTankID, iTankUUID = EntryId.Of(place + 2, hero.iTankID) }));
        shown.Get<Pimm_PlayerSampleInfoScript>()!.Open(reply.actorBaseInfo!.strUUID, shown, mode);
        SampleClan.Hear(new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, scPlayerInfo = reply });
    }
}
