using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>All that a hero's properties depend on.</summary>
/// <param name="Hero">Its id in the table.</param>
/// <param name="Level">The one that counts in battle.</param>
public readonly record struct HeroState(int Hero, int Level, int Quality)
{
    /// <summary>What it wears, with levels from 0.</summary>
    public IEnumerable<(int Piece, int Level)>? Equipment { get; init; }

    public int Skin { get; init; }

    public int SkinLevel { get; init; }

    /// <summary>The last talent that the hero has learnt.</summary>
    public int Talent { get; init; }

    /// <summary>The creature that the hero carries.</summary>
    public int Creature { get; init; }

    /// <summary>The opponent whose hero it is, unless it is a player's.</summary>
    public PvERobotItem? Robot { get; init; }

    /// <summary>A hero among all heroes of its owner, who may lend it their level.</summary>
    public static HeroState Of(GameTables tables, AccountAssets owner, int place, PvERobotItem? robot = null)
    {
        var hero = owner.szTankList[place];
        var row = tables.Find<TankItem>(hero.iTankID);
        var level = HeroRules.LevelOf(hero);
        if (row is not null && owner.lstTankResonate.Exists(slot => slot.iTankUUID == EntryId.Of(place, hero.iTankID))
            && HeroRules.ResonanceLevel(owner.szTankList) is > 0 and var lent)
        {
            level = Math.Max(level, Math.Min(lent, HeroRules.TopLevel(tables, row, hero.iQuality)));
        }

        var skin = hero.iCurSkin == 0 && row is not null ? row.mTankDefaultSkinID : hero.iCurSkin;
        return new(hero.iTankID, level, hero.iQuality)
        {
            Equipment = hero.lstEquipment.Select(piece => (piece.iEquipID, piece.iLevel - 1)),
            Skin = skin,
            SkinLevel = hero.lstSkinList.Find(known => known.iSkinID == skin)?.iLevel ?? 0,
            Talent = hero.iTalentID,
            Creature = hero.lstSpriteProp is [var creature, ..] ? creature.iSpriteID : 0,
            Robot = robot,
        };
    }
}
