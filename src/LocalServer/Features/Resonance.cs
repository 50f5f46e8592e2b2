using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Weaker heroes that fight as if they had the level of the fifth best.</summary>
internal sealed class Resonance(Services services)
{
    private const int SecondsForDiamonds = 3600;

    [Answers(GAMECMD.CMD_TANK_RESONATE)]
    public SCMessage? Change(Connection connection, CSMessage request)
    {
        var asked = request.csTankResonate ?? new();
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            var slots = holding.Assets.lstTankResonate;
            var slot = slots.ElementAtOrDefault(asked.iResonateIndex);
            return asked.iCommand switch
            {
                enResonate.enResonate_UP => slot is { iTankUUID: 0 } && Left(slot) == 0 && Fill(holding, slot, asked.iTankUUID),
                enResonate.enResonate_Down => slot is { iTankUUID: > 0 } && Empty(slot, asked.iResonateIndex),
                enResonate.enResonate_OpenByDiamond => Open(holding, asked.iResonateIndex),
                enResonate.enResonate_ResetLeftTime => slot != null && Left(slot) > 0 && EndWait(holding, slot),
                // Slots that a level opens are open already.
                _ => false,
            };
        });
        return new()
        {
            scTankResonate = new()
            {
                iResult = done ? 0 : 1,
                iCommand = asked.iCommand,
                iTankUUID = asked.iTankUUID,
                iResonateIndex = asked.iResonateIndex,
                updateAssets = done ? services.AssetsOf(connection) : null,
            },
        };
    }

    private static bool Fill(Holding holding, TankInfoResonate slot, int uuid)
    {
        if (holding.Hero(uuid) is not { } hero || holding.Resonates(hero))
        {
            return false;
        }

        var best = holding.Assets.szTankList.Where(other => !other.bisLock && other.iTankID > 0)
            .OrderByDescending(HeroRules.LevelOf)
            .ThenByDescending(other => other.iQuality).ThenBy(other => other.iTankID)
            .Take(KnownNumbers.LendingHeroes);
        if (best.Contains(hero))
        {
            return false;
        }

        slot.iTankUUID = uuid;
        return true;
    }

    private int Left(TankInfoResonate slot) => services.Left((int)slot.iBeginTime, slot.iLeftTime);

    private bool Empty(TankInfoResonate slot, int index)
    {
        slot.iTankUUID = 0;
        slot.iBeginTime = (uint)services.Now;
        slot.iLeftTime = services.Tables.Find<Rows.CrystalLatticeItem>(index + 1)?.mWaitTime ?? 0;
        return true;
    }

    private bool Open(Holding holding, int index)
    {
        var slots = holding.Assets.lstTankResonate;
        if (index != slots.Count || services.Tables.Find<Rows.CrystalLatticeItem>(index + 1) is not { mOpenCost: > 0 } row
            || !holding.Take(Holding.Money(enPropId.enPropId_Diamond, row.mOpenCost)))
        {
            return false;
        }

        slots.Add(new());
        return true;
    }

    private bool EndWait(Holding holding, TankInfoResonate slot)
    {
        var price = Prices.Diamonds(Left(slot), SecondsForDiamonds) * Cells.Int(services.Tables.Global(enGlobal.KEY_COST_CRYSTALL), Prices.Unpayable);
        if (!holding.Take(Holding.Money(enPropId.enPropId_Diamond, price)))
        {
            return false;
        }

        slot.iLeftTime = 0;
        return true;
    }
}
