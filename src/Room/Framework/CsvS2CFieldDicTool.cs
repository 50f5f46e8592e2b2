/*
 * Answers which field of a table row holds a column that the battle room names, and how many
 * columns a table has, of which names and types. One text list is parsed once, before the first
 * lookup, into a dictionary from table name to an ordered array of fields, and nothing changes it
 * afterwards. Read checks each entry of the list against the columns that TableInfo knows, so a
 * wrong entry fails at once and not at some later lookup. Callers that walk a table take the count
 * first and then ask for name and type by position, from 0 to count - 1.
 */
using System.Collections.Frozen;
using Pimm.Shared.Tables;

namespace Pimm.Room.Framework;

/// <summary>
/// The names by which the battle room asks for columns, and the fields of the rows that hold them. The room's names come
/// from the server's tables, so they are kept to the letter.
/// </summary>
public static class CsvS2CFieldDicTool
{
    /// <summary>Room's name = field. A '#' stands for 1, 2, 3 and so on, as far as there are fields.</summary>
    private const string List = """
        Tank                  ID=mID 生命=mHp 子弹伤害=mAttackDamage 大招伤害=mSuperSkillDemage 基础速度=mSpeed
        Tank                  速度上限=mSpeedCeiling 指挥官速度=mCommanderSpeed 子弹基础恢复速度=mBulletBaseReinstate
        Tank                  子弹恢复速度上限=mBRestoreSpeedCeiling 子弹上限=mBulletCeiling 初始子弹=mInitBullet
        Tank                  子弹碰撞=mBulletCollision 子弹速度衰减=mBSpeedAttenuation 子弹距离=mHitArea
        Tank                  子弹基础飞行速度=mAttackSpeed 子弹击退格数=mWarnTime 复活次数=mEquipCount 升级HP=mLifeUp2
        Tank                  升级普攻伤害=mAttackUp2 升级技能伤害=mSuperAttackUp2 生命属性升级提升=mLifeUp
        Tank                  普攻属性升级提升=mAttackUp 大招属性升级提升=mSuperAttackUp 怒气每秒恢复=mAngryReinstate
        Tank                  怒气增加值=mAddAngerValue 是否是英雄=mIsHero 机器人=mRobit NPC类型=mNPCType 品质=mQuilty
        Tank                  展示定位=mPositioningShow 二级属性类型=mTendency 物理攻击=mAttack 魔法攻击=mMagic 护甲=mArmor
        Tank                  魔抗=mMagicArmor 力量=mPower 敏捷=mAgile 智力=mIntelligence 力量升级成长=mPowerUp
        Tank                  敏捷升级成长=mAgileUp 智力升级成长=mIntelligenceUp 进阶属性增长=mAdvancedUp
        Tank                  BOSS属性提升系数=mBossUpCoefficient 指挥官属性提升系数=mCommanderUpCoefficient 攻防类型=mADType
        Tank                  攻击筛选=mAttackFilter 是否越墙攻击=mCanAttackOverWall 攻击等待时间=mAttackWaitTime
        Tank                  炮口位置=mGunPoint 坦克默认皮肤ID=mTankDefaultSkinID 坦克默认炮弹ID=mTankDefaultShellID
        Tank                  技能ID=mSkillID 技能物品=mSkillItem 普攻技能ID=mAttackSkillID 出生技能=mBurnSkill
        Tank                  被动技能#=mPassiveSkill# 被动buff#=mPassiveBuff# 循环大招=mSuperSkill 循环技能#=mSkill# 循环被动=mNewPassiveSkill1
        Tank                  前置大招ID=mPreSuperSkillID 技能1攻击序列=mSkill1Sequence 技能2攻击序列=mSkill2Sequence
        Tank                  能量点消耗=mEnergyPoint 卡牌定位=mCardPosition 卡牌释放条件=mCardUseCondition 卡牌宽度=mCardSize
        Skill                 ID=mID 技能类型=mSkillType CD时间=mCDTime 是否是大招=mIsSuperAttack 子弹距离=mBulletDistance
        Skill                 子弹伤害=mBulletDamage 子弹基础飞行速度=mBulletBaseSpeed 初始子弹=mInitBullet
        Skill                 技能驱动=mSkillDrive 目标选择=mSelectTarget 技能持续时间=mSkillContinuousTime
        Skill                 使用条件#=mUseConditions# 使用消耗#=mUseCost# 目标过滤#=mFilterTarget# 技能效果#=mSkillEffect#
        Skill                 摧毁建筑效果=mDestoryBuild 最大攻击范围=mAttackRange 伤害范围=mDamageRange
        Skill                 目标阵营筛选=mTargetTeam 目标特性筛选=mTargetFeature AI使用技能血量低于(百分比)=mAIUseRule1
        Buff                  ID=mID 持续时间=mTime 重复间隔=mIntervalTime 客户端可见=mCanClientVisible
        Buff                  叠加上限=mSuperpositionCeiling 初始效果#=mInitEffect# 普通效果#=mNormalEffect#
        Buff                  状态条件#=mStateCondition# 特殊效果#=mSpecialEffect# 删除效果#=mDeleteEffect#
        Buff                  删除条件#=mDeleteCondition#
        TankSkin              ID=mID 普攻技能ID=mAttackSkillID 技能物品=mSkillItem 属性=mProperty
        TankShell             ID=mID 反弹次数=mReboundNum 是否摧毁建筑=mIsDestoryBuild 属性=mProperty
        Item                  ID=mID 技能=mSkillID 物品类型=mItemType 单局限制数量=mSingleMaxLimitCnt
        Equip                 ID=mID 装备属性#=mEquipProperty#
        SkinEquip             ID=mID 装备属性#=mEquipProperty#
        TalentLvup            天赋编号=mID 英雄ID=mHeroID 装备属性1=mEquipProperty1
        Element               ID=mBlockID 力量=mPower 敏捷=mAgile 智力=mIntelligence
        PropLvUp              等级=mID 品质=mQuality 需要英雄品质=mNeedQuality
        PvELevel              ID=mID 关卡类型=mPvEType 对手生命万分比=mOpponentHp
        PvERobot              ID=mID 账号=mAccoutID 装备属性#=mEquipProperty#
        BuildingLvUp          ID=mBuildingId 建筑种类=mBuildingType 建筑等级=mBuildingLevel 下一级ID=mNextBuildingId
        Scene                 ID=mID 规则=mRule 物理文件=mPhysicalFile 预创建场景物件=mAdvanceCreateObj
        Scene                 预创建NPC=mAdvanceCreateNPC 预创建NPC2=mMapSize 刷新周期=mUpdateCycle 刷新数量=mUpdateNum
        Scene                 是否是绝杀模式=mOneBlood 是否训练营=mIsTrain 必刷物品=mDropItem 刷新物品列表=mUpdateItemList
        Scene                 引导场景=mGUideMap 固定刷新位置#=mUpdatePos# 固定刷新周期#=mUpdateCycle#
        Scene                 固定刷新#物品=mUpdateItem#
        SceneEntity           ID=mID 形状=mType 形状参数=mRolePerform 拾取经验=mExp 状态#=mInitEffect#
        SceneEntity           AI寻找系数=mCanClientVisible AI是否会寻找=mIsAIFind 是否小守卫有碰撞=mIsCollision 拾取时间=mTime
        rule                  RuleID=mID RuleName=mRuleName WinScore=mWinConditions MaxTimePerRound=mMaxTimePerRound
        rule                  Rulemap=mRulemap MaxSides=mMaxSides MaxPlayerPerSide=mMaxPlayerPerSide MaxPlayer=mMaxPlayer
        rule                  IsDieOut=mIsDieOut IsPlayerDrop=mIsPlayerDrop BulletReflectMax=mBulletReflectMax
        rule                  IsAutoCure=mIsAutoCure IsAutoBullet=mIsAutoBullet MaxQueueTime=mMaxQueueTime
        rule                  ReliveTime=mReliveTime NpcAppearTime=mNpcAppearTime NpcRefreshtime=mNpcRefreshtime
        rule                  GetScore=mGetScore SettlementTable=mSettlementTable PoisonCloud=mPoisonCloud
        rule                  iscreateFORTRESS=mInitElementInDIYMap BoxTable=mBoxTable AttackDefensive=mAttackDefensive
        rule                  AIPlayModel=mAIPlayModel AIFirstPlayMap=mAIFirstPlayMap PlayerFirstPlayMap=mPlayerFirstPlayMap
        ShrinkSetting         AppearTime=mAppearTime WarningTime=mWarningTime ReduceTime=mReduceTime Radius=mRadius
        MiscAILevel           AI等级=mAIlevel 坦克ID=mTankID 出生时原地等待时间(毫秒)=mBurnWaitTime
        MiscAILevel           攻击范围无目标时停留时间(毫秒)=mNoTargetWaitTime 攻击时移动等待时间(毫秒)=mAttackMoveWaitTime
        MiscAILevel           是否寻找最近的敌方目标=mIsFindClosestTarget 是否寻找最近的道具=mIsFindClosestItem
        MiscAILevel           是否躲避=mIsAvoid 是否使用技能=mIsUseSkill 是否使用道具=mIsUseItem
        Global                ID=mID 名字=mName 数值=mValue
        EntityProperty        key=mKey value=mValue type=mType
        Flag                  ID=mID 国旗=mFlag AI随机国旗=mAIRandomFlag
        GuildRobot            ID=mID 角色名字=mRoleName 国家=mCountry 地区代码=mAreaCode
        GuideNpc              ID=mID NPC=mNPCParse SceneEntity=mSceneEntityParse
        RoomRule              AI组合=mAICommbination
        Relive                复活时间=mReliveTime
        AttackDefensiveTable  防御类型#=mDefenseType#
        Segment               ID=mID 得星名次=mUpStarByRank 降星名次=mDownStarByRank 初始星阶=mInitStar 最大星阶=mMaxStar
        RankAward             经验=mExp 金币=mGold 玩家得分=mScore 获得奖章数=mMedalNum 是否获得宝箱=mIsGetChest 奖杯=mCup
        KillAward             Kill=mSkill 金币=mGold
        BossAward             游戏时长=mGameTime 玩家金币=mPlayerGold 玩家经验=mPlayerExp 玩家奖杯=mPlayerCup
        BossAward             玩家得分=mPlayerScore 玩家获得奖章数=mPlayerGetMedal 玩家是否获得宝箱=mIsPlayerGetChest
        BossAward             BOSS金币=mBossGold BOSS经验=mBossExp BOSS奖杯=mBossCup BOSS得分=mBossScore
        BossAward             BOSS获得奖章数=mBossGetMedal BOSS是否获得宝箱=mIsBossGetChest
        TeamAward             经验=mExp 是否获得宝箱=mIsGetChest
        CommanderAward        经验=mExp 是否获得宝箱=mIsGetChest
        ChampionshiprAward    经验=mExp 是否获得宝箱=mIsGetChest
        FightNpcExp           NpcID=mNpcID 等级=mLevel 击杀经验=mKillExp 掉落经验块=mDropExp 掉落包=mDropBag
        EntityDropDetail      ID=mID 场景物件=mSceneObj 权重=mWeight
        PropUpgrade           ID=mID 点击增加=mValue 属性最大次数=mTipClickID
        PropertyUpgrade       坦克ID=mTankID 属性列=mPropertyCol
        FightExp              体型=mSize 速度减少万分比=mSpeedReduce 团战体型=mTeamSize 团战速度减少万分比s=mTeamSpeedReduce
        AILevelUp             属性选择优先列表=mPropertySelectList
        """;

