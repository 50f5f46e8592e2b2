namespace Pimm.Room.Framework;

/// <summary>The names under which the framework finds its components and makes entities, and those of the tables.</summary>
public static class ComponentConstDef
{
    public const string COMPNAME_MiscFactory = "MiscFactory";
    public const string COMPNAME_GameFactory = "GameFactory";
    public const string COMPNAME_EntityFactory = "EntityFactory";
    public const string COMPNAME_EffectFactory = "EffectFactory";
    public const string COMPNAME_BuffFactory = "BuffFactory";
    public const string COMPNAME_SkillFactory = "SkillFactory";
    public const string COMPNAME_MessageLayer = "MessageLayer";
    public const string COMPNAME_GlobalCfg = "GlobalCfg";
    public const string COMPNAME_BehaviourTreeFactory = "BehaviourTreeFactory";

    public const string CLASSNAME_Actor = "Actor";
    public const string CLASSNAME_Npc = "Npc";
    public const string CLASSNAME_Bullet = "Bullet";
    public const string CLASSNAME_SceneEntity = "SceneEntity";

    public const string TABLENAME_GlobalConfig = "Global";
    public const string TABLENAME_Rule = "rule";
    public const string TABLENAME_EntityProperty = "EntityProperty";

    /// <summary>Names for robots. The slip in the file's name is an old one.</summary>
    public const string TABLENAME_GuideRobot = "GuildRobot";
}
