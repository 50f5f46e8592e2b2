using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>The cards of commanders: what they hold, what they can pay, and what becomes of a card that is played.</summary>
internal sealed class RoomCards(TankGame game)
{
    /// <summary>With these a lesson is fought.</summary>
    private static readonly int[] Lesson = [26, 27, 28, 29, 1];

    /// <summary>Heroes that a player must have before one can lift others.</summary>
    private const int HostPlace = 4;

    /// <summary>The hands of commanders.</summary>
    public Dictionary<HEntity, stCommanderObj> m_mapCommander { get; } = [];

    /// <summary>Gives a new player the hand that his saved line-up makes.</summary>
    public bool setCommander(AccountAssets? curAssets, HEntity hNewActor, GamePlayerRecord playerJCE)
    {
        if (!game.IsCommander)
        {
            return false;
        }

        var hand = m_mapCommander[hNewActor] = new stCommanderObj();
        var deck = DeckOf(curAssets, playerJCE.iCommanderListIndex);

        // A lesson is always the same, and begins with what costs little.
        hand.m_lstCommmanderTank.AddRange(game.m_bGuideBattle ? deck : Shuffle(deck));
        foreach (var page in playerJCE.lstRuneList)
        {
            hand.m_mapRunePage[page.iRuneID] = page.lstRuneProp.GroupBy(rune => rune.iName).ToDictionary(rune => rune.Key, rune => rune.Last().iValue);
        }

        foreach (var card in hand.m_lstCommmanderTank)
        {
            if (TableRow.Find("Tank", card.iTankID) is { } tank)
            {
                hand.m_mapTankProp[card.iTankID] = new stTankProp(
                    tank.Int("能量点消耗"), tank.Int("NPC类型") == (int)enNPCType.emNPCSkillCard, tank.Int("卡牌定位"));
            }
        }

        hand.m_iTankUUIDResonate = FindHost(curAssets?.szTankList ?? []);
        return true;
    }

