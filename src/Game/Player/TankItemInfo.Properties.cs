using Pimm.Game.Config;
using Properties = System.Collections.Generic.Dictionary<Pimm.Shared.Rules.Pimm_Role_Property, int>;

namespace Pimm.Game.Player;

public sealed partial class TankItemInfo
{
    private readonly HeroProperties mProperties = new();

    private HeroState State => new(mTankID, iFightLv, iCurQuilty)
    {
        Equipment = mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer().Select(static piece => (piece.mEquipID, piece.mLevel)),
        Skin = iCurSkin,
        SkinLevel = mSkinList.Find(skin => skin.iSkinID == iCurSkin)?.iLevel ?? 0,
        Talent = iTalentID,
        Creature = mPimmList is [var creature, ..] ? creature.iSpriteID : 0,
        Robot = strPlayerUUID.Length > 0 ? PVEFactory.GetInstance().PveRobotItem(strPlayerUUID.ToLowerInvariant()) : null,
    };

    /// <summary>Reckons all properties anew. To be called whenever something has changed on which they depend.</summary>
    public void CalculateProperties() => mProperties.Reckon(GameRes.Tables, State);

    /// <summary>Adds to a property until all are reckoned anew.</summary>
    public void AddPimmRoleProperty(Pimm_Role_Property p, int value)
    {
        mProperties.Add(p, value);
        mProperties.Sum(GameRes.Tables, State);
    }

    public int GetPimm_Role_Property(Pimm_Role_Property p) => mProperties.Of(p);

    /// <summary>All properties above 0.</summary>
    public Properties GetRole_Property_List() => mProperties.All;

    /// <summary>What has changed from one set of properties to another, percentages aside.</summary>
    public static Properties CompareRole_Property_List(Properties old, Properties now) =>
        old.Keys.Union(now.Keys)
            .Where(property => property < Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage)
            .Select(property => (Property: property, Change: now.GetValueOrDefault(property) - old.GetValueOrDefault(property)))
            .Where(difference => difference.Change != 0)
            .ToDictionary(difference => difference.Property, difference => difference.Change);

    /// <summary>Leaves only power, agility and intelligence.</summary>
    public static void Property_ListBaseFiltrate(Properties m)
    {
        foreach (var property in m.Keys.Where(property => property > Pimm_Role_Property.Pimm_Role_Property_Intelligence).ToArray())
        {
            m.Remove(property);
        }
    }

    /// <summary>What each level of a skin adds to power, agility and intelligence.</summary>
    public static void ParsingSkinProperty(int iSkinID, int[] properties)
    {
        var (power, agile, intelligence) = HeroProperties.OfSkin(TankFactory.GetInstance().GetSkinEuqipItemByID(iSkinID));
        properties[0] += power;
        properties[1] += agile;
        properties[2] += intelligence;
    }
}
