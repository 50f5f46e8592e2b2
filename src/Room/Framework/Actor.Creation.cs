using Pimm.Room.Battle;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.ComponentConstDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>How a tank or NPC comes by its values: from the tables, from the hero that the player owns, and from the rule of the game.</summary>
public sealed partial class Actor
{
    private const float BulletSpeedLimit = 20;
    private const float DefaultMuzzle = 1.5f;

    private static IMessageLayer? Messages => Global.getComponent<IMessageLayer>(COMPNAME_MessageLayer);

    private ITankGame? Room => GameOf(getProperty(PROP_ENTITY_OWNGAME, ""));

    /// <summary>Builds a tank or NPC from an <see cref="ActorCreateCtx"/>. One whose tank isn't in the table keeps only its name.</summary>
    public override bool createEntity(object? ctx)
    {
        if (ctx is not ActorCreateCtx context)
        {
            return false;
        }

        SetIdentity(context);
        var tank = context.playerRecord.useTank;
        if (TableRow.Find("Tank", tank.iTankID) is { } row)
        {
            Build(context, tank, row);
        }

        return true;
    }

    private static ITankGame? GameOf(string uuid) => Global.getComponent<IGameFactory>(COMPNAME_GameFactory)?.getGame(uuid);

    /// <summary>The skill for a level, from groups of skill#lowest level#highest level; -1 for none.</summary>
    private static int getSkillValue(string strAdditionalData, int iTankLevel)
    {
        foreach (var group in Cells.Groups(strAdditionalData))
        {
            if (Cells.Ints(group) is [var skill, var lowest, var highest, ..] && lowest <= iTankLevel && iTankLevel <= highest)
            {
                return skill;
            }
        }

        return -1;
    }

    /// <summary>What all levels up to this one have added.</summary>
    private static int getAdditionalValue(string strAdditionalData, int iCurLevel) =>
        Cells.Ints(strAdditionalData).Take(Math.Max(iCurLevel - 1, 0)).Sum();

    private void SetIdentity(ActorCreateCtx context)
    {
        setObjectProperty(PROP_ENTITY_HANDLE, getHandle());
        setProperty(PROP_ENTITY_USERUUID, context.strUserUUID);
        setProperty(PROP_ENTITY_NICKNAME, context.strNickName);
        setProperty(PROP_ENTITY_COUNTRY_CODE, context.strCountry);
        setProperty(PROP_ENTITY_REGION_CODE, context.strRegion);
        if (context.playerRecord.bLocalRobot)
        {
            setProperty(PROP_ENTITY_LOCAL_ROBOT, 1);
        }

        setProperty(PROP_ENTITY_RS, context.strRs);
        setInt64Property(PROP_ENTITY_CONNID, context.conn);
        setProperty(PROP_ENTITY_BASEID, context.playerRecord.useTank.iTankID);
        setProperty(PROP_ENTITY_USE_SKILL_COUNT, 0);
    }

    private void Build(ActorCreateCtx context, GameTankData tank, TableRow row)
    {
        var values = new StartValues(row);
        ApplyRule(context, row, values);
        SetFromTank(row, values);

        setProperty(PROP_ENTITY_SKIN_BASEID, tank.iSkinId);
        if (tank.iShellId == 0)
        {
            tank.iShellId = row.Int("坦克默认炮弹ID");
        }

        setProperty(PROP_ENTITY_BULLET_BASEID, tank.iShellId);
        PropertyPairs.Add(this, TableRow.Find("TankShell", tank.iShellId)?.Text("属性") ?? "");
        PropertyPairs.Add(this, TableRow.Find("TankSkin", tank.iSkinId)?.Text("属性") ?? "");

        var room = GameOf(context.strGameUUID);
        var side = context.intPropList.GetValueOrDefault(PROP_ENTITY_SIDE);
        var hero = new HeroOfPlayer(row);
        if (context.ownHeroes is { } heroes)
        {
            hero.TakeFrom(this, heroes, tank);
        }
        else
        {
            hero.TakeFrom(this, room, side, context.intPropList.GetValueOrDefault(PROP_ENTITY_BASEUUID), tank);
        }

        SetLevelled(tank, row, values, hero);

        SetPresets(context);
        setProperty(PROP_ENTITY_LEVEL, tank.iCommonAttackLv);
        Global.getComponent<IEntityFactory>(COMPNAME_EntityFactory)?.addUserUUIDIndex(getHandle());
        createSubSystem(context);
        completeSubSystem();
        if (context.iMaxHP == 0)
        {
            setProperty(PROP_ENTITY_HP, getProperty(PROP_ENTITY_MAXHP, 0));
        }

        setProperty(PROP_ENTITY_ACTOR_CREATEFINISH, 1);
        TakeSkills(tank, row, values);
        SetFinal(values);
        if (room?.isRobotPlayer(side) == true)
        {
            Strengthen(room, context.playerRecord.strUUID);
        }

        PutOnEquipment(hero);

        // Some of it may cost HP.
        if (getProperty(PROP_ENTITY_MAXHP, 0) is var most && getProperty(PROP_ENTITY_HP, 0) > most)
        {
            setProperty(PROP_ENTITY_HP, most);
        }
    }

