using System.Globalization;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Properties = System.Collections.Generic.Dictionary<Pimm.Shared.Rules.Pimm_Role_Property, int>;

namespace Pimm.Game.Player;

public sealed partial class TankSystem
{
    /// <summary>The UUID of the hero in use.</summary>
    public int GetCurrentTankID() => mCurrentTankID;

    /// <summary>The UUID of the hero that goes into battle.</summary>
    public int GetOnBattleTankID() => mOnBattleTankID;

    public void SetCurrentTankID(int id) => mCurrentTankID = mOnBattleTankID = id;

    /// <param name="id">Below 1 the hero in use.</param>
    public void SetOnBattleTankID(int id) => mOnBattleTankID = id < 1 ? mCurrentTankID : id;

    public Entity? GetOnBattleTank() => GetTankEntity(mOnBattleTankID);

    public Entity? GetTankEntity(int iTankUUID) => GetTankItemInfo(iTankUUID)?.mTankEntity;

    public List<Entity> GetTankEntity() => [.. mTankItemInfoList.Select(hero => hero.mTankEntity).OfType<Entity>()];

    /// <summary>A hero by its UUID, whether the player has it or not; null for an unknown one.</summary>
    public TankItemInfo? GetTankItemInfo(int uuid) => mTankItemInfoList.Find(hero => hero.mTankUUID == uuid);

    /// <inheritdoc cref="GetTankItemInfo"/>
    public static TankItemInfo? GetTankItemInfoByUUID(int iUUID) => Own.Heroes?.GetTankItemInfo(iUUID);

    public static Properties? GetTankPropertyDicByUUID(int iUUID) => GetTankItemInfoByUUID(iUUID)?.GetRole_Property_List();

    /// <summary>1 when the server knows such a hero, else 0.</summary>
    public int GetSameTankCount(int iTankID) => mTankItemInfoList.Exists(hero => hero.mTankID == iTankID) ? 1 : 0;

    public int GetTankItemCount(int iTankID) => mTankItemInfoList.Count(hero => hero.mTankID == iTankID);

    /// <summary>The first hero of a kind, also one that the player has never had; null when the game doesn't show such heroes.</summary>
    public TankItemInfo? GetTankItemInfoTotal(int iTankID) => GetTankItemInfoList(-1, -1).Find(hero => hero.mTankID == iTankID);

    /// <summary>
    /// All heroes of the game: those that the player has, those to be had for chips, the others that the server knows, the rest.
    /// </summary>
    /// <param name="type">A <see cref="Type_Card"/>, or -1 for all.</param>
    /// <param name="rolePosType">A role, or -1 for all.</param>
    public List<TankItemInfo> GetTankItemInfoList(int type, int rolePosType)
    {
        var rows = TankFactory.GetInstance().GetTankItemList().FindAll(row => row is { mIsHero: 1, mIsDisplay: 1 });
        var chipsFor = rows.ToDictionary(row => row.mID, row => row.mBuyChips);
        var known = mTankItemInfoList.FindAll(hero => chipsFor.ContainsKey(hero.mTankID));
        var met = known.Select(hero => hero.mTankID).ToHashSet();
        var unseen = rows.Where(row => !met.Contains(row.mID)).Select(MakeUnseen);
        return
        [
            .. known.Concat(unseen)
                .OrderBy(hero => hero.mIsGet ? 0 : !met.Contains(hero.mTankID) ? 3 : hero.iHeroChip >= chipsFor[hero.mTankID] ? 1 : 2)
                .ThenBy(hero => hero, new CompareHeroItemInfo())
                .Where(hero => (type == -1 || (int)hero.mTag == type) && (rolePosType == -1 || hero.iHeroPos == rolePosType)),
        ];
    }

    /// <summary>The heroes that the server knows of, best first; those of one role, or with -1 all.</summary>
    public List<TankItemInfo> GetHaveTankItemInfoList(int rolePosType) =>
    [
        .. mTankItemInfoList.Where(hero => rolePosType == -1 || hero.iHeroPos == rolePosType).Order(new CompareHeroItemInfo()),
    ];

    /// <summary>The heroes that the player has, best first. The server also knows of others.</summary>
    public List<TankItemInfo> GetOwnedHeroes() => GetHaveTankItemInfoList(-1).FindAll(hero => hero.mIsGet);