    /// <summary>
    /// Each line of the list splits at its spaces into a table name and its pairs, so neither name
    /// of a pair may contain a space; trimming also drops a carriage return at the line's end.
    /// Lines that start with the same table are merged in the order of the list, and that order
    /// gives the positions that the lookups by number use. A table that TableInfo doesn't know, or
    /// a pair that Read rejects, throws in here, and then every use of the class fails with a
    /// TypeInitializationException.
    /// </summary>
    private static readonly FrozenDictionary<string, ClientField[]> csvDic = List.Split('\n')
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        .SelectMany(words => words.Skip(1), (words, pair) => (Table: words[0], Pair: pair))
        .GroupBy(column => column.Table)
        .ToFrozenDictionary(table => table.Key, table => table.SelectMany(column => Read(TableInfo.All[table.Key], column.Pair)).ToArray());

    /// <summary>The field of a column; "" when the table has no such column.</summary>
    public static string GetClientField(string strTabelName, string strServerField) =>
        Array.Find(Fields(strTabelName), field => field.Server == strServerField).Client ?? "";

    /// <summary>
    /// Counts fields after each '#' has been spread out, so a pair such as 技能效果#=mSkillEffect# adds
    /// as many as the row has numbered fields. It is 0 for an unknown table.
    /// </summary>
    public static int GetClientFieldCount(string strTabelName) => Fields(strTabelName).Length;

