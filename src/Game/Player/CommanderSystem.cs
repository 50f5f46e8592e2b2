using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The hand of cards in battles that the player commands. Joining such a battle fills it.</summary>
public sealed class CommanderSystem : DataSubSystem
{
    private const int NoCard = -1;
    private const int PlayFailed = 2391;
    private const int Overtime = 50;
    private const int OvertimeMeans = 51;

    private static readonly Static<bool> AutoUseSkill = new(() => false);
    private static readonly Static<bool> DoubleSpeed = new(() => false);

    /// <summary>The hand, by slot.</summary>
    public List<TankInfoCommander> tankCommanderList { get; } = [];

    /// <summary>The card that will take the place of the next one played.</summary>
    public TankInfoCommander nextTankCommander { get; set; } = new();

    public List<SkillInfo> talentSkillList { get; } = [];

    /// <summary>The energy that the deck shows, and how full its next point is.</summary>
    public int curEnergy { get; set; }
    public float changeEnergy { get; set; }

    /// <summary>The energy after the last card, as the server says.</summary>
    public int copyEnergy { get; set; }

    /// <summary>The slots that were played, for the deck to catch up.</summary>
    public List<int> index { get; } = [];

    /// <summary>The slot being dragged, or -1.</summary>
    public int chooseIndex { get; set; } = NoCard;

    public bool chooseState { get; set; }

    /// <summary>Cards that wait for the server, by slot.</summary>
    public Dictionary<int, UseCommanderInfo> m_PreSendUseReqPosition { get; } = [];

    public List<Fixbuilding> mFixbuildingList { get; } = [];

    /// <summary>The heroes use their big skills by themselves.</summary>
    public static bool isAutoUseSkill
    {
        get => AutoUseSkill.Value;
        private set => AutoUseSkill.Value = value;
    }

    public static bool isX2GameTime
    {
        get => DoubleSpeed.Value;
        private set => DoubleSpeed.Value = value;
    }

    private string AutoKey => Profile.mUUID + LocalConstKey.AutoUseSkill;

    private string SpeedKey => Profile.mUUID + LocalConstKey.x2GameTime;

    /// <summary>Units before spells, cheap cards before dear ones: wherever cards are listed. A hand lies as it was dealt.</summary>
    public static List<TankInfoCommander> SortCommanderList(List<TankInfoCommander> list)
    {
        var tanks = TankFactory.GetInstance();
        list.Sort((a, b) => KeyOf(a).CompareTo(KeyOf(b)));
        return list;

        (int, int, int) KeyOf(TankInfoCommander card) =>
            tanks.GetTankItem(card.iTankID) is { } row ? (row.mNPCType, row.mEnergyPoint, row.mID) : (int.MaxValue, 0, card.iTankID);
    }

    /// <summary>Plays a card.</summary>
    /// <param name="index">Its slot.</param>
    public void SendUseCommanderTankReq(int iTankID, float x, float y, float z, int index)
    {
        if (new Vector3(x, y, z) != Vector3.Zero)
        {
            Send(new()
            {
                iCmd = GAMECMD.CMD_USE_COMMANDER_TANK,
                csUseCommanderTank = new()
                {
                    tankCommander = new() { iTankID = iTankID },
                    tankPos = new() { x = x, y = y, z = z },
                    iIndex = index,
                },
            });
        }
    }

    public void SendTankGameCtrlReq(bool isAuto, bool isX2GameTime, bool isSkip) => Send(new()
    {
        iCmd = GAMECMD.CMD_TANK_GAMECTRL,
        csTankGamectrl = new() { bAutoUseBigSkill = isAuto, bDoubleGameSpeed = isX2GameTime, bSkipBattle = isSkip },
    });

    /// <summary>Begins a battle with the player's last choice of automatic skills and speed.</summary>
    public void SendStoredGameCtrlReq() =>
        SendTankGameCtrlReq(Preferences.GetInt(AutoKey, 1) == 0, Preferences.GetInt(SpeedKey, 1) == 0, false);

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_USE_COMMANDER_TANK when msg.scUseCommanderTank is { } reply:
                OnPlayed(reply);
                break;

            case GAMECMD.CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY when msg.scNotifyCommanderDoubleEnergy is { } notice:
                Fire(GlobalEventDef.EVENT_COMMANDER_DOUBLE_ENERGY, notice.iResumeTimeForEnergy);
                break;

            case GAMECMD.CMD_NOTIFY_COMMANDER_OVERTIME when msg.scNotifyCommanderOvertime is not null:
                Feedback.Warn(Overtime, OvertimeMeans, 5);
                break;

            case GAMECMD.CMD_TANK_GAMECTRL when msg.scTankGamectrl is { iResult: 0 } reply:
                isAutoUseSkill = reply.bAutoUseBigSkill;
                isX2GameTime = reply.bDoubleGameSpeed;
                Preferences.Set(AutoKey, isAutoUseSkill ? 0 : 1);
                if (CurrentGame.Now.m_bClientGame)
                {
                    // Among friends nobody chooses the speed, so that says nothing about the next level.
                    Preferences.Set(SpeedKey, isX2GameTime ? 0 : 1);
                }

                Fire(GlobalEventDef.EVENT_AUTO_USESKILL);
                break;
        }
    }

    private void OnPlayed(CMD_USE_COMMANDER_TANK_SC reply)
    {
        if (reply.iResult != 0)
        {
            if (m_PreSendUseReqPosition.ContainsKey(reply.iIndex))
            {
                // What cards try that play themselves isn't the player's business.
                Feedback.Warn(PlayFailed);
            }

            Fire(GlobalEventDef.EVENT_USE_COMMANDER_TANK_FAIL, reply.iIndex);
            return;
        }

        chooseIndex = NoCard;
        index.Add(reply.iIndex);
        if (reply.lstReadyTank.Count > 0)
        {
            tankCommanderList.Clear();
            tankCommanderList.AddRange(reply.lstReadyTank);
        }
        else if (reply.iIndex >= 0 && reply.iIndex < tankCommanderList.Count)
        {
            tankCommanderList[reply.iIndex] = nextTankCommander;
        }

        nextTankCommander = reply.nextTankCommander ?? new();
        copyEnergy = reply.iEnergy;
        Fire(GlobalEventDef.EVENT_USE_COMMANDER_TANK, reply.iIndex);
    }
}