    /// <summary>Bosses and commanders' tanks fight with values of their own.</summary>
    private void ApplyRule(ActorCreateCtx context, TableRow row, StartValues values)
    {
        var factors = "";
        switch ((RoomGameRule)context.iGameRule)
        {
            case RoomGameRule.enRoomGameRule_BossFight when context.playerRecord.bBoss:
                setProperty(PROP_ENTITY_ISBOSS, 1);
                factors = row.Text("BOSS属性提升系数");
                break;
            case RoomGameRule.enRoomGameRule_Commander:
                values.Speed = row.Float("指挥官速度");
                factors = row.Text("指挥官属性提升系数");
                break;
        }

        if (Array.ConvertAll(Cells.List(factors), factor => Cells.Float(factor)) is [var hp, var common, var super, ..])
        {
            setProperty(PROP_ENTITY_ADVANCE_RATIO_COMMOM_ATT, common);
            setProperty(PROP_ENTITY_ADVANCE_RATIO_BIG_ATT, super);
            values.SuperDamage = (int)(values.SuperDamage * super);
            values.Hp = (int)(values.Hp * hp);
            values.HpFactor = hp;
            values.CommonDamage = values.BulletDamage = (int)(values.BulletDamage * common);
            values.DamageFactor = common;
        }
    }

    private void SetFromTank(TableRow row, StartValues values)
    {
        var targets = row.Text("攻击筛选");
        if (targets.Length > 0)
        {
            setProperty(PROP_ENTITY_ATTACKNPC_VALUE, Cells.Ints(targets).Aggregate(0, (mask, type) => mask | 1 << (type & 31)));
        }

        if (Cells.Ints(row.Text("攻防类型")) is [var attack, var defense, ..])
        {
            setProperty(PROP_ENTITY_TANK_ATTACK, attack);
            setProperty(PROP_ENTITY_TANK_DEFENSE, defense);
        }

        setProperty(PROP_ENTITY_IS_CROSS_BRICK, row.Int("是否越墙攻击"));
        setProperty(PROP_ENTITY_ATTACKNPC_WAITINGTIME, row.Int("攻击等待时间"));
        setProperty(PROP_ENTITY_RUNEPAGE_TYPE, row.Int("展示定位"));
        setProperty(PROP_ENTITY_RELIVE_COUNT, row.Int("复活次数"));
        setProperty(PROP_ENTITY_ISHERO, row.Int("是否是英雄"));
        setProperty(PROP_ENTITY_DAMAGE_PARAM, row.Int("升级技能伤害"));
        setProperty(PROP_ENTITY_BULLET_DAMAGE_PARAM, row.Int("升级普攻伤害"));
        setProperty(PROP_ENTITY_MAXHPPARAM, row.Int("升级HP"));
        setProperty(PROP_ENTITY_BASESPEED, values.Speed);
        setProperty(PROP_ENTITY_MAXSPEED_LIMIT, row.Float("速度上限"));
        setProperty(PROP_ENTITY_BULLET_BASE_RESUMESPEED, row.Int("子弹基础恢复速度"));
        setProperty(PROP_ENTITY_BULLET_RESUMESPEED_LIMIT, row.Int("子弹恢复速度上限"));
        setProperty(PROP_ENTITY_BULLET_LIMIT, row.Int("子弹上限"));
        setProperty(PROP_ENTITY_BULLET_SPEED_LIMIT, BulletSpeedLimit);
        setProperty(PROP_ENTITY_BASEMAXHP, values.Hp);
        setProperty(PROP_ENTITY_NPC_TYPE, row.Int("NPC类型"));
        setProperty(PROP_ENTITY_BULLET_BEATBACK, row.Float("子弹击退格数"));
        setProperty(PROP_ENTITY_ANGER_RESUME, row.Int("怒气每秒恢复"));
        setProperty(PROP_ENTITY_BORN_SKILLID, row.Int("出生技能"));

        var muzzle = Cells.List(row.Text("炮口位置"));
        setProperty(PROP_ENTITY_GUN_X, muzzle.Length == 2 ? Cells.Float(muzzle[0]) : DefaultMuzzle);
        setProperty(PROP_ENTITY_GUN_Y, muzzle.Length == 2 ? Cells.Float(muzzle[1]) : 0);
    }