    /// <summary>The room's name for a column, by its number; "" when there is none.</summary>
    public static string GetClientFieldServerName(string strTabelName, int nFileIndex) =>
        Fields(strTabelName).ElementAtOrDefault(nFileIndex).Server ?? "";

    /// <summary>"int32", "string" or "float"; "" when there is no such column.</summary>
    public static string GetClientFieldType(string strTabelName, int nFileIndex) =>
        Fields(strTabelName).ElementAtOrDefault(nFileIndex).Type ?? "";

    /// <summary>Whether any table has a column whose name is this, or begins so.</summary>
    public static bool HasColumn(string name, bool isBeginning) => csvDic.Values.SelectMany(fields => fields)
        .Any(field => isBeginning ? field.Server.StartsWith(name, StringComparison.Ordinal) : field.Server == name);

    /// <summary>
    /// Unknown tables give an empty array, which lets the lookups answer "" or 0 without a check of
    /// their own. Table names match to the letter, case included: "rule" is found, "Rule" is not.
    /// </summary>
    private static ClientField[] Fields(string table) => csvDic.GetValueOrDefault(table, []);

    /// <summary>
    /// Resolves one pair of the list to the fields it stands for: exactly one for a plain pair, one
    /// for each numbered column for a pair with '#'. The type comes from the column itself, so the
    /// list needn't state it and can't contradict the row class.
    /// </summary>
    private static ClientField[] Read(TableInfo table, string pair)
    {
        // A pair without exactly one '=' gets an empty field name. No column matches that below,
        // so it ends in the exception, which shows the pair as it was written.
        var (server, client) = pair.Split('=') is [var name, var field] ? (name, field) : (pair, "");
        // Only the field's side decides whether the pair is numbered, so a numbered pair needs its
        // '#' at the very end there. On the room's side the '#' may stand anywhere, as in 固定刷新#物品.
        var isNumbered = client.EndsWith('#');
        // What remains is the prefix that the numbered columns share, or the whole name for a
        // plain pair.
        client = client.TrimEnd('#');
        // The rest of the column's name after the prefix decides. For 循环技能#=mSkill# the prefix is
        // mSkill: mSkill1 leaves "1" and becomes 循环技能1, while mSkillID and mSkill1Sequence leave
        // "ID" and "1Sequence", which are no numbers, and drop out. A plain pair needs an empty
        // rest, so mHp can't also catch a longer name. Numbered fields come in the order of the
        // table's columns, not sorted by number. A float needs its own case because its .NET name
        // is Single, whereas int gives "int32".
        ClientField[] found =
        [
            .. from column in table.Columns
               where column.Name.StartsWith(client, StringComparison.Ordinal)
               let number = column.Name[client.Length..]
               where isNumbered ? int.TryParse(number, out _) : number.Length == 0
               let type = column.PropertyType == typeof(float) ? "float" : column.PropertyType.Name.ToLowerInvariant()
               select new ClientField(server.Replace("#", number), column.Name, type),
        ];
        // An entry that matches nothing is a slip in the list or a renamed field. Stopping here
        // keeps it from passing as a missing column, for which the lookups would quietly answer
        // "".
        return found.Length > 0 ? found : throw new FormatException($"{table.Name} has no field for {pair}");
    }

    /// <summary>
    /// As a struct, its default has null in all three strings. Array.Find and ElementAtOrDefault
    /// return that default when nothing fits, and the callers turn the null into "".
    /// </summary>
    private readonly record struct ClientField(string Server, string Client, string Type);
}
