using Pimm.Core.Net;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Answers the requests of clients, at once. Who isn't in the room is ignored, and so is what lacks its body.</summary>
internal sealed class RoomRequests(TankGame game)
{
    /// <summary>Seconds between two pictures that a player shows.</summary>
    private const int m_emitionCDTime = 2;

    private readonly MoveRequests _moves = new(game);

    public void onMessage(in OrvMessage request)
    {
        if (request.strAccount is not { } account)
        {
            return;
        }

        var msg = request.pMsgDataBuff;
        if (game.Players.getPlayerEntityByUUID(account) is not { } player)
        {
            OnOnlooker(account, msg);
            return;
        }

        switch (msg.iCmd)
        {
            case GAMECMD.CMD_MOVE when msg.move is { } moves:
                _moves.processCsMove(player, moves);
                break;
            case GAMECMD.CMD_RELIVE when game.getReliveLeftSecond(player.getHandle()) < 1:
                game.doReliveImp(player.getHandle());
                break;
            case GAMECMD.CMD_PING:
                game.Guide.OnPing();
                player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_PING });
                break;
            case GAMECMD.CMD_EMOTION when msg.emotion is { } emotion && MayShowEmotion(player):
                game.ShowEmotion(player, emotion.iMotionID);
                break;
            case GAMECMD.CMD_USE_SKILL when msg.useSkill is { } use:
                processUseSkill(player, use);
                break;
            case GAMECMD.CMD_RESUME_PLAYCONTROL:
                game.Players.resumePlayControl(player);
                player.sendMessage(RoomPlayers.DescribeControl(player));
                break;
            case GAMECMD.CMD_SCENE_LOADFINISH:
                game.processLoadFinishMsg(account, msg);
                if (player.Skills is { } packed && packed.getConsumeCount().Count > 0)
                {
                    packed.notifySkillCountChg();
                }