    /// <summary>
    /// Those of them who can be sent into battle by their number: of several with the same one,
    /// the one of whom <see cref="HeroRules.PlaceOf"/> speaks.
    /// </summary>
    public List<TankItemInfo> GetHeroesToSend()
    {
        var company = GetCompany();
        return
        [
            .. GetOwnedHeroes().GroupBy(hero => hero.mTankID)
                .Select(same => same.FirstOrDefault(company.Contains) ?? same.MaxBy(hero => (hero.iCurQuilty, hero.iHealthLv))!),
        ];
    }

    /// <summary>The player's five strongest heroes. Blank ones fill the places of a player with fewer.</summary>
    public List<TankItemInfo> GetBestHeroList()
    {
        var heroes = GetOwnedHeroes();
        var best = new List<TankItemInfo>();
        while (best.Count < KnownNumbers.LineUpHeroes)
        {
            best.Add(GetMax(heroes, best));
        }

        return best;
    }

    /// <summary>The strongest hero that isn't taken yet; a blank one when nobody is left.</summary>
    public static TankItemInfo GetMax(List<TankItemInfo> list, List<TankItemInfo> taken)
    {
        var strongest = list.Except(taken).MaxBy(ValueOf);
        return strongest is not null && ValueOf(strongest) > 0 ? strongest : new();
    }

    /// <summary>What a hero is worth in battle.</summary>
    public static int ValueOf(TankItemInfo hero) => GameTool.CalculateFightValue(hero.GetRole_Property_List(), hero);

    /// <summary>Whom another player has, strongest first and each hero once.</summary>
    public List<TankItemInfo> GetBestHeroesOf(CMD_QUERY_PLAYERINFO_SC player) =>
    [
        .. GetTankItemInfoListByHeroInfo(player.szTankList, null, player.actorBaseInfo?.strUUID ?? "", player.lstTankResonate)
            .Where(static hero => hero.mIsGet).OrderByDescending(ValueOf).DistinctBy(static hero => hero.mTankID),
    ];

    /// <summary>How many heroes the player has.</summary>
    public int GetTankCardNum() => OwnTanks().Count();

    /// <summary>How many different heroes the player has.</summary>
    public int GetDTankCardNum() => OwnTanks().Distinct().Count();

    /// <summary>The strongest red dot that one of the player's heroes shows.</summary>
    public int GetTankIsCanUp() =>
        GetTankItemInfoList(-1, -1).Where(hero => hero.mIsGet).Select(hero => hero.SkillUpRedType()).DefaultIfEmpty().Max();

    /// <summary>The last hero of a list that is new in it; 0 when there is none, or when there was no hero before.</summary>
    public static int AddTankCheck(List<TankItemInfo> oldTankList, List<TankItemInfo> newTankList) =>
        oldTankList.Count == 0 ? 0 : newTankList.FindLast(hero => !oldTankList.Exists(old => old.mTankID == hero.mTankID))?.mTankID ?? 0;

    public enTankAttachmentState GetTankSkinState(int iTankSkinID) => StateOf(
        TankFactory.GetInstance().GetTankSkinItemByID(iTankSkinID)?.mTankID,
        hero => hero.iCurSkin == iTankSkinID,
        hero => hero.mSkinList.Exists(skin => skin.iSkinID == iTankSkinID));

    /// <summary>The same as <see cref="GetTankSkinState"/> for the look of bullets.</summary>
    public enTankAttachmentState GetTankShellState(int iTankShellID) => StateOf(
        TankFactory.GetInstance().GetTankShellItemByID(iTankShellID)?.mTankID,
        hero => hero.iCurShell == iTankShellID,
        hero => hero.mShellList.Contains(iTankShellID));

    /// <summary>The heroes of a line-up by their places; a blank one stands for nobody.</summary>
    public List<TankItemInfo> GetFightArmyInfoList(enSaveCommanderType type) => mFightArmyDic.GetValueOrDefault(type) ?? [];

