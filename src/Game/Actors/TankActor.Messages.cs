using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <content>What is said of tanks. The player's own tank hears it for all of them.</content>
public sealed partial class TankActor
{
    /// <summary>Skills of this kind don't turn the gun.</summary>
    private const int WithoutAim = 2;

    private const int KillEnergy = 20;
    private const int FriendColor = 5, EnemyColor = 2;

    public void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_DEATH when msg.scDeath is { } death:
                OnDeath(death);
                break;

            case GAMECMD.CMD_RELIVE when msg.scRelive is { } relive:
                OnRelive(relive);
                break;

            case GAMECMD.CMD_PLAYER_APPEAR when msg.scAppear is { } appear:
                appear.szPlayerList.ForEach(player => CreatePlayer(player));
                break;

            case GAMECMD.CMD_MOVE when msg.scMove is { } move && mLocalPlayer:
                GetCustomCharacterController().SetServerMove(move);
                break;

            case GAMECMD.CMD_SET_PLAYERCOUNTRY when msg.scPlayerCountry is { } news && Find(news.iEntityHandle) is { } actor:
                (actor.mCountry, actor.mRegion) = (news.strCountry, news.strRegion);
                if (news.strNickName.Length > 0)
                {
                    actor.SetName(news.strNickName);
                }

                break;

            case GAMECMD.CMD_ADD_BUFF when msg.scAddBuff is { } buff && Find(buff.iEntityHandle) is { } actor:
                if (TankFactory.GetInstance().GetTankItem(actor.mTankID)?.mIsShowEffect == 1)
                {
                    AddTankBuff(buff.buffInfo, actor);
                }

                break;

            case GAMECMD.CMD_DEL_BUFF when msg.scDelBuff is { } buff && Find(buff.iEntityHandle) is { } actor:
                actor.RemoveBuffEffect(buff.iBuffID);
                actor.RemoveBuffFromBuffList(buff.iBuffID);
                break;

            case GAMECMD.CMD_UPDATE_BUFF when msg.scUpdateBuff is { buffInfo: { } info } buff && Find(buff.iEntityHandle) is { } actor:
                actor.UpdateBuffEffect(info);
                actor.AddUpdateToBuffList(info);
                break;

            case GAMECMD.CMD_SCENEENTITY_APPEAR when msg.scSceneEntityApp is { } things:
                things.szSceneEntityList.ForEach(SceneEntityManager.GetInstance().AddSceneEntity);
                break;

            case GAMECMD.CMD_SCENEENTITY_DISAPPEAR when msg.scSceneEntityDisApp is { } gone:
                gone.delEntityList.ForEach(handle => SceneEntityManager.GetInstance().RemoveSceneEntity(handle, gone.delList));
                break;

            case GAMECMD.CMD_USE_SKILL:
                OnUseSkill(msg.scUseSkill);
                break;

            case GAMECMD.CMD_ATT_CHANGE when msg.scAttChange is { } change:
                ExecuteAttChange(change);
                break;

            case GAMECMD.CMD_BATCH_ATT_CHANGE when msg.scBatchAttChange is { } batch:
                SkillPause.Begin();
                batch.lstHandleAtt.ForEach(ExecuteAttChange);
                SkillPause.End();
                break;

            case GAMECMD.CMD_LIVESTATE_CHG when msg.scLiveStateChg is { } change:
                Find(change.entityHandle)?.SetLiveFlag((int)change.iLiveState);
                break;

            case GAMECMD.CMD_MOVEEAT_OVERLAP when msg.scMoveeatOverlap is { } bite:
                Find(bite.entityHandleBig)?.SetRadius(bite.fRadiusBig);
                Find(bite.entityHandleSmall)?.SetRadius(bite.fRadiusSmall);
                break;

            case GAMECMD.CMD_NPC_APPEAR when msg.scNpcAppear is { } appear:
                appear.szNpcList.ForEach(CreateNPC);
                GuideOn(appear);
                break;

            case GAMECMD.CMD_NPC_DISAPPEAR when msg.scNpcDisAppear is { } gone:
                gone.szNpcDelList.ForEach(handle => Find(handle)?.NPCDeath());
                Find(gone.entityKiller)?.CountKill();
                break;

            case GAMECMD.CMD_SET_TMPSKILL when msg.scSetTmpSkill is { } skill:
                Find(skill.entityHandle)?.SetCollectBuffArray(new TmpSkill(skill.entityHandle, skill.iIndex, skill.iTmpSkill));
                break;

            case GAMECMD.CMD_USE_TMPSKILL when msg.scUseTmpSkill is { } use:
                if (use.iResult == 0)
                {
                    Find(use.entityHandle)?.RemoveCollectBuff(use.iIndex);
                }
                else
                {
                    Log.Warning($"CMD_USE_TMPSKILL Failed !!! {use.entityHandle}|{use.iIndex}");
                }

