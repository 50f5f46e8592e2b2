using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Properties = System.Collections.Generic.Dictionary<Pimm.Shared.Rules.Pimm_Role_Property, int>;

namespace Pimm.Game.Player;

public sealed partial class TankSystem
{
    private const int CreatureJoined = 2769;
    private const int CreatureLeft = 2770;

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_QUERY_ASSETS when msg.scQueryAssets is { } reply:
                OnAssets(reply);
                break;

            case GAMECMD.CMD_PUSH_ASSERT:
                RefreshTankSystem(msg.scPushAsset?.updateAssets);
                break;

            case GAMECMD.CMD_SELECT_TANK:
                OnSkinSelected(msg.scSelectTank);
                break;

            case GAMECMD.CMD_FILL_BULLET:
                OnRefilled(msg.scFillTank);
                break;

            case GAMECMD.CMD_TANK_PROP_UPGRADE:
                OnLevelRaised(msg.scTankPropUpgrade);
                break;

            case GAMECMD.CMD_NOTIFY_TANKUNLOCK when msg.scNotifyTankunlock is { } notice:
                PlayerNews.Now.Greet(notice.iTankID);
                Fire(GlobalEventDef.EVENT_GLOBAL_ADD_MYTANK, new EventArgs_AddTankEvent(
                    notice.iTankID, EntryId.Of(mTankItemInfoList.Count, notice.iTankID)));
                break;

            case GAMECMD.CMD_CHANGE_TANK_IN_BATTLE when msg.scChangeTankInBattle is { iResult: 0 } reply:
                Fire(GlobalEventDef.EVENT_CHANGE_TANK_IN_BATTLE, new EventArgs_ChangeTankInBattleEvent(reply.iTankID));
                Preferences.Set(reply.iTankID.ToString(CultureInfo.InvariantCulture), 1);
                break;

            case GAMECMD.CMD_QUERY_TOKENCHEST when msg.scQueryTokenchest is { } notice:
                OnTokenChest(notice);
                break;

            case GAMECMD.CMD_EQUIPMENT:
                OnEquipped(msg.scEquipment);
                break;

            case GAMECMD.CMD_EQUIPMEN_UPGRADE:
                OnEquipmentRaised(msg.scEquipmenUpgrade);
                break;

            case GAMECMD.CMD_SAVE_COMMANDER_TANK when msg.scSaveCommanderTank is { } reply:
                OnLineUpSaved(reply);
                break;

            case GAMECMD.CMD_TANK_SENIOR_UPGRADE or GAMECMD.CMD_TANK_DEMOTE:
                if (msg is { scTankSeniorUpgrade.iResult: not 0 } or { scTankDemote.iResult: not 0 })
                {
                    Feedback.Warn();
                }
                else if (msg.scTankSeniorUpgrade is { } risen)
                {
                    OnQualityRaised(risen);
                }
                else if (msg.scTankDemote is { } reset)
                {
                    RefreshTankSystem(reset.updateAssets);
                    Feedback.ShowRewards(Rewards(reset.iAwardGold, reset.lstAwardItem));
                    Fire(GlobalEventDef.EVENT_PIMM_HERO_QUILTY_REFRESH);
                }

                break;

            case GAMECMD.CMD_TANK_SKIN_UPGRADE:
                if (msg.scTankSkinUpgrade is { iResult: 0 } skin)
                {
                    FireChange(RefreshAndCompare(skin.iTankUUID, skin.updateAssets));
                    Fire(GlobalEventDef.EVENT_PIMM_SKIN_UPGRADE_REFRESH, skin);
                }
                else
                {
                    WarnOf(msg.scTankSkinUpgrade?.iResult);
                }

                break;

            case GAMECMD.CMD_TANK_TALNET_UPGRADE:
                if (msg.scTankTalnetUpgrade is { iResult: 0 } talent)
                {
                    FireChange(RefreshAndCompare(talent.iTankUUID, talent.updateAssets));
                    Fire(GlobalEventDef.EVENT_PIMM_TALENT_UPGRADE_REFRESH, talent);
                }
                else
                {
                    WarnOf(msg.scTankTalnetUpgrade?.iResult);
                }

                break;

