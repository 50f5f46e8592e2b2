namespace Pimm.Room.Ai;

public enum BattleUnitType
{
    eBUT_Single_Melee = 0,
    eBUT_Multiple_Melee = 1,
    eBUT_Single_Remote = 2,
    eBUT_Multiple_Remote = 3,
    eBUT_Single_Air = 4,
    eBUT_Multiple_Air = 5,
    eBUT_FullScreenSkill = 6,
    eBUT_Building = 7,
    eBUT_FullScreenBuilding = 8,
}

public enum eSide
{
    eS_Friend = 0,
    eS_Enemy = 1,
    eS_Num = 2,
}

/// <summary>A unit as a commander sees it who thinks about the next card.</summary>
public struct BattleUnitInfo
{
    public int m_iTankID;
    public int m_PosTileX;
    public int m_PosTileY;
    public int m_HP;

    /// <summary>Of its full health, from 0 to 1.</summary>
    public float m_HPPercent;

    public BattleUnitType m_Type;
    public eSide m_Side;

    /// <summary>What the unit counts for the card that is being weighed.</summary>
    public float m_weight_add;

    public int m_Physical_Attack;
    public int m_Magic_Attack;
    public int m_Physical_Defense;
    public int m_Magic_Defense;
}

/// <summary>A building as a commander sees it.</summary>
public struct BattleBuildingInfo
{
    public int m_iTankID;
    public int m_PosTileX;
    public int m_PosTileY;
    public int m_SizeX;
    public int m_SizeY;
    public int m_NpcType;
    public BattleUnitType m_Type;
    public eSide m_Side;

    /// <summary>How far it shoots, in tiles.</summary>
    public float m_BulletDis;
}
