namespace Pimm.Room.Framework;

/// <summary>
/// What a skill, buff or effect knows while it runs. Parsing a cell writes what the cell says, the caller adds who and where.
/// Behind each stands its type, where it isn't an int. Entities are handles.
/// </summary>
public static class EffectPropDef
{
    public const int PROP_EFFECT_TYPE = 2; // a value of EffectDef
    public const int PROP_EFFECT_ENTITY = 3; // object: who feels it
    public const int PROP_EFFECT_GIVER = 4; // object: who does it: caster or giver of the buff
    public const int PROP_EFFECY_NEGTIVE = 5; // 1 takes the effect back
    public const int PROP_EFFECT_OVERLAP = 6; // how often the buff lies on the target, or by how much that changes
    public const int PROP_EFFECT_BUFFID = 7;
    public const int PROP_EFFECT_ADDPROPID = 8;
    public const int PROP_EFFECT_ADDIVALUE = 9;
    public const int PROP_EFFECT_ADDFVALUE = 10; // float
    public const int PROP_EFFECT_ISFLOAT = 11;
    public const int PROP_EFFECT_SETPROPID = 12;
    public const int PROP_EFFECT_SETIVALUE = 13;
    public const int PROP_EFFECT_SETFVALUE = 14; // float
    public const int PROP_EFFECT_ENTITY_BASEID = 15; // row of the thing or NPC to create
    public const int PROP_EFFECT_ENTITY_FLAG = 16; // where to put it
    public const int PROP_EFFECT_ROTATION = 17; // float: degrees
    public const int PROP_EFFECT_MOVEABLE = 18;
    public const int PROP_EFFECT_SPEED = 19; // float
    public const int PROP_EFFECT_MAXDISTANCE = 20; // float
    public const int PROP_EFFECT_LIMITCNT = 21; // how many of them may live
    public const int PROP_EFFECT_CDPROP = 22;
    public const int PROP_EFFECT_CDFRAME = 23;
    public const int PROP_EFFECT_CREATENPC = 24;
    public const int PROP_EFFECT_XPOS = 25; // float: where the cast aims, or where to create
    public const int PROP_EFFECT_YPOS = 26; // float
    public const int PROP_EFFECT_ZPOS = 27; // float
    public const int PROP_EFFECT_HASPOS = 28; // 1 when there is a place
    public const int PROP_EFFECT_DAMAGE = 29;
    public const int PROP_EFFECT_DAMAGE_CDPROP = 30; // property of the target that holds the frame of the last hit
    public const int PROP_EFFECT_DAMAGE_CDFRAME = 31;
    public const int PROP_EFFECT_REMOVE_GIVER_ITEM = 32;
    public const int PROP_EFFECT_REMOVE_ITEM_ID = 33;
    public const int PROP_EFFECT_SHIELD_OFFSET = 34; // float
    public const int PROP_EFFECT_SHIELD_WIDTH = 35; // float
    public const int PROP_EFFECT_SHIELD_DMGCOUNT = 36;
    public const int PROP_EFFECT_IS_DAMAGESHAPE = 37;
    public const int PROP_EFFECT_SHAPE_BOX_WIDTH = 38; // float
    public const int PROP_EFFECT_SHAPE_BOX_LENGTH = 39; // float
    public const int PROP_EFFECT_COL_MASK = 40;
    public const int PROP_EFFECT_IS_MOVEABLE_TRIGGER = 41;
    public const int PROP_EFFECT_MOVEABLE_TRIGGER_RADIUS = 42; // float
    public const int PROP_EFFECT_MOVEABLE_TRIGGER_SHAPE = 43; // 2 box, others capsule
    public const int PROP_EFFECT_CURE = 44;
    public const int PROP_EFFECT_CURE_PERCENT = 45; // in 1/10000 of the full HP
    public const int PROP_EFFECT_CURE_CDFRAME = 46;
    public const int PROP_EFFECT_SKILLID = 47; // the skill behind the effect
    public const int PROP_EFFECT_Kill_AddArchvie = 49;
    public const int PROP_EFFECT_AI = 50; // text
    public const int PROP_EFFECT_TMPSKILL = 51;
    public const int PROP_EFFECT_ONLY_CURE_PERCENT = 52; // 1 = heal without growth by level
    public const int PROP_EFFECT_SHOOT_BULLET = 53;
    public const int PROP_EFFECT_SHOOT_EFFECT = 54; // text
    public const int PROP_EFFECT_ADD_PROP = 55; // property that adds to the damage or limit
    public const int PROP_EFFECT_ADD_DMGCOUNT_PROPID = 56;
    public const int PROP_EFFECT_ZILIAO_ADDPROP = 57;
    public const int PROP_EFFECT_IS_SHOUWEI_NPC = 58;
    public const int PROP_EFFECT_CHG_COMMONSKILL_NEW = 59;
    public const int PROP_EFFECT_SHOOT_BULLET_ID = 60;
    public const int PROP_EFFECT_SHOOT_BULLET_COUNT = 61;
    public const int PROP_EFFECT_DAMAGE_IS_PRECENT = 62; // 1 = a share of HP
    public const int PROP_EFFECT_DAMAGE_PRECENT = 63; // the share, in 1/10000
    public const int PROP_EFFECT_SHOOT_DAMAGEADDPOPID = 64;
    public const int PROP_EFFECT_BEATBACK = 65; // float
    public const int PROP_EFFECT_BIGSKILL = 66; // 1 for a big skill
    public const int PROP_EFFECT_ENTITY_ID_LAST_CHANGESKILL = 67;
    public const int PROP_EFFECT_DESTROYTILEOBJ_RADIUS = 68; // float
    public const int PROP_EFFECT_DESTROYTILEOBJ_TYPE = 69;
    public const int PROP_EFFECT_ENTITY_COUNT = 70;
    public const int PROP_EFFECT_SIDE = 71;
    public const int PROP_EFFECT_HAS_SIDE = 72; // 1 when there is a side
    public const int PROP_EFFECT_TANK_ATTACK = 73;
    public const int PROP_EFFECT_TANK_DEFENSE = 74;
    public const int PROP_EFFECT_SELF_DAMAGE = 75;
    public const int PROP_EFFECT_TRANSLOCATION_DISLIMIT = 76; // float
    public const int PROP_EFFECT_TRANSLOCATION_TYPE = 77;
    public const int PROP_EFFECT_GROUND_DAMAGE = 78;
    public const int PROP_EFFECT_GROUP_ID = 79;
    public const int PROP_EFFECT_TYPE_DAMAGE = 80; // 0 plain, 1 physical, 2 magic
    public const int PROP_EFFECT_ARRAYSTR = 81; // text: the whole cell
    public const int PROP_EFFECT_ENTITY_BASEUUID = 82;
    public const int PROP_EFFECT_DEPEND_PROP = 83; // property of the giver's top owner that scales the value
    public const int PROP_EFFECT_SKILL_TIME = 85;
    public const int PROP_EFFECT_IS_TARGET = 86; // 1 = the buff goes to the target's own target
    public const int PROP_EFFECT_TARGET = 87; // object: whom AddBuff chose
    public const int PROP_EFFECT_SHOOT_SKILL = 89; // the skill that a shot casts; SKILLID can stand for the one that shoots
    public const int PROP_EFFECT_ADD_ONCE = 88; // 1 = AddProperty adds once a run, not as often as the buff lies there
    public const int PROP_EFFECT_FORTRESSID = 90; // the hold point that an NPC is to guard
}
