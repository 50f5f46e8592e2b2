using Pimm.Core.Net;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Answers the requests of clients, at once. Who isn't in the room is ignored.</summary>
internal sealed class RoomRequests(TankGame game)
{
    public void onMessage(in OrvMessage request)
    {
        if (request.strAccount is not { } account || !game.m_playerList.TryGetValue(account, out var player) || !Global.getEntityFromHandle(player).Exists())
        {
            return;
        }

        var msg = request.pMsgDataBuff;
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_SCENE_LOADFINISH:
                game.processLoadFinishMsg(account, msg);
                break;
            case GAMECMD.CMD_FINISH_GAME:
                game.processCsFinishGame(account, msg);
                break;
            case GAMECMD.CMD_USE_SKILL when msg.useSkill is { } use:
                processUseSkill(player, use);
                break;
            case GAMECMD.CMD_TANK_GAMECTRL when msg.csTankGamectrl is { } wishes:
                processGameCtrl(player, wishes);
                break;
        }
    }

    /// <summary>A hero is to use its big skill: its mind does it next.</summary>
    private void processUseSkill(HEntity player, CMD_USE_SKILL_CS use)
    {
        if (Global.IntToHEntity(use.iHandle) is { } tank && game.getPKRelation(player, tank) == TankGame.Friend
            && Global.getEntityFromHandle(tank)?.getProperty(PROP_ENTITY_BAN_ATTACK, 0) == 0 && game.m_tankAIMap.TryGetValue(tank, out var mind))
        {
            mind.ManualUseBigSkill();
        }
    }

    private void processGameCtrl(HEntity player, CMD_TANK_GAMECTRL_CS wishes)
    {
        game.m_bAutoUseBigSkill = wishes.bAutoUseBigSkill;
        game.m_GameSpeed = wishes.bDoubleGameSpeed ? 2 : 1;
        game.SetGameSpeed(game.m_GameSpeed);
        var side = game.getSide(player);
        foreach (var npc in game.m_npcList)
        {
            if (game.getSide(npc) == side && game.m_tankAIMap.TryGetValue(npc, out var mind))
            {
                mind.setAutoUseBigSkill(wishes.bAutoUseBigSkill);
            }
        }

        Global.getEntityFromHandle(player)?.sendMessage(new SCMessage
        {
            iCmd = GAMECMD.CMD_TANK_GAMECTRL,
            scTankGamectrl = new CMD_TANK_GAMECTRL_SC { bAutoUseBigSkill = wishes.bAutoUseBigSkill, bDoubleGameSpeed = wishes.bDoubleGameSpeed },
        });
    }
}
