using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Shared.Rules;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Habits;

/// <summary>Has the smith make the best pieces that there is material for, and improves what heroes wear with what lies in the bag.</summary>
internal sealed class Smithy(PlayedGame game) : Habit(game, "smithy", Door)
{
    private const int Door = 46, Parts = 4, SourceQuality = 3;

    private static BagSystem Bag => PlayedGame.Me.GetSubSystem<BagSystem>()!;

    protected override void Do()
    {
        if (PlayedGame.Profile.mBlackSmith?.itemComposeEquipmentDst is { } made)
        {
            Forge(made.iItemID, 0, 0, enComposeEquipmenttype.enComposeEquipmenttype_Accelerate);
            PlayedGame.Tell($"gets {NameOf(made.iItemID)} from the smith");
        }

        Improve();
    }

    /// <summary>Gives the smith a piece, which may be one that somebody wears: until tomorrow nobody needs it.</summary>
    public void Order()
    {
        if (!PlayedGame.IsOpen(Door) || PlayedGame.Profile.mBlackSmith?.itemComposeEquipmentDst is not null)
        {
            return;
        }

        foreach (var target in GameRes.Tables.Rows<Rows.EquipItem>().Values.Where(CanPay).OrderByDescending(static row => row.mEquipQuilty))
        {
            if (Bag.GetMaterialEquipList(SourceQuality, target.mEquipPart - 1, target.mEquipType).FirstOrDefault() is { } source
                && Forge(target.mID, EntryId.Place(source.mUUID), source.mOwnerUUID, enComposeEquipmenttype.enComposeEquipmenttype_Active))
            {
                PlayedGame.Tell($"orders {NameOf(target.mID)}");
                return;
            }
        }
    }

    private static string? NameOf(int piece) => LocManager.GetInstance().GetText(GameRes.Tables.Find<Rows.EquipItem>(piece)?.mEquipNameLoc ?? 0);

    private static bool CanPay(Rows.EquipItem row) => Rows.Cells.Awards(row.mNeedMaterial) is { Count: > 0 } costs
        && costs.TrueForAll(static cost =>
            Holdings.Of(cost.Type == (int)enAwardType.enAwardType_Prop ? Currencies.Item((enPropId)cost.Id) ?? 0 : cost.Id) >= cost.Count);

    private bool Forge(int target, int place, int owner, enComposeEquipmenttype action) => Game.Ask(PlayedGame.SecondsForStep, new CSMessage
    {
        iCmd = GAMECMD.CMD_COMPOSE_EQUIPMENT,
        csComposeEquipment = new() { iEquipDst = target, iEquipSrcIndexInBag = place, iTankUUID = owner, iAction = action },
    })?.scComposeEquipment is { iResult: 0 };

    /// <summary>Nobody wants what is left in the bag when all are dressed.</summary>
    private void Improve()
    {
        foreach (var hero in PlayedGame.Best)
        {
            foreach (var piece in hero.mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer()
                .Take(Parts).Where(static piece => piece.mEquipID > 0).ToList() ?? [])
            {
                var spare = Bag.GetItemInfoList()
                    .Where(static item => GameRes.Tables.Find<Rows.EquipItem>(item.mID) is { mEquipPart: > 0, mEquipQuilty: < SourceQuality })
                    .Take(3).Select(static item => new stEquipment { iItemUUID = item.mUUID, iCount = 1 }).ToList();
                if (spare.Count > 0 && piece.mLevel <= piece.mQuilty)
                {
                    Game.Ask(PlayedGame.SecondsForStep, () => PlayedGame.Heroes.SendEquipUpgrade(piece.mUUID, hero.mTankUUID, spare));
                }
            }
        }
    }
}