    /// <summary>What grows with the levels of the hero and its attacks.</summary>
    private void SetLevelled(GameTankData tank, TableRow row, StartValues values, HeroOfPlayer hero)
    {
        setProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_ONE, getSkillValue(row.Text("循环技能1"), tank.iCommonAttackLv));
        setProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_TWO, getSkillValue(row.Text("循环技能2"), tank.iCommonAttackLv));
        setProperty(PROP_ENTITY_CUR_BIG_SKILLID, getSkillValue(row.Text("循环大招"), tank.iCommonAttackLv));
        setProperty(PROP_ENTITY_CUR_BIG_SKILLID_PRE, row.Int("前置大招ID"));

        // A small guard grows with the skill that has called it.
        var isGuard = getProperty(PROP_ENTITY_IS_SHOUWEI, 0) != 0;
        var commonParam = getAdditionalValue(row.Text("普攻属性升级提升"), isGuard ? tank.iSuperSkillLv : tank.iCommonAttackLv);
        var hpAdd = getAdditionalValue(row.Text("生命属性升级提升"), isGuard ? tank.iSuperSkillLv : tank.iHealthLv);
        var superParam = getAdditionalValue(row.Text("大招属性升级提升"), tank.iSuperSkillLv);

        if (row.Int("二级属性类型") is >= 1 and <= 3 and var kind)
        {
            var (strength, agility, intelligence) = hero.Attributes(tank.iCommonAttackLv);
            setProperty(PROP_ENTITY_STR, strength);
            setProperty(PROP_ENTITY_AGI, agility);
            setProperty(PROP_ENTITY_INT, intelligence);
            hpAdd += 40 * strength;
            values.Armour += agility;
            values.MagicResistance += intelligence;
            values.MagicAttack += 3 * intelligence;
            values.PhysicalAttack += kind switch
            {
                1 => strength + 2 * agility,
                2 => 3 * agility,
                _ => 2 * agility + intelligence,
            };
        }

        if (tank.iHealthLv != 0)
        {
            changeProperty(PROP_ENTITY_MAXHPADDV, (int)(hpAdd * values.HpFactor));
            setProperty(PROP_ENTITY_HEALTHLV, tank.iHealthLv);
        }

        if (tank.iCommonAttackLv != 0)
        {
            setProperty(PROP_ENTITY_COMMONATT_BASE, values.CommonDamage);
            setProperty(PROP_ENTITY_COMMONATTLV, tank.iCommonAttackLv);
            setProperty(PROP_ENTITY_COMMONATT_PARAM, commonParam);
        }

        if (tank.iSuperSkillLv != 0)
        {
            setProperty(PROP_ENTITY_SUPER_BASE, values.SuperDamage);
            setProperty(PROP_ENTITY_SUPERSKILLLV, tank.iSuperSkillLv);
            setProperty(PROP_ENTITY_SUPER_PARAM, superParam);
        }

        setProperty(PROP_ENTITY_TANKPROPLEVEL, tank.iCommonAttackLv);
    }

    private void SetPresets(ActorCreateCtx context)
    {
        foreach (var (key, value) in context.intPropList)
        {
            setProperty(key, value);
        }

        foreach (var (key, value) in context.floatPropList)
        {
            setProperty(key, value);
        }

        foreach (var (key, value) in context.int64PropList)
        {
            setInt64Property(key, value);
        }

        // Among them the owner of a summoned one.
        foreach (var (key, value) in context.objectPropList)
        {
            setObjectProperty(key, value);
        }
    }

    private void TakeSkills(GameTankData tank, TableRow row, StartValues values)
    {
        if (querySubsystem(ComponentIdDef.IID_ISkillSystem) is not ISkillSystem skills)
        {
            return;
        }

        setProperty(PROP_ENTITY_CUR_COMMON_SKILLID, skills.getCurCommonSkillID());
        if (skills.getSkillPtr(skills.getCurCommonSkillID()) is { } common)
        {
            values.Bullets += common.getInitBullet();
            values.BulletDamage += (int)(common.getBulletDamage() * values.DamageFactor);
            values.BulletDistance += common.getBulletDisLimit();
            values.BulletSpeed += common.getBulletBaseSpeed();
        }

        if (skills.getSkillPtr(skills.getCurBigSkillID()) is { } big)
        {
            setProperty(PROP_ENTITY_BIGSKILL_BULLET_DISLIMIT, big.getBulletDisLimit());
        }

        skills.createSkill(getProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_ONE, -1));
        skills.createSkill(getProperty(PROP_ENTITY_CUR_COMMON_SKILLID_EXT_TWO, -1));
        skills.createSkill(getProperty(PROP_ENTITY_CUR_BIG_SKILLID, -1));
        skills.createSkill(getProperty(PROP_ENTITY_CUR_BIG_SKILLID_PRE, -1));

        foreach (var group in Cells.Groups(row.Text("循环被动")))
        {
            if (getSkillValue(group, tank.iCommonAttackLv) is > 0 and var passive)
            {
                setProperty(PROP_ENTITY_BORN_SKILLID, passive);
                skills.createSkill(passive);
            }
        }
    }

    private void SetFinal(StartValues values)
    {
        setProperty(PROP_ENTITY_INIT_BULLET, values.Bullets);
        setProperty(PROP_ENTITY_BULLETCOUNT, values.Bullets);
        setProperty(PROP_ENTITY_BULLET_BASEDAMAGE, values.BulletDamage);
        setProperty(PROP_ENTITY_BULLET_DISLIMIT, values.BulletDistance);
        setProperty(PROP_ENTITY_BULLET_DISTANCE_BASE, values.BulletDistance);
        setProperty(PROP_ENTITY_BULLET_BASESPEED, values.BulletSpeed);
        setProperty(PROP_ENTITY_ATTACK_PHYSICAL_BASE, values.PhysicalAttack);
        setProperty(PROP_ENTITY_DEFENSE_PHYSICAL_BASE, values.Armour);
        setProperty(PROP_ENTITY_DEFENSE_MAGIC_BASE, values.MagicResistance);
        setProperty(PROP_ENTITY_ATTACK_MAGIC_BASE, values.MagicAttack);
    }

    /// <summary>What the tables give the robot of a level.</summary>
    private void Strengthen(ITankGame room, string account)
    {
        changeProperty(PROP_ENTITY_MAXHPADDP, TableRow.Find("PvELevel", (room as TankGame)?.m_ruleCtx.iGamePVENodeID ?? 0)?.Int("对手生命万分比") ?? 0);
        var robot = TableRow.All("PvERobot").FirstOrDefault(row => row.Text("账号").ToUpperInvariant() == account);
        for (var i = 1; i <= 10 && robot is not null; i++)
        {
            PropertyPairs.Add(this, robot.Text("装备属性" + i));
        }
    }

    /// <summary>Robots of levels own none. Those that stand in for another player do.</summary>
    private void PutOnEquipment(HeroOfPlayer hero)
    {
        foreach (var piece in hero.Equipment)
        {
            var row = TableRow.Find("Equip", piece.iEquipID);
            for (var i = 1; i <= 4 && row is not null; i++)
            {
                PropertyPairs.Add(this, row.Text("装备属性" + i), value => value + (int)(value * (piece.iLevel - 1) * 0.1f));
            }
        }
    }

    /// <summary>What creation gathers before the tank gets it.</summary>
    private sealed class StartValues(TableRow row)
    {
        public float Speed = row.Float("基础速度");
        public int Hp = row.Int("生命");

        /// <summary>What levels add counts as many times, or a boss would be mighty among beginners and weak among masters.</summary>
        public float HpFactor = 1;

        /// <summary>Counts for what the ordinary skill adds, too: some take off most of the tank's own damage.</summary>
        public float DamageFactor = 1;

        public int CommonDamage = row.Int("子弹伤害");
        public int BulletDamage = row.Int("子弹伤害");
        public int SuperDamage = row.Int("大招伤害");
        public int PhysicalAttack = row.Int("物理攻击");
        public int MagicAttack = row.Int("魔法攻击");
        public int Armour = row.Int("护甲");
        public int MagicResistance = row.Int("魔抗");
        public int Bullets = row.Int("初始子弹");
        public float BulletDistance = row.Float("子弹距离");
        public float BulletSpeed = row.Float("子弹基础飞行速度");
    }
}