    /// <summary>Whom the player takes along to battles with friends: his line-up, or his best heroes as long as he has saved none.</summary>
    public List<TankItemInfo> GetCompany()
    {
        var lineUp = GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal).FindAll(hero => hero.mTankID > 0);
        return lineUp.Count > 0 ? lineUp : GetBestHeroList().FindAll(hero => hero.mTankID > 0);
    }

    /// <summary>Whoever stands in a line-up that is saved: each foreign shore has one, too.</summary>
    public IEnumerable<TankItemInfo> GetLinedUp() => mFightArmyDic.Values.SelectMany(static heroes => heroes);

    public List<TankItemInfo> SetFightArmyInfoList(enSaveCommanderType type, List<TankInfoCommander> lst) =>
        mFightArmyDic[type] = lst.ConvertAll(place =>
            place.iTankID > 0 && GetTankItemInfo(place.iTankUUID) is { mIsGet: true } hero ? hero : new());

    /// <summary>The line-up that the player last chose on this machine, with all nine places.</summary>
    public static List<TankInfoCommander> LoadSelectHero()
    {
        var places = new TankInfoCommander?[KnownNumbers.LineUpPlaces];
        if (Own.Info is { } profile)
        {
            foreach (var entry in Preferences.GetString($"P{profile.mUUID} selectRole_v2").Split('#'))
            {
                if (entry.Split('|') is [var uuid, var tank, var place, ..]
                    && int.TryParse(place, CultureInfo.InvariantCulture, out var index) && index is >= 0 and < KnownNumbers.LineUpPlaces)
                {
                    places[index] = new() { iTankUUID = Cells.Int(uuid), iTankID = Cells.Int(tank) };
                }
            }
        }

        return [.. places.Select(place => place ?? new())];
    }

    /// <summary>Gives the player a hero for the time of the guide.</summary>
    public void SetGuideTankInfo(int iTankID) => mTankItemInfoList.Add(new()
    {
        mTankID = iTankID,
        mOwnCount = 1,
        mTankEntity = CreateEntityFromNetMsg(new TankInfo { iTankID = iTankID }, 0),
    });

    /// <summary>The creatures that a hero could carry: first those of other heroes, then those of the base.</summary>
    public List<int> GetCanWearPimmList(int iTankUUID, int iNowWearPimmUUID)
    {
        if (TankFactory.GetInstance().GetTankItem(GetTankItemInfo(iTankUUID)?.mTankID ?? 0) is not { } row)
        {
            return [];
        }

        var carried =
            from hero in mTankItemInfoList
            where hero.mTankUUID != iTankUUID && hero.mPimmList is [{ iSpriteID: > 0 }, ..] && IsOfRace(hero.mPimmList[0].iSpriteID, row)
            select hero.mPimmList[0].iSpriteUUID;
        var onBase =
            from creature in Pimms
            where creature.UID != iNowWearPimmUUID && IsOfRace(creature.Element, row)
            select creature.UID;
        return [.. carried.Union(onBase)];
    }

    /// <summary>Whether a free creature of the base is stronger than the one that the hero carries.</summary>
    public static bool isStrongerPimm(int iUUID)
    {
        if (GetTankItemInfoByUUID(iUUID) is not { } hero
            || hero.iCurQuilty < PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_PIMM_HEROLEVEL)
            || TankFactory.GetInstance().GetTankItem(hero.mTankID) is not { } row)
        {
            return false;
        }

        var carried = hero.mPimmList is [var creature, ..] ? ValueOf(creature.iSpriteID) : 0;
        return Pimms.Any(free => !free.IsEquipped() && IsOfRace(free.Element, row) && ValueOf(free.Element) > carried);

        int ValueOf(int id) =>
            GameTool.CalculateFightValue(ElementFactory.GetPimmPropertyDic(id, (Pimm_Role_Tendency)row.mTendency));
    }

    private static IEnumerable<ICreature> Pimms => PlayerIsland.Now?.Creatures ?? [];

    private static bool IsOfRace(int element, Rows.TankItem hero) =>
        ElementFactory.GetInstance().ElementItem(element)?.mPimmType == hero.mRaceType;

    private static TankItemInfo MakeUnseen(Rows.TankItem row)
    {
        var hero = new TankItemInfo { mIsGet = false, mTankID = row.mID, iCurSkin = row.mTankDefaultSkinID, iCurQuilty = row.mQuilty };
        DescribeByTable(hero, row);
        return hero;
    }

    private IEnumerable<int> OwnTanks() =>
        from hero in mTankItemInfoList
        where hero.mIsGet && TankFactory.GetInstance().GetTankItem(hero.mTankID) is not null
        select hero.mTankID;

    private enTankAttachmentState StateOf(int? tank, Predicate<TankItemInfo> isWorn, Predicate<TankItemInfo> isOwned)
    {
        var heroes = mTankItemInfoList.FindAll(hero => hero.mIsGet && hero.mTankID == tank);
        var decides = heroes.Find(hero => isWorn(hero) || isOwned(hero));
        return heroes.Count == 0 ? enTankAttachmentState.enTankAttachmentState_NoTank
            : decides is null ? enTankAttachmentState.enTankAttachmentState_NoGet
            : isWorn(decides) ? enTankAttachmentState.enTankAttachmentState_Wear
            : enTankAttachmentState.enTankAttachmentState_Get;
    }
}