            case GAMECMD.CMD_TANK_RESONATE when msg.scTankResonate is { iResult: 0 } reply:
                OnResonance(reply);
                break;

            case GAMECMD.CMD_TANK_RESONATE when msg.scTankResonate is not null:
                Feedback.Warn();
                break;
        }
    }

    private static void FireChange(Properties change) =>
        Fire(GlobalEventDef.EVENT_PIMM_PROPERTY_CHG_ANIMATION, new EventArgs_PimmProperty_CHG_Animation(change));

    private static List<ItemInfo> Rewards(int gold, List<ItemInfo> items) =>
        gold > 0 ? [new ItemInfo { iItemID = Currencies.Gold, iCount = gold }, .. items] : items;

    private Properties PropertiesOf(int uuid) => new(GetTankItemInfo(uuid)?.GetRole_Property_List() ?? []);

    /// <summary>Takes new assets, and tells how one hero has changed by them.</summary>
    private Properties RefreshAndCompare(int uuid, AccountAssets? assets)
    {
        var old = PropertiesOf(uuid);
        RefreshTankSystem(assets);
        return TankItemInfo.CompareRole_Property_List(old, PropertiesOf(uuid));
    }

    private void OnAssets(CMD_QUERY_ASSETS_SC reply)
    {
        if (reply.iResult == 0)
        {
            if (reply.assets is null)
            {
                Log.Error("scQueryAssets.assets 为空！！！！");
            }

            RefreshTankSystem(reply.assets);
            Send(new() { iCmd = GAMECMD.CMD_QUERY_SEGMENT, querySegment = new() { accountInfo = GameManager.GetInstance().Account } });
            Fire(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, new EventArgs_QueryAssetsInfo(reply));
        }
        else
        {
            Log.Error("CMD_QUERY_ASSETS_SC 请求查询失败！！！！");
        }

        Sibling<PlayerSystem>().SendBattleColumnRequest();
    }

    private void OnSkinSelected(CMD_SELECT_TANK_SC? reply)
    {
        if (reply is not { iResult: 0 })
        {
            WarnOf(reply?.iResult, "CMD_SELECT_TANK 请求失败！！！！");
            return;
        }

        // Skins belong to a kind of hero, so all of that kind change.
        var row = TankFactory.GetInstance().GetTankItem(reply.iTankID);
        foreach (var hero in mTankItemInfoList.Where(hero => hero.mTankID == reply.iTankID))
        {
            hero.iCurSkin = reply.iSkinId == 0 ? row?.mTankDefaultSkinID ?? 0 : reply.iSkinId;
            hero.iCurShell = reply.iShellId == 0 ? row?.mTankDefaultShellID ?? 0 : reply.iShellId;
            hero.CalculateProperties();
        }

        Fire(GlobalEventDef.EVENT_GLOBAL_CMD_SELECT_TANK, new EventArgs_MyTank(reply.iTankID));
    }

    private void OnRefilled(CMD_FILL_BULLET_SC? reply)
    {
        if (reply is not { iResult: 0 })
        {
            if (reply is not null)
            {
                Log.Error("CMD_FILL_BULLET 请求失败！！！！");
            }

            Sibling<ShopSystem>().End(GAMECMD.CMD_FILL_BULLET, reply?.iTankID, null);
            return;
        }

        // The reply knows gold and diamonds only.
        Fire(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, new EventArgs_RefreshProperty(
            OPER.OPER_ADD, reply.iDiamond, reply.iGold, Profile.mCocoaBeans, Profile.mIron, Profile.mSource));
        if (TankFactory.GetInstance().GetTankItem(reply.iTankID) is { } row)
        {
            Sibling<BagSystem>().ChangeBagItemCount(row.mSkillItem, reply.iSpeicalCount);
        }

        Fire(GlobalEventDef.EVENT_GLOBAL_CMD_SELECT_TANK, new EventArgs_MyTank(reply.iTankID));
        Fire(GlobalEventDef.EVENT_GLOBAL_REFRESH_CMD_QUERY_ASSETS);
        Sibling<ShopSystem>().End(GAMECMD.CMD_FILL_BULLET, reply.iTankID, new(kind: PurchaseKind.Refill));
    }

    private void OnLevelRaised(CMD_TANK_PROP_UPGRADE_SC? reply)
    {
        if (reply is not { iResult: 0 })
        {
            WarnOf(reply?.iResult, $"CMD_TANK_PROP_UPGRADE 请求失败！！！！{(int)(reply?.failReason ?? 0)}");

            // The game took the hero or its price for something else. Who shows them waits for what is true.
            SendQueryAssetsRequest();
            return;
        }

        var old = PropertiesOf(reply.iTankUUID);
        if (GetTankItemInfo(reply.iTankUUID) is { } hero)
        {
            var all = reply.iUpgradeType == enTankProp.enTankProp_All;
            hero.iPropLevel = all || reply.iUpgradeType == enTankProp.enTankProp_Health ? reply.iNewLv : hero.iPropLevel;
            hero.iCommonAttackLv = all || reply.iUpgradeType == enTankProp.enTankProp_CommonAttack ? reply.iNewLv : hero.iCommonAttackLv;
            hero.iSuperSkillLv = all || reply.iUpgradeType == enTankProp.enTankProp_SuperSkill ? reply.iNewLv : hero.iSuperSkillLv;
            hero.iHeroChip = reply.iChip;
            hero.CalculateProperties();
        }

        var now = PropertiesOf(reply.iTankUUID);
        FireBaseChange(TankItemInfo.CompareRole_Property_List(old, now));
        Sibling<PlayerSystem>().SendRedNoticeRequest();
        Fire(GlobalEventDef.EVENT_UI_HERO_PROPERTY_UP, new EventArgs_PropLvUpEvent(reply, old, now));
    }

    private void OnTokenChest(CMD_QUERY_TOKENCHEST_SC notice)
    {
        var profile = Profile;
        profile.mTokenChestEnable = notice.bTokenChestEnable;
        profile.mTokenChestLevel = notice.iTokenChestLevel;
        profile.mTokenChestLeftTime = notice.iTokenChestLeftTime;
        profile.mTokenChestCount = notice.iTokenChestCount;
        TimeManager.GetInstance().AddTimeDic(TokenChestCountdown, notice.iTokenChestLeftTime);
        Fire(GlobalEventDef.EVENT_BUY_TOKEN_SUCCESS);
    }

    private void OnEquipped(CMD_EQUIPMENT_SC? reply)
    {
        if (reply is not { iResult: 0 })
        {
            WarnOf(reply?.iResult);
            return;
        }

        if (reply.lstEquipmentActionData is not [var first, ..])
        {
            RefreshTankSystem(reply.updateAssets);
            return;
        }

        var change = RefreshAndCompare(first.iTankUUID, reply.updateAssets);
        if (reply.iAction == enEquipmentActionType.enEquipmentActionType_Normal)
        {
            Fire(GlobalEventDef.EVENT_MAP_EQUIP_REFRESH, new EventArgs_EquipUpdate(
                [.. reply.lstEquipmentActionData.Select(PlaceOf)]));
            FireChange(change);
            return;
        }

        MoveCreature(first);
        Fire(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED);
        Fire(GlobalEventDef.EVENT_PIMM_PIMMFRIENDSHIP_REFRESH, reply);
        Fire(GlobalEventDef.EVENT_PIMM_HERO_PIMM_FEFRESH, first.iTankUUID);
        FireBaseChange(change);
    }

    /// <summary>Where on the hero something has changed. A piece for an empty place takes the place of none.</summary>
    private static int PlaceOf(stEquipmentActionData action) =>
        action.iOldUUID == 0 && ItemFactory.GetInstance().GetEquipItemByID(EntryId.Id(action.iNewUUID)) is { } piece
            ? piece.mEquipPart - 1
            : EntryId.Place(action.iOldUUID);

    /// <summary>The creature also lives on the base, where it has to know its hero.</summary>
    private static void MoveCreature(stEquipmentActionData action)
    {
        var island = PlayerIsland.Now;
        if (action.iOldUUIDExt != 0)
        {
            island?.FindCreature(action.iOldUUIDExt)?.Unequip();
        }

        if (action.iNewUUIDExt != 0)
        {
            if (action.iSourceTankUUID != 0)
            {
                island?.FindCreature(action.iNewUUIDExt)?.Unequip();
            }

            if (island?.FindCreature(action.iNewUUIDExt)?.Equip(action.iTankUUID) == true)
            {
                Feedback.GoodNews(CreatureJoined);
            }
        }
        else if (action.iOldUUIDExt != 0)
        {
            Feedback.GoodNews(CreatureLeft);
        }
    }

    private void OnEquipmentRaised(CMD_EQUIPMEN_UPGRADE_SC? reply)
    {
        if (reply is { iResult: 0 })
        {
            var change = RefreshAndCompare(reply.iTankUUID, reply.updateAssets);
            Fire(GlobalEventDef.EVENT_MAP_EQUIP_REFRESH, new EventArgs_EquipUpdate([EntryId.Place(reply.iEquipUUID)]));
            FireChange(change);
            Fire(GlobalEventDef.EVENT_PIMM_EQUIP_UPGRADE, new EventArgs_EquipUpgrade(reply));
        }
        else
        {
            WarnOf(reply?.iResult);
        }
    }

    private void OnLineUpSaved(CMD_SAVE_COMMANDER_TANK_SC reply)
    {
        if (reply.iResult == 0)
        {
            SetFightArmyInfoList(reply.iCommanderType, reply.lstTankListCommander);
            Fire(GlobalEventDef.EVENT_PIMM_ROLE_ARMY_SAVE, reply.iCommanderType);
        }
        else
        {
            Feedback.Warn();
        }
    }

    private void OnQualityRaised(CMD_TANK_SENIOR_UPGRADE_SC reply)
    {
        RefreshTankSystem(reply.updateAssets);
        FindCarriers();
        var rewards = Rewards(reply.iAwardGold, reply.lstAwardItem);
        if (reply.lstSeniorTankUpgrade is [var only])
        {
            Feedback.ShowRise(only, rewards);
        }
        else
        {
            Feedback.ShowRewards(
                reply.lstSeniorTankUpgrade.ConvertAll(upgrade =>
                {
                    var hero = GetTankItemInfo(upgrade.iTankUUID);
                    return new ShopItemInfo
                    {
                        mID = hero?.mTankID ?? 0,
                        mOwnCount = 1,
                        mEnShopType = enShopItemType.enShopItemType_Tank,
                        iLevel = hero?.iHealthLv ?? 0,
                        iQuilty = upgrade.iNewLv,
                    };
                }),
                rewards);
        }

        Fire(GlobalEventDef.EVENT_PIMM_HERO_QUILTY_REFRESH);
    }

    /// <summary>Creatures of heroes who were given up are free again.</summary>
    private static void FindCarriers()
    {
        foreach (var creature in PlayerIsland.Now?.Creatures ?? [])
        {
            var hero = GameTool.GetTankItemInfoByPimmUUID(creature.UID)?.mTankUUID ?? 0;
            if (creature.IsEquipped() && creature.GetEquippedHeroUid() != hero)
            {
                creature.Unequip();
                if (hero != 0)
                {
                    creature.Equip(hero);
                }
            }
        }
    }

    private void OnResonance(CMD_TANK_RESONATE_SC reply)
    {
        RefreshTankSystem(reply.updateAssets);
        if (reply.iCommand is enResonate.enResonate_UP or enResonate.enResonate_Down or enResonate.enResonate_ResetLeftTime)
        {
            Fire(GlobalEventDef.EVENT_PIMM_HERO_RESONATE_REFRESH, new EventArgs_Resonate((int)reply.iCommand, reply.iResonateIndex));
        }
        else if (reply.iCommand == enResonate.enResonate_OpenByDiamond)
        {
            Fire(GlobalEventDef.EVENT_PIMM_HERO_RESONATE_REFRESH, new EventArgs_Resonate((int)reply.iCommand, -1));
        }
    }

    private static void FireBaseChange(Properties change)
    {
        TankItemInfo.Property_ListBaseFiltrate(change);
        FireChange(change);
    }

    /// <summary>A reply without a body is no failure, but nothing at all.</summary>
    private static void WarnOf(int? result, string? text = null)
    {
        if (result is null)
        {
            return;
        }

        if (text is not null)
        {
            Log.Error(text);
        }

        Feedback.Warn();
    }
}