                break;
        }
    }

    /// <summary>Puts another player's tank onto the field. Null when it is there already, or can't be seen under the rule.</summary>
    public static TankActor? CreatePlayer(PlayerAppear player)
    {
        if (Find(player.objectHandle) is not null || !(IsTeamGame || IsPlainGame))
        {
            return null;
        }

        if (IsTeamGame)
        {
            var isFriend = TankActorManager.GetLocalPlayer() is { } own && own.GetRoomSide() == player.iSide;
            player.colorID = isFriend ? FriendColor : EnemyColor;
        }

        if (TankFactory.GetInstance().GetTank(player.iTankID, player.iSkinId, bIsFirend: true) is not { } model)
        {
            return null;
        }

        var actor = Create(model, player.iTankID);
        (actor.mLocalPlayer, actor.mSkinID, actor.mBulletID) = (false, player.iSkinId, player.iBulletId);
        actor.SetAppearData(player);
        actor.SetLevel(player.iLevel);
        (actor.mTankLevel, actor.mExp) = (player.iTankPropLevel, player.iCurExp);
        actor.CreateObjectPool(player.iTankID, player.iSkinId);
        TankActorManager.AddPlayer(actor);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_COMMANDER_TOP_UI, actor);
        return actor;
    }

    private static TankActor? Find(int handle) => TankActorManager.GetPlayer(handle);

    private static void ExecuteAttChange(CMD_ATT_CHANGE_SC change) => Find(change.iHandle)?.ChangeAttDataList(change.szChangeList);

    private static void OnDeath(CMD_DEATH_SC death)
    {
        if (Find(death.entityHandle) is not { } dead)
        {
            return;
        }

        if (!dead.IsUnseenPlayer && dead.Object.IsShown)
        {
            dead.GetTankAnimator()?.Object.Get<TankAnimationEvent>()?.Burst(comesBack: true);
        }

        dead.Death();
        dead.SetDeathCount(dead._isDeathNoted ? 0 : 1);
        dead._isDeathNoted = false;
        if (death.killerHandle != death.entityHandle)
        {
            Find(death.killerHandle)?.SetKillCount(1);
        }
    }

    /// <summary>A player is back, perhaps with another hero.</summary>
    private static void OnRelive(CMD_RELIVE_SC relive)
    {
        if (Find(relive.entityOldHandle) is not { } actor || relive.playerInfo is not { } player)
        {
            return;
        }

        if (actor.mLocalPlayer)
        {
            CurrentGame.Now.mBanMove = false;
        }
        else if (relive.entityNewHandle != relive.entityOldHandle && relive.szPlayerList is { } appear)
        {
            TankActorManager.RemovePlayer(relive.entityOldHandle);
            actor.Object.Destroy();
            CreatePlayer(appear);
            return;
        }

        if (relive.entityNewHandle != relive.entityOldHandle)
        {
            // The record has the skills of the other hero.
            TankActorManager.Rename(actor, relive.entityNewHandle);
            actor.SetLocalPlayerData(player);
            actor.ChangeHero(player);
        }

        actor.Relive(player);
    }

    private static void OnUseSkill(CMD_USE_SKILL_SC? use)
    {
        if (GameManager.GetInstance().mGameOver)
        {
            return;
        }

        if (use is not { iResult: 0 })
        {
            Feedback.Warn();
            return;
        }

        if (SkillFactory.GetInstance().GetSkillItem(use.iSkillID) is not { } skill)
        {
            return;
        }

        if (skill is { mSkillSound.Length: > 0, mSkillSound2.Length: > 0 })
        {
            BattleSounds.Play(Chance.Range(0, 2) == 1 ? skill.mSkillSound2 : skill.mSkillSound, Find(use.iHandle)?.Object, matters: skill.mIsSuperAttack == 1);
        }

        (Find(use.iHandle) ?? TankActorManager.GetCaster(use.iHandle))?.ShowSkill(use, turns: skill.mUseType != WithoutAim);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_USE_SKILL, use);
    }

    private static void GuideOn(CMD_NPC_APPEAR_SC appear)
    {
        const int HeroesAreThere = 13;
        if (CurrentGame.Now.mIsGuideBattle && IsCommanderGame && appear.szNpcList.FirstOrDefault()?.iSide == TankActorManager.GetLocalPlayer()?.GetRoomSide())
        {
            BattleStage.Screen?.DoBattleGuideStep(HeroesAreThere);
        }
    }

    private void ShowSkill(CMD_USE_SKILL_SC use, bool turns)
    {
        var goal = use.pos is { } pos ? new Vector3(pos.x, pos.y, pos.z) : Vector3.Zero;
        var aim = default(Quaternion);
        var start = mNPCType == (int)enNPCType.emNPCTypeCrystal ? mRotationBody.IfExists()?.Position ?? Object.Position : Object.Position;
        if (turns && Numbers.Normalize(goal - start) is var way && way != Vector3.Zero)
        {
            aim = Numbers.Turn(Vector3.UnitX, way);
            SetGunRotaionR(aim);
        }

        DoSkillEffect(new SkillEffectCtx
        {
            mSkillID = use.iSkillID, mPos = goal, mQuaternion = aim, fShootRotation = use.shootRotation, mTankHandleID = use.iHandle,
        });
        DoTankSkillAnim(use.iSkillID);
    }

    private void CountKill()
    {
        mKillCount++;
        AddTip(JumpNumType.JumpNumType_KillEnergy, KillEnergy, 0, 1);
        AddTip(JumpNumType.JumpNumType_Kill, mKillCount, 0, 2);
    }
}