    /// <summary>Lists the cards of the hand that a player can pay. Only robots spend their last energy.</summary>
    public stCommanderObj? GetUsableCommandCard(HEntity? hEntity, List<TankInfoCommander> lstCommander)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player || !m_mapCommander.TryGetValue(hEntity!, out var hand))
        {
            return null;
        }

        var energy = player.getProperty(PROP_ENTITY_ENERGY, 0) - (player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0 ? 1 : 0);
        for (var i = 0; i < 4 && i < hand.m_lstCommmanderTank.Count; i++)
        {
            if (energy >= hand.m_mapTankProp.GetValueOrDefault(hand.m_lstCommmanderTank[i].iTankID).m_iEnergy)
            {
                lstCommander.Add(hand.m_lstCommmanderTank[i]);
            }
        }

        return hand;
    }

    /// <summary>Plays a card of the hand.</summary>
    /// <returns>False when the player doesn't hold it or can't pay it, or nothing came of it.</returns>
    public bool doNewCommander(TankInfoCommander card, float x, float z, stCommanderObj hand, HEntity? hEntity)
    {
        var place = hand.m_lstCommmanderTank.FindIndex(held => held.iTankID == card.iTankID);
        if (Global.getEntityFromHandle(hEntity) is not { } player || place < 0 || place >= Global.g_iCommanderTankMax)
        {
            return false;
        }

        var kind = hand.m_mapTankProp.GetValueOrDefault(card.iTankID);
        var left = player.getProperty(PROP_ENTITY_ENERGY, 0) - kind.m_iEnergy;
        if (left < 0 || !(kind.m_bSkillCard ? CastCard(card.iTankID, x, z, player) : PlaceUnit(hand.m_lstCommmanderTank[place], kind, x, z, player)))
        {
            return false;
        }

        hand.Play(place);
        player.setProperty(PROP_ENTITY_ENERGY, left);
        Report(player.getProperty(PROP_ENTITY_USERUUID, ""), card.iTankID, kind);
        if (game.m_bGuideBattle)
        {
            // The opponent of a lesson waits for the first card.
            game.CardField.LetRobotsPlay();
        }

        return true;
    }

    /// <summary>How many of the enemy's buildings a side has destroyed.</summary>
    public bool getGameProgressForCommander(int iSide, out int iBuildingKilled, out int iBuildingTotal)
    {
        var beaten = game.getPlayerEntityBySide(iSide)?.Buffs?.getBuffFromBaseID(RoomBuffs.D_BUFF_BUILDINGDEATH);
        (iBuildingKilled, iBuildingTotal) = (beaten?.getOverlapCount() ?? 0, game.Npcs.m_mapFixBuild.GetValueOrDefault(iSide == 0 ? 1 : 0));
        return beaten is not null;
    }

    /// <summary>The level to which harmony lifts weaker heroes; -1 for none.</summary>
    public int getTankResonateLevel(int iSide, int idefQuality, int iQuality) =>
        game.getPlayerEntityBySide(iSide) is { } player && m_mapCommander.GetValueOrDefault(player.getHandle())?.m_iTankUUIDResonate is { } host
            ? LevelInHarmony(host, idefQuality, iQuality)
            : -1;

    /// <inheritdoc cref="getTankResonateLevel"/>
    /// <param name="heroes">All that the player owns.</param>
    public static int LevelInHarmony(List<TankInfo> heroes, int baseQuality, int quality) =>
        FindHost(heroes) is { } host ? LevelInHarmony(host, baseQuality, quality) : -1;

    private static int LevelInHarmony(TankInfo host, int baseQuality, int quality)
    {
        const int NoLimit = 300;
        var limit = TableRow.All("PropLvUp").Where(row => row.Int("品质") == baseQuality && row.Int("需要英雄品质") == quality)
            .Select(row => row.Int("等级")).DefaultIfEmpty().Max();
        return Math.Min(host.iCommonAttackLv, limit < 1 ? NoLimit : limit);
    }

    /// <summary>The fifth strongest hero: the four above it lift all others to its level.</summary>
    private static TankInfo? FindHost(List<TankInfo> tanks) => tanks.Where(tank => tank.iTankID > 0)
        .OrderByDescending(tank => tank.iCommonAttackLv).ThenByDescending(tank => tank.iQuality).ThenByDescending(tank => tank.iTankID)
        .ElementAtOrDefault(HostPlace);

    private static List<TankInfoCommander> Shuffle(List<TankInfoCommander> cards)
    {
        var shuffled = new List<TankInfoCommander>();
        foreach (var card in cards)
        {
            shuffled.Insert(Global.Chance.Range(0, shuffled.Count + 1), card);
        }

        return shuffled;
    }

    private static void Report(string uuid, int iTankID, stTankProp kind)
    {
        if (TankGame.Messages is not { } messages)
        {
            return;
        }

        messages.playerDayTaskAdd(uuid, kind.m_iEnergy switch
        {
            >= 6 => DayTaskType.en_DayTaskType_JoinSeniorEnergyCard_6_upper,
            5 => DayTaskType.en_DayTaskType_JoinSeniorEnergyCard_5_equal,
            4 => DayTaskType.en_DayTaskType_JoinSeniorEnergyCard_4_equal,
            _ => DayTaskType.en_DayTaskType_JoinSeniorEnergyCard_3_lower,
        }, 1);
        DayTaskType? task = TableRow.Find("Tank", iTankID)?.Int("展示定位") switch
        {
            0 => DayTaskType.en_DayTaskType_JoinSeniorCard_Near,
            1 => DayTaskType.en_DayTaskType_JoinSeniorCard_Far,
            2 => DayTaskType.en_DayTaskType_JoinSeniorCard_Air,
            3 => DayTaskType.en_DayTaskType_JoinSeniorCard_Margic,
            4 => DayTaskType.en_DayTaskType_JoinSeniorCard_Machine,
            _ => null,
        };
        if (task is { } shown)
        {
            messages.playerDayTaskAdd(uuid, shown, 1);
        }

        if ((emCardType)kind.m_iCardType is emCardType.emCardTypeSkillCard or emCardType.emCardTypeBuildingCard or emCardType.emCardTypeFullScreenBuilding)
        {
            messages.playerArchiveAdd(uuid, ArchiveType.en_ArchiveType_SkillMagic, 1);
        }
    }

    private List<TankInfoCommander> DeckOf(AccountAssets? assets, int line)
    {
        var deck = assets is null
            ? []
            : assets.lstTankListCommander.Skip(line * TankGame.D_TANK_COUNT_COMMANDER).Take(TankGame.D_TANK_COUNT_COMMANDER)
                .Where(card => card.iTankID > 0).ToList();
        return deck.Count == 0 && (game.m_bGuide || game.m_bGuideBattle) ? [.. Lesson.Select(id => new TankInfoCommander { iTankID = id })] : deck;
    }

    /// <summary>A skill needs somebody who casts it. Nobody can hurt him, and he stays for the next time.</summary>
    private bool CastCard(int iTankID, float x, float z, IEntity player)
    {
        var side = player.getProperty(PROP_ENTITY_SIDE, -1);
        if ((FindHolder(iTankID, side) ?? CreateHolder(iTankID, side, player)) is not { } holder)
        {
            return false;
        }

        holder.setProperty(PROP_ENTITY_INVINCIBLE, 1);
        var skill = TableRow.Find("Tank", iTankID)?.Int("技能ID") ?? 0;
        var context = new FastPropset2();
        context.setInt(PROP_EFFECT_SKILLID, skill);
        context.setInt(PROP_EFFECT_HASPOS, 1);
        context.setObject(PROP_EFFECT_GROUP_ID, holder.getHandle());
        context.setFloat(PROP_EFFECT_XPOS, x);
        context.setFloat(PROP_EFFECT_ZPOS, z);
        holder.Skills?.createSkill(skill);
        return holder.Skills?.useSkill(skill, context) == true;
    }

    private IEntity? FindHolder(int iTankID, int side)
    {
        foreach (var handle in game.Npcs.m_lstCommanderNPC)
        {
            if (Global.getEntityFromHandle(handle) is { } unit && unit.getProperty(PROP_ENTITY_SIDE, -1) == side
                && unit.getProperty(PROP_ENTITY_BASEID, 0) == iTankID)
            {
                return unit;
            }
        }

        return null;
    }

    private IEntity? CreateHolder(int iTankID, int side, IEntity player)
    {
        var crystal = Global.getEntityFromHandle(side == 0 ? game.Npcs.m_hEntiryCrystalRed : game.Npcs.m_hEntiryCrystalBlue);
        var place = (crystal ?? player).BodyPosition();
        return Global.getEntityFromHandle(game.createNPC(iTankID, place.X, place.Z, side, player.getProperty(PROP_ENTITY_USERUUID, ""), "", null));
    }

    private bool PlaceUnit(TankInfoCommander card, stTankProp kind, float x, float z, IEntity player)
    {
        var isHero = (emCardType)kind.m_iCardType < emCardType.emCardTypeSkillCard;
        if (!game.CardField.MayGo(player.getProperty(PROP_ENTITY_SIDE, -1), new Vector3(x, 0, z), isHero))
        {
            return false;
        }

        var tree = game.m_csvGameRule.m_strDefaultAI ?? "CommanderAIPlay";
        var context = new FastPropset2();
        context.setFloat(PROP_EFFECT_XPOS, x);
        context.setFloat(PROP_EFFECT_ZPOS, z);
        context.setInt(PROP_EFFECT_ENTITY_BASEUUID, card.iTankUUID);
        if (Global.getEntityFromHandle(game.createNPCEx(
            card.iTankID, context, player.getProperty(PROP_ENTITY_SIDE, -1), player.getProperty(PROP_ENTITY_USERUUID, ""), tree, null)) is not { } unit)
        {
            return false;
        }

        if (game.m_bGuideBattle && player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1)
        {
            unit.setProperty(PROP_ENTITY_MAXHP, unit.getProperty(PROP_ENTITY_MAXHP, 0) / 2);
            unit.setProperty(PROP_ENTITY_HP, unit.getProperty(PROP_ENTITY_MAXHP, 0));
        }

        return true;
    }
}
