using Pimm.Room.Battle;
using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Brings beaten players back at the start of their side, in another tank if they chose one.</summary>
internal sealed class TeamRelive(TeamTankGame game)
{
    private const int FirstDelay = 3;

    /// <summary>What a player keeps with another hero, beyond what all tanks hand on.</summary>
    private static readonly int[] Kept =
        [PROP_ENTITY_COLORID, PROP_ENTITY_MAX_CONTINUE_KILL, PROP_ENTITY_FORTRESS_COUNT, PROP_ENTITY_ASSISTANTCNT, PROP_ENTITY_SPECTATOR_CNT];

    /// <summary>When he did it decides between equals.</summary>
    private static readonly int[] KeptTimes = [PROP_ENTITY_LAST_KILLTIME, PROP_ENTITY_LAST_FORTRESSTIME];

    public int getReliveLeftSecond(HEntity hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player)
        {
            return 0;
        }

        var deaths = player.getProperty(PROP_ENTITY_DEATHCOUNT, 0);
        var table = Global.getCompomentObjectManager().findTable("Relive");
        var row = deaths > 0 ? table?.findRecord(deaths) ?? -1 : -1;
        var delay = row >= 0 ? table!.getInt(row, "复活时间", 0) : FirstDelay;
        return Math.Max(player.getProperty(PROP_ENTITY_DEATHTIME, 0) + delay - Global.TimeNowS(), 0);
    }

    public void doReliveImp(HEntity hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player || player.getProperty(PROP_ENTITY_HP, 0) > 0)
        {
            return;
        }

        var next = ChangeTank(player);
        var back = next ?? player;
        game.Starts.PutBack(back);
        back.setProperty(PROP_ENTITY_HP, back.getProperty(PROP_ENTITY_MAXHP, 0));
        back.setProperty(PROP_ENTITY_BULLETCOUNT, back.getProperty(PROP_ENTITY_INIT_BULLET, 0));
        back.setInt64Property(PROP_ENTITY_BULLET_RESUMETIME, game.getMillonSecond());
        Announce(hEntity, back);
        game.updatePlayerGrid(back.getHandle(), true);
        back.AddBuff(RoomBuffs.m_iInvincibleBuff);
        if (next is null)
        {
            game.Players.RenewPassive(back);
        }
        else
        {
            game.Players.BeginPassive(back);
        }

        if (game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_DIYChampionship)
        {
            back.AddBuff(RoomBuffs.m_iAccelerateBuff);
        }
    }

    /// <summary>Whoever comes back into a battle in which he is beaten can choose another hero as if he had never gone.</summary>
    public void TellNews(IEntity player)
    {
        game.Relive.TellNews(player);
        if (player.getProperty(PROP_ENTITY_HP, 0) < 1 && player.getProperty(PROP_ENTITY_PREPARE_BASEID, 0) is > 0 and var chosen)
        {
            player.sendMessage(new SCMessage
            {
                iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, scChangeTankInBattle = new CMD_CHANGE_TANK_IN_BATTLE_SC { iTankID = chosen },
            });
        }
    }

    /// <returns>The new entity when the player has chosen another hero meanwhile.</returns>
    private IEntity? ChangeTank(IEntity old)
    {
        var (chosen, handle, uuid) = (old.getProperty(PROP_ENTITY_PREPARE_BASEID, 0), old.getHandle(), old.getProperty(PROP_ENTITY_USERUUID, ""));
        if (chosen < 1 || chosen == old.getProperty(PROP_ENTITY_BASEID, 0) || !game.Players.m_mapPlayerListRecord.TryGetValue(handle, out var record)
            || !game.Players.m_playerMapAccountAssets.TryGetValue(uuid, out var assets) || !fillCurrentTankInfo(assets, record.useTank, chosen))
        {
            return null;
        }

        if (game.Members.createActorInternel(record, old.getProperty(PROP_ENTITY_SIDE, -1), false) is not { } tank)
        {
            return null;
        }

        old.setProperty(PROP_ENTITY_INVISIBLE, 1);
        RoomBodies.Park(old.Body()!);
        game.Players.m_playerListDeath.Add(handle);
        game.Minds.PassOn(handle, tank.getHandle());
        tank.copyInheritProperty(old);
        foreach (var property in Kept)
        {
            tank.setProperty(property, old.getProperty(property, 0));
        }

        foreach (var time in KeptTimes)
        {
            tank.setInt64Property(time, old.getInt64Property(time));
        }

        game.Players.m_playerList[uuid] = tank.getHandle();
        game.Players.m_mapPlayerListRecord.Remove(handle);
        game.Players.m_mapPlayerListRecord[tank.getHandle()] = record;
        tank.setProperty(PROP_ENTITY_INVINCIBLE, 0);
        tank.setProperty(PROP_ENTITY_LOADFINISH, 1);
        tank.AddBuff(RoomBuffs.m_iAutoCureBuff);
        PassOnBuffs(old, tank);
        RoomUpgrades.PassOn(old, tank);
        UseAsMany(old, tank);
        return tank;
    }

    /// <summary>What outlasts a defeat and no clock ends, such as the fruits that somebody has gathered.</summary>
    private static void PassOnBuffs(IEntity old, IEntity tank)
    {
        var buffs = new List<BuffInfo>();
        old.Buffs?.fillScBuffInfo(buffs);
        foreach (var buff in buffs.Where(buff => buff.iLeftTime == 0 && tank.Buffs?.getBuffFromBaseID(buff.iBuffID) is null))
        {
            tank.Buffs?.addBuff(buff.iBuffID, tank.getHandle(), FastPropset2.Empty, Math.Max(buff.iOverlap, 1));
        }
    }

    /// <summary>Another hero doesn't bring the things back that the last one has used up.</summary>
    private static void UseAsMany(IEntity old, IEntity tank)
    {
        foreach (var (item, count) in old.Skills?.getConsumeCount() ?? new Dictionary<int, int>())
        {
            for (var i = 0; i < count; i++)
            {
                tank.Skills?.decItemCount(item);
            }
        }
    }

    /// <returns>False when the player doesn't have that hero.</returns>
    private static bool fillCurrentTankInfo(AccountAssets asset, GameTankData curTank, int iTankID)
    {
        if (asset.szTankList.ElementAtOrDefault(HeroOfPlayer.PlaceOf(asset, iTankID)) is not { bisLock: false } info)
        {
            return false;
        }

        (curTank.iTankID, curTank.iLevel, curTank.iBulletCount, curTank.iSkillCount) = (iTankID, info.iLevel, 100, 1);
        (curTank.iSkinId, curTank.iShellId, curTank.iCups) = (info.iCurSkin, info.iCurShell, info.iCupCnt);
        (curTank.iHealthLv, curTank.iCommonAttackLv, curTank.iSuperSkillLv) = (info.iHealthLv, info.iCommonAttackLv, info.iSuperSkillLv);
        return true;
    }

    private void Announce(HEntity old, IEntity back)
    {
        var (record, looks) = (new PlayerBase(), new PlayerAppear());
        game.fillScPlayerInfo(back.getHandle(), record);
        game.fillScAppearInfo(back.getHandle(), looks);
        game.broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_RELIVE,
            scRelive = new CMD_RELIVE_SC
            {
                playerInfo = record, szPlayerList = looks,
                entityOldHandle = Global.HEntityToInt(old), entityNewHandle = Global.HEntityToInt(back.getHandle()),
            },
        });
    }
}
