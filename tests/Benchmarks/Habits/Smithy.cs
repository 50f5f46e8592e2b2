using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;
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
            Forge(made.iItemID, 0, enComposeEquipmenttype.enComposeEquipmenttype_Accelerate);
            PlayedGame.Tell($"gets a {ItemFactory.NameOf(ItemFactory.GetInstance().GetItem(made.iItemID))} from the smith");
        }

        Order();
        Improve();
    }

    private static bool CanPay(Rows.EquipItem row) => Rows.Cells.Awards(row.mNeedMaterial) is { Count: > 0 } costs
        && costs.TrueForAll(static cost => Holdings.Of(cost.Type == (int)enAwardType.enAwardType_Prop ? Currencies.Item((enPropId)cost.Id) ?? 0 : cost.Id) >= cost.Count);

    private bool Forge(int target, int source, enComposeEquipmenttype action) => Game.Ask(PlayedGame.SecondsForStep, new CSMessage
    {
        iCmd = GAMECMD.CMD_COMPOSE_EQUIPMENT,
        csComposeEquipment = new() { iEquipDst = target, iEquipSrcIndexInBag = source, iAction = action },
    })?.scComposeEquipment is { iResult: 0 };

    private void Order()
    {
        foreach (var target in GameRes.Tables.Rows<Rows.EquipItem>().Values.Where(CanPay).OrderByDescending(static row => row.mEquipQuilty))
        {
            var source = Bag.GetMaterialEquipList(SourceQuality, target.mEquipPart - 1, target.mEquipType).Find(static piece => piece.mOwnerUUID == 0);
            if (source is not null && Forge(target.mID, EntryId.Place(source.mUUID), enComposeEquipmenttype.enComposeEquipmenttype_Active))
            {
                PlayedGame.Tell($"orders a {ItemFactory.NameOf(ItemFactory.GetInstance().GetItem(target.mID))}");
                return;
            }
        }
    }

    /// <summary>Nobody wants what is left in the bag when all are dressed.</summary>
    private void Improve()
    {
        foreach (var hero in PlayedGame.Best)
        {
            foreach (var piece in hero.mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer().Take(Parts).Where(static piece => piece.mEquipID > 0).ToList() ?? [])
            {
                var spare = Bag.GetItemInfoList().Where(static item => GameRes.Tables.Find<Rows.EquipItem>(item.mID) is { mEquipPart: > 0, mEquipQuilty: < SourceQuality })
                    .Take(3).Select(static item => new stEquipment { iItemUUID = item.mUUID, iCount = 1 }).ToList();
                if (spare.Count > 0 && piece.mLevel <= piece.mQuilty)
                {
                    Game.Ask(PlayedGame.SecondsForStep, () => PlayedGame.Heroes.SendEquipUpgrade(piece.mUUID, hero.mTankUUID, spare));
                }
            }
        }
    }
}
