using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

internal sealed partial class Holding
{
    private const int EquipmentSlots = 6;

    /// <summary>The kind of item that is pieces of a hero.</summary>
    private const int HeroChips = 8;

    private IEnumerable<List<TankInfoCommander>> LineUps =>
    [
        _assets.lstTankListCommander,
        _assets.lstDefenseTankListCommander,
        _assets.lstAttackTankListCommander,
        _assets.lstBossTankListCommander,
        .. _assets.lstTankInfoCommanderCollection.Select(more => more.lstTankListCommanderEx),
    ];

    /// <summary>A hero that the player owns, by the number that the client gives it; null for any other number.</summary>
    public TankInfo? Hero(int uuid)
    {
        return uuid > 0 && _assets.szTankList.ElementAtOrDefault(EntryId.Place(uuid)) is { bisLock: false } hero
            && hero.iTankID == EntryId.Id(uuid)
            ? hero
            : null;
    }

    public int IdOf(TankInfo hero) => EntryId.Of(_assets.szTankList.IndexOf(hero), hero.iTankID);

    public bool Resonates(TankInfo hero) => _assets.lstTankResonate.Exists(slot => slot.iTankUUID == IdOf(hero));

    /// <summary>Puts a hero's equipment into the bag.</summary>
    public void Undress(TankInfo hero)
    {
        for (var slot = 0; slot < hero.lstEquipment.Count; slot++)
        {
            if (hero.lstEquipment[slot] is { iEquipID: > 0 } piece)
            {
                _assets.szItemList.Add(ToItem(piece));
                hero.lstEquipment[slot] = new();
            }
        }
    }

    public static ItemInfo ToItem(stEquipInfo piece)
    {
        return new() { iItemID = piece.iEquipID, iCount = 1, iLevel = piece.iLevel, iLevelEXP = piece.iLevelExp };
    }

    /// <summary>Takes a hero away. Its skins and pieces stay with the player, the numbers of all others stay the same.</summary>
    /// <returns>False for the only one of the hero in use.</returns>
    public bool Remove(TankInfo hero)
    {
        var heroes = _assets.szTankList;
        var other = heroes.FindLast(other => other != hero && other.iTankID == hero.iTankID);
        if (hero.iTankID == _assets.iCurrentTank && other == null)
        {
            return false;
        }

        Undress(hero);
        Rename(IdOf(hero), 0);
        var place = heroes.IndexOf(hero);
        if (place == 0 && other != null)
        {
            // The hero in use must come first.
            Rename(IdOf(other), EntryId.Of(0, other.iTankID));
            (place, heroes[0]) = (heroes.IndexOf(other), other);
        }

        heroes[place] = other == null ? Locked(hero) : new TankInfo();
        return true;
    }

    /// <summary>Opens the resonance slots that the player's level gives.</summary>
    private void OpenResonance()
    {
        while (tables.Find<Rows.CrystalLatticeItem>(_assets.lstTankResonate.Count + 1) is { mOpenLv: > 0 and var level }
            && level <= account.Segment.iPlayerLevel)
        {
            _assets.lstTankResonate.Add(new());
        }
    }

    /// <summary>The client shows all heroes, also those still to be won: each needs an entry.</summary>
    private void AddNewHeroes()
    {
        var known = _assets.szTankList.Select(hero => hero.iTankID).ToHashSet();
        foreach (var row in tables.Rows<Rows.TankItem>().Values.Where(row => row.mIsHero == 1 && !known.Contains(row.mID)))
        {
            _assets.szTankList.Add(NewHero(row, locked: true));
        }
    }

    /// <summary>The album keeps every hero that the player ever had.</summary>
    private void Meet(int id)
    {
        var met = (_assets.playerAction ??= new()).lstGotTank;
        if (!met.Contains(id))
        {
            met.Add(id);
        }
    }

    private bool AddHero(int id, int count)
    {
        var row = tables.Find<Rows.TankItem>(id) ?? throw new InvalidDataException($"There is no hero {id} to give");
        Meet(id);
        for (var i = 0; i < count; i++)
        {
            var first = _assets.szTankList.Find(hero => hero.iTankID == id);
            if (first is { bisLock: true })
            {
                first.bisLock = false;
                continue;
            }

            var hero = NewHero(row, locked: false);
            if (first != null)
            {
                Share(first, hero);
            }

            var free = _assets.szTankList.FindIndex(hero => hero.iTankID == 0);
            if (free >= 0)
            {
                _assets.szTankList[free] = hero;
            }
            else
            {
                _assets.szTankList.Add(hero);
            }
        }

        return true;
    }

