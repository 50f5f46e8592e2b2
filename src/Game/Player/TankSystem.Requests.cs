using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public sealed partial class TankSystem
{
    /// <summary>Asks for everything that the player owns.</summary>
    public void SendQueryAssetsRequest() => Send(new()
    {
        iCmd = GAMECMD.CMD_QUERY_ASSETS,
        csQueryAssets = new() { iClientVersion = ClientVersion(BuildSystemConfig.BUILD_VERSION) },
    });

    /// <summary>For countdowns that end with new assets.</summary>
    public void RefreshAssets(int id, float time) => SendQueryAssetsRequest();

    public void SenKickRoomMemberRequest(int memberId) =>
        Send(new() { iCmd = GAMECMD.CMD_ROOM_FORCELEAVE, csRoomForceLeave = new() { iMemberID = memberId } });

    public void SendSelectTankSkinAndShellRequest(int iTankID, int iSkinID, int iShellID) => Send(new()
    {
        iCmd = GAMECMD.CMD_SELECT_TANK,
        selectTank = new() { iTankID = iTankID, iSkinId = iSkinID, iShellId = iShellID },
    });

    public void SendRoomSelectTankRequest(int iTankID) =>
        Send(new() { iCmd = GAMECMD.CMD_ROOM_SELECT_TANK, csRoomSelectTank = new() { iTankID = iTankID } });

    public void SendChangeTankInBattleRequest(int iTankID) =>
        Send(new() { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, csChangeTankInBattle = new() { iTankID = iTankID } });

    /// <inheritdoc cref="ShopSystem.SendBuyShopItemRequest"/>
    public void SendFillBulletRequest(int iTankID, PurchaseEnd? onEnd = null)
    {
        Sibling<ShopSystem>().Expect(GAMECMD.CMD_FILL_BULLET, iTankID, onEnd);
        SendAndWait(new() { iCmd = GAMECMD.CMD_FILL_BULLET, fillTank = new() { iTankID = iTankID } });
    }

    /// <summary>Raises a level of a hero, or all of them.</summary>
    public void SendPropUpgradeRequest(int iTankID, int iTankUUID, enTankProp iUpgradeType) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TANK_PROP_UPGRADE,
        csTankPropUpgrade = new()
        {
            iTankID = iTankID,
            iTankUUID = iTankUUID,
            iUpgradeType = iUpgradeType,
            iGameRule = RoomGameRule.enRoomGameRule_Commander,
        },
    });

    public void SendSuperSkillState(enBigSkillState state) =>
        Send(new() { iCmd = GAMECMD.CMD_REQ_BIGSKILLSTATE, csReqBigSkillState = new() { iBigSkillState = state } });

    public void SendSaveTankReq(List<TankInfoCommander> lst, enSaveCommanderType type)
    {
        var lineUp = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = type };
        lineUp.lstTankListCommander.AddRange(lst);
        Send(new() { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = lineUp });
    }

    /// <summary>Raises a piece of equipment and uses up others.</summary>
    public void SendEquipUpgrade(int iEquipUUID, int iTankUUID, List<stEquipment> lstEquip)
    {
        var upgrade = new CMD_EQUIPMEN_UPGRADE_CS { iEquipUUID = iEquipUUID, iTankUUID = iTankUUID };
        upgrade.lstEquip.AddRange(lstEquip);
        SendAndWait(new() { iCmd = GAMECMD.CMD_EQUIPMEN_UPGRADE, csEquipmenUpgrade = upgrade });
    }

    /// <summary>Makes a hero as new and gives back what was spent on it.</summary>
    public void SendHeroReset(int tankUUID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TANK_DEMOTE, csTankDemote = new() { iTankUUID = tankUUID } });

    public void SendHeroQualityUpgrade(List<stSeniorTankUpgrade> data)
    {
        var upgrade = new CMD_TANK_SENIOR_UPGRADE_CS();
        upgrade.lstSeniorTankUpgrade.AddRange(data);
        SendAndWait(new() { iCmd = GAMECMD.CMD_TANK_SENIOR_UPGRADE, csTankSeniorUpgrade = upgrade });
    }

    /// <summary>What <see cref="SendHeroQualityUpgrade"/> takes: the first hero of each group rises and uses up the others.</summary>
    public static List<stSeniorTankUpgrade> GetTankItemInfoByUUID(List<List<TankItemInfo>> data)
    {
        return data.FindAll(heroes => heroes.Count > 0).ConvertAll(MakeUpgrade);

        static stSeniorTankUpgrade MakeUpgrade(List<TankItemInfo> heroes)
        {
            var upgrade = new stSeniorTankUpgrade { iTankUUID = heroes[0].mTankUUID };
            upgrade.lstTank.AddRange(
                from hero in heroes
                where hero.mTankUUID != upgrade.iTankUUID
                select new stTank { iTankUUID = hero.mTankUUID });
            return upgrade;
        }
    }

    public void SendHeroResonate(enResonate iType, int iTankUUID, int iResonateIndex) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TANK_RESONATE,
        csTankResonate = new() { iCommand = iType, iTankUUID = iTankUUID, iResonateIndex = iResonateIndex },
    });

    public void SendSkinLevelUpgrade(int iTankUUID, int iSkinID) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_TANK_SKIN_UPGRADE, csTankSkinUpgrade = new() { iTankUUID = iTankUUID, iSkinID = iSkinID } });

    public void SendTalentUpgrade(int iTankUUID, int iTalentID) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_TANK_TALNET_UPGRADE,
        csTankTalnetUpgrade = new() { iTankUUID = iTankUUID, iTalentID = iTalentID },
    });

    /// <summary>1.2.3.4 gives 123. A shorter version gives 0.</summary>
    public static int ClientVersion(string version) =>
        version.Split('.') is [var first, var second, var third, ..] ? Cells.Int(first + second + third) : 0;
}