                break;
            case GAMECMD.CMD_ENABLE_LIVE:
                player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_ENABLE_LIVE, scEnableLive = new CMD_ENABLE_LIVE_SC { iResult = 0 } });
                break;
            case GAMECMD.CMD_REQUEST_MIC:
                player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_REQUEST_MIC });
                break;
            case GAMECMD.CMD_FIGHT_COMMAND when msg.csFightCommand is { } command:
                processFightCommand(player, command.iCommandId);
                break;
            case GAMECMD.CMD_FINISH_NEW_GUIDE:
                game.Guide.processFinishGuide(player);
                break;
            case GAMECMD.CMD_GUIDE_STEP when msg.csGuideStep is { } step && (game.m_bGuide || game.m_bGuideBattle):
                game.Guide.changeGuildStep(player, step.iStep, step.pointList);
                break;
            case GAMECMD.CMD_USE_TMPSKILL when msg.csUseTmpSkill is { } use && IsFighting(player):
                player.Skills?.useTmpSkill(use.iIndex, new FastPropset2());
                break;
            case GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE:
                UpgradesOf(player)?.sendClientChoose();
                break;
            case GAMECMD.CMD_PROP_UPGRADE_CHOOSE when msg.csChoosePropUpgrade is { } choice:
                UpgradesOf(player)?.chooseAddPropUpgrade(choice.iChooseId);
                break;
            case GAMECMD.CMD_USE_COMMANDER_TANK when msg.csUseCommanderTank is { tankCommander: { } card } use:
                processUserCommanderTank(player, card, use);
                break;
            case GAMECMD.CMD_CHANGE_TANK_IN_BATTLE when msg.csChangeTankInBattle is { } change:
                processChangeTank(player, change.iTankID);
                break;
            case GAMECMD.CMD_REQ_BIGSKILLSTATE when msg.csReqBigSkillState is { } state:
                processReqBigSkillState(player, state.iBigSkillState);
                break;
            case GAMECMD.CMD_FINISH_GAME:
                game.processCsFinishGame(account, msg);
                break;
            case GAMECMD.CMD_TANK_GAMECTRL when msg.csTankGamectrl is { } wishes:
                processGameCtrl(player, wishes);
                break;
        }
    }

    /// <summary>The moves of a player as a binary record.</summary>
    public void onCustomMessage(string strAccount, byte[] pBuff, int iSize) => _moves.onCustomMessage(strAccount, pBuff, iSize);

    /// <summary>Whoever is out can come back to watch, say what he thinks of it, and go.</summary>
    private void OnOnlooker(string account, CSMessage msg)
    {
        if (game.Players.OnlookerOf(account) is not { } onlooker)
        {
            return;
        }

        switch (msg.iCmd)
        {
            case GAMECMD.CMD_PING:
                onlooker.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_PING });
                break;

            case GAMECMD.CMD_EMOTION when msg.emotion is { } emotion && MayShowEmotion(onlooker):
                game.ShowEmotion(onlooker, emotion.iMotionID);
                break;
            case GAMECMD.CMD_SCENE_LOADFINISH:
                game.TellNews(onlooker);
                game.Results.TellPlace(onlooker, game.Standings.Ranked().IndexOf(onlooker) + 1);
                break;
            case GAMECMD.CMD_FINISH_GAME:
                game.processCsFinishGame(account, msg);
                break;
        }
    }

    private static MiscSystem? UpgradesOf(IEntity player) => player.querySubsystem(ComponentIdDef.IID_IMiscSystem) as MiscSystem;

    private bool IsFighting(IEntity player) =>
        !game.Loading.m_waitLoadList.ContainsKey(player.getHandle()) && player.getProperty(PROP_ENTITY_HP, 0) > 0;

    private static bool MayShowEmotion(IEntity player) => Global.TimeNowS() >= player.getProperty(PROP_ENTITY_LAST_EMOTIONTIME, 0) + m_emitionCDTime;

    /// <summary>All heroes of a side obey its commander; where players fight themselves, everybody has but his own tank.</summary>
    private bool Commands(HEntity player, HEntity tank) =>
        game.IsCommander ? game.getPKRelation(player, tank) == TankGame.Friend : tank == player;

    /// <summary>A hero is to use its big skill: its mind does it next. Wishes for one that isn't ready are dropped, or they would wait.</summary>
    private void processUseSkill(IEntity player, CMD_USE_SKILL_CS use)
    {
        // What the player has packed he uses himself, whatever his hero is doing.
        if (player.Skills is SkillSystem skills && skills.IsOfItem(use.iSkillID))
        {
            if (IsFighting(player) && game.Loading.m_bCountdownFinish)
            {
                skills.useSkill(use.iSkillID, new FastPropset2());
            }

            return;
        }

        if (Global.IntToHEntity(use.iHandle) is { } tank && Commands(player.getHandle(), tank)
            && Global.getEntityFromHandle(tank)?.getProperty(PROP_ENTITY_BAN_ATTACK, 0) == 0 && game.Minds.m_tankAIMap.TryGetValue(tank, out var mind)
            && mind.IsBigSkillReady())
        {
            mind.ManualUseBigSkill();
        }
    }

    /// <summary>A quick word to the own side; where there are no sides, to all.</summary>
    private void processFightCommand(IEntity player, int iCommandId)
    {
        var side = player.getProperty(PROP_ENTITY_SIDE, -1);
        var others = game.IsTeamRule && game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_WarOfDeath
            ? game.LivingPlayers.Where(other => other.getProperty(PROP_ENTITY_SIDE, -1) != side).Select(other => other.getHandle()).ToHashSet()
            : Global.g_EmpetyHEntityHashSet;
        game.broadcastNoSpectator(others, new SCMessage
        {
            iCmd = GAMECMD.CMD_FIGHT_COMMAND,
            scFightCommand = new CMD_FIGHT_COMMAND_SC { entityHandle = Global.HEntityToInt(player.getHandle()), iCommandId = iCommandId },
        });
    }

    private void processUserCommanderTank(IEntity player, TankInfoCommander card, CMD_USE_COMMANDER_TANK_CS use)
    {
        var (reply, place) = (new CMD_USE_COMMANDER_TANK_SC { iIndex = use.iIndex, tankCommander = card, iResult = 1 }, use.tankPos ?? new PBVector3());
        if (game.HasCards && float.IsFinite(place.x) && float.IsFinite(place.z)
            && game.Cards.m_mapCommander.TryGetValue(player.getHandle(), out var hand))
        {
            reply.iResult = game.doNewCommander(card, place.x, place.z, hand, player.getHandle()) ? 0 : 1;
            reply.nextTankCommander = hand.getNextCommanderTank(out var next) ? new TankInfoCommander { iTankID = next.iTankID } : null;
            hand.getReadyCommanderTank(reply);
        }

        reply.iEnergy = player.getProperty(PROP_ENTITY_ENERGY, 0);
        player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_USE_COMMANDER_TANK, scUseCommanderTank = reply });
    }

    /// <summary>The hero with which a player wants to come back: one of his line-up, or the one with which he has come.</summary>
    private void processChangeTank(IEntity player, int iTankID)
    {
        var isThere = game.Players.m_playerMapAccountAssets.GetValueOrDefault(player.getProperty(PROP_ENTITY_USERUUID, "")) is { } assets
            && assets.szTankList.Exists(tank => tank.iTankID == iTankID && !tank.bisLock)
            && (iTankID == game.Players.m_mapPlayerListRecord.GetValueOrDefault(player.getHandle())?.FirstTank
                || assets.lstTankListCommander.Exists(place => place.iTankID == iTankID));
        if (isThere)
        {
            player.setProperty(PROP_ENTITY_PREPARE_BASEID, iTankID);
        }

        player.sendMessage(new SCMessage
        {
            iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE,
            scChangeTankInBattle = new CMD_CHANGE_TANK_IN_BATTLE_SC { iTankID = iTankID, iResult = isThere ? 0 : 1 },
        });
    }

    private void processReqBigSkillState(IEntity player, enBigSkillState iBigSkillState)
    {
        var isAlive = player.getProperty(PROP_ENTITY_HP, 0) > 0;
        var reply = new SCMessage
        {
            iCmd = GAMECMD.CMD_REQ_BIGSKILLSTATE,
            scReqBigSkillState = new CMD_REQ_BIGSKILLSTATE_SC
            {
                entityHandle = Global.HEntityToInt(player.getHandle()), iBigSkillState = iBigSkillState, iResult = isAlive ? 0 : 1,
            },
        };
        if (isAlive)
        {
            game.broadcastMsg(reply);
        }
        else
        {
            player.sendMessage(reply);
        }
    }

    private void processGameCtrl(IEntity player, CMD_TANK_GAMECTRL_CS wishes)
    {
        game.m_GameSpeed = wishes.bDoubleGameSpeed ? 2 : 1;
        if (Clock.Scale > 0)
        {
            // A skill's pause puts the speed back itself.
            game.SetGameSpeed(game.m_GameSpeed);
        }

        game.Minds.LetUseBigSkills(player, wishes.bAutoUseBigSkill);
        player.sendMessage(new SCMessage
        {
            iCmd = GAMECMD.CMD_TANK_GAMECTRL,
            scTankGamectrl = new CMD_TANK_GAMECTRL_SC { bAutoUseBigSkill = wishes.bAutoUseBigSkill, bDoubleGameSpeed = wishes.bDoubleGameSpeed },
        });
    }
}