    private bool AddChips(int item, int count)
    {
        var heroes = HeroesOf(item % 1000);
        return Add(heroes[0].iChip, count, sum => heroes.ForEach(hero => hero.iChip = sum));
    }

    /// <summary>Whether the player owns whoever could wear a skin, or fire a shell.</summary>
    public bool HasHeroFor(Award look)
    {
        var hero = (enAwardType)look.Type == enAwardType.enAwardType_Skin
            ? tables.Find<Rows.TankSkinItem>(look.Id)?.mTankID
            : tables.Find<Rows.TankShellItem>(look.Id)?.mTankID;
        return HeroesOf(hero ?? 0).Exists(entry => !entry.bisLock);
    }

    private bool AddSkin(int id)
    {
        foreach (var hero in HeroesOf(tables.Find<Rows.TankSkinItem>(id)?.mTankID ?? 0))
        {
            if (!hero.lstSkinList.Exists(skin => skin.iSkinID == id))
            {
                hero.lstSkinList.Add(new() { iSkinID = id });
            }
        }

        return true;
    }

    private bool AddShell(int id)
    {
        foreach (var hero in HeroesOf(tables.Find<Rows.TankShellItem>(id)?.mTankID ?? 0))
        {
            if (!hero.szShellList.Contains(id))
            {
                hero.szShellList.Add(id);
            }
        }

        return true;
    }

    /// <summary>All entries of a hero: they share pieces, skins and shells.</summary>
    private List<TankInfo> HeroesOf(int id)
    {
        if (!_assets.szTankList.Exists(hero => hero.iTankID == id))
        {
            // The first gifts of a new player may be pieces of a hero still to be won.
            AddNewHeroes();
        }

        return _assets.szTankList.FindAll(hero => hero.iTankID == id && id > 0) is { Count: > 0 } heroes
            ? heroes
            : throw new InvalidDataException($"There is no hero {id} to give something to");
    }

    private TankInfo Locked(TankInfo hero)
    {
        var locked = NewHero(tables.Find<Rows.TankItem>(hero.iTankID) ?? new() { mID = hero.iTankID }, locked: true);
        Share(hero, locked);
        return locked;
    }

    private static void Share(TankInfo from, TankInfo to)
    {
        (to.iChip, to.iCurSkin, to.iCurShell) = (from.iChip, from.iCurSkin, from.iCurShell);
        to.szShellList.AddRange(from.szShellList.Except(to.szShellList));
        to.lstSkinList.AddRange(from.lstSkinList
            .Where(skin => !to.lstSkinList.Exists(known => known.iSkinID == skin.iSkinID))
            .Select(skin => new stSkin { iSkinID = skin.iSkinID }));
    }

    /// <summary>Follows a hero that got another number into line-ups, resonance and expeditions; 0 takes it out.</summary>
    private void Rename(int from, int to)
    {
        foreach (var position in LineUps.SelectMany(lineUp => lineUp).Where(position => position.iTankUUID == from))
        {
            (position.iTankUUID, position.iTankID) = (to, EntryId.Id(to));
        }

        foreach (var slot in _assets.lstTankResonate.Where(slot => slot.iTankUUID == from))
        {
            slot.iTankUUID = to;
        }

        foreach (var team in account.Expeditions.Select(expedition => expedition.Heroes))
        {
            if (team.Remove(from) && to != 0)
            {
                team.Add(to);
            }
        }
    }

    public static TankInfo NewHero(Rows.TankItem row, bool locked)
    {
        var hero = new TankInfo
        {
            iTankID = row.mID,
            iLevel = 1,
            iHealthLv = 1,
            iCommonAttackLv = 1,
            iSuperSkillLv = 1,
            iQuality = row.mQuilty,
            iCurSkin = row.mTankDefaultSkinID,
            iCurShell = row.mTankDefaultShellID,
            bisLock = locked,
        };
        hero.lstSkinList.Add(new stSkin { iSkinID = row.mTankDefaultSkinID });
        hero.szShellList.Add(row.mTankDefaultShellID);
        hero.lstEquipment.AddRange(Enumerable.Range(0, EquipmentSlots).Select(_ => new stEquipInfo()));
        return hero;
    }
}
