using System.Globalization;
using Pimm.Core;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Config;

/// <summary>Heroes with their skins, shells, levels, qualities and talents.</summary>
public sealed class TankFactory : ZqSingleton<TankFactory>
{
    /// <summary>The top level of a hero that is in no table.</summary>
    private const int UnknownTopLevel = 300;

    private const int SpareTank = 2;
    private const int TopCupLevel = 20;
    private const int Races = 6;

    private readonly Table<Rows.TankItem> mTankItemDic = new();
    private readonly Table<Rows.TankTypeItem> mTankTypeItemDic = new();
    private readonly Table<Rows.TankSkinItem> mTankSkinItemDic = new();
    private readonly Table<Rows.TankShellItem> mTankShellItemDic = new();
    private readonly Table<Rows.PropUpgradeItem> mPropUpgradeItemDic = new();
    private readonly Table<Rows.PropLvUpItem> mPropLvUpItemDic = new();
    private readonly Table<Rows.CuplevelItem> mCupLevelItemDic = new();
    private readonly Table<Rows.PropertyWordItem> mPropertyWordItemDic = new();
    private readonly Table<Rows.AttackDefensiveDescriptionTableItem> mAttackDefensiveDescriptionTableItemDic = new();
    private readonly Table<Rows.QualityLvUpItem> mQualityLvUpDic = new();
    private readonly Table<Rows.SkinEquipItem> mSkinEquipItemDic = new();
    private readonly Table<Rows.CrystalLatticeItem> mCrystalLatticeDic = new();

    public void Initlize()
    {
        mTankItemDic.Load();
        mTankTypeItemDic.Load();
        mTankSkinItemDic.Load();
        mTankShellItemDic.Load();
        mPropUpgradeItemDic.Load();
        mPropLvUpItemDic.Load();
        mCupLevelItemDic.Load();
        mPropertyWordItemDic.Load();
        mAttackDefensiveDescriptionTableItemDic.Load();
        mQualityLvUpDic.Load();
        mSkinEquipItemDic.Load();
        mCrystalLatticeDic.Load();
    }

    public Rows.TankItem? GetTankItem(int iID) => mTankItemDic[iID];

    /// <summary>Who is seen in battles. For heroes that only the server of a friend has, it is the spare tank.</summary>
    public Rows.TankItem? GetKnownTank(int iID) => GetTankItem(iID) ?? (iID > 0 ? GetTankItem(SpareTank) : null);

    /// <summary>The hero that an item has pieces of.</summary>
    public Rows.TankItem? GetTankItemByPieces(int item) => item <= 0 ? null : mTankItemDic.FirstOrDefault(row => row.mItemID == item && row.mIsHero != 0);

    public List<Rows.TankItem> GetTankItemList() => [.. mTankItemDic];

    public Rows.TankTypeItem? GetTankTypeItem(int iID) => mTankTypeItemDic[iID];

    public Rows.TankSkinItem? GetTankSkinItemByID(int iTankSkinID) => mTankSkinItemDic[iTankSkinID];

    /// <summary>How somebody in a battle looks. The hero's usual skin takes the place of none, and of one that only the server of a friend has.</summary>
    public Rows.TankSkinItem? GetKnownSkin(int iTankID, int iSkinID) =>
        GetTankSkinItemByID(iSkinID) ?? GetTankSkinItemByID(GetKnownTank(iTankID)?.mTankDefaultSkinID ?? 0);

    public List<Rows.TankSkinItem> GetTankSkinListByTankID(int iTankID) => [.. mTankSkinItemDic.Where(row => row.mTankID == iTankID)];

    public Rows.TankShellItem? GetTankShellItemByID(int iTankShellID) => mTankShellItemDic[iTankShellID];

    public List<Rows.TankShellItem> GetTankShellListByTankID(int iTankID) => [.. mTankShellItemDic.Where(row => row.mTankID == iTankID)];

    public Rows.PropUpgradeItem? GetPropUpgradeItemByID(int iPropUpgradeID) => mPropUpgradeItemDic[iPropUpgradeID];

    public Rows.PropertyWordItem? GetPropertyWordByID(int iID) => mPropertyWordItemDic[iID];

    public Rows.AttackDefensiveDescriptionTableItem? GetAttackDefensiveByADID(int iAttackDefensiveID) =>
        mAttackDefensiveDescriptionTableItemDic[iAttackDefensiveID];

    public Rows.SkinEquipItem? GetSkinEuqipItemByID(int iID) => mSkinEquipItemDic[iID];

    public Rows.QualityLvUpItem? GetQualityLvUpItemByQuality(int quality) => mQualityLvUpDic[quality];

    public Rows.CrystalLatticeItem? GetCrystalLatticeItem(int id) => mCrystalLatticeDic[id];

    public Rows.SkinLvupItem? GetSkinLvupItemByQuiltyAndLevel(int iQuilty, int iLevel, int iTendency) =>
        HeroRules.Skin(GameRes.Tables, iQuilty, iLevel, iTendency);

    public Rows.TalentLvupItem? GetTalentLvupItemByHIDAndOID(int iOrderID, int iHeroID) =>
        HeroRules.Talent(GameRes.Tables, iHeroID, iOrderID);

    /// <summary>The step from a level to the next.</summary>
    public Rows.PropLvUpItem? GetPropLvUpItemByLevel(int iLevel, int iQulity) => HeroRules.Level(GameRes.Tables, iLevel, iQulity);

    /// <summary>All steps that lead to a level.</summary>
    public List<Rows.PropLvUpItem> GetPropLvUpItemListByLevel(int iLevel, int iQulity) =>
        [.. mPropLvUpItemDic.Where(row => row.mQuality == iQulity && row.mID < iLevel)];

    /// <summary>The top level of a hero that has reached a quality.</summary>
    public int GetPropLvUpMaxLevelByQulity(int iTankId, int iQulity) =>
        GetTankItem(iTankId) is { } tank ? HeroRules.TopLevel(GameRes.Tables, tank, iQulity) : UnknownTopLevel;

    public Rows.CuplevelItem? GetCupLevelItemByLevel(int iLevel) => mCupLevelItemDic[iLevel] ?? mCupLevelItemDic[TopCupLevel];

    /// <summary>The level that so many cups have reached; the rows rise from 0 cups.</summary>
    public int GetCupLevelByCupNum(int iCupNum) =>
        mCupLevelItemDic.TakeWhile(row => row.mCupNum <= Math.Max(iCupNum, 0)).LastOrDefault()?.mCupLevel ?? 0;

    /// <summary>How many active skills a hero has.</summary>
    public int GetTankSkillNum(int iTankID) => GetTankItem(iTankID) is { } row
        ? new[] { row.mSuperSkill, row.mSkill1, row.mSkill2 }.Count(skill => skill.Length > 0)
        : 0;

    /// <summary>How many heroes the game shows.</summary>
    public int GetTankNum() => mTankItemDic.Count(row => row.mIsDisplay == 1);

    /// <summary>The icon of a hero's kind of attack, or "".</summary>
    public string GetADTypeSmallSpriteName(int tankId) =>
        Cells.Ints(GetTankItem(tankId)?.mADType ?? "") is [var kind, ..] ? GetAttackDefensiveByADID(kind)?.mADSmallIcon ?? "" : "";

    /// <summary>The text that names a race, or -1.</summary>
    public static int GetRaceNameLocID(int raceType) =>
        raceType is >= 1 and <= Races ? (int)enLanguage.KEY_RACETYPE_HUMAN + raceType - 1 : -1;

    /// <summary>Seconds that a hero's first passive buff lasts once it has landed.</summary>
    public float GetCountDownDuration(int iTankID, float s_FallDownDuration) =>
        GetTankItem(iTankID) is { } tank && BuffFactory.GetInstance().GetBuffItem(tank.mPassiveBuff1) is { } buff
            && Cells.List(buff.mTime) is [not "" and var milliseconds, ..]
            ? Cells.Int(milliseconds) * 0.001f - s_FallDownDuration
            : 0;

    /// <summary>
    /// Reads a list of properties. Each has a kind, the text of its name, a value and an icon; the second kind may have
    /// one more text, the third a skin.
    /// </summary>
    public List<TankProperty> GetTankProperty(string strPropertyInfo)
    {
        var texts = LocManager.GetInstance();
        var properties = new List<TankProperty>();
        var fields = new Queue<string>(Cells.List(strPropertyInfo));
        while (fields.Count > 0)
        {
            var kind = Number();
            var property = new TankProperty { iType = kind, strName = Text(), fValue = Cells.Float(Next()), strIcon = Next() };
            property.strValue = kind switch
            {
                1 or 2 or 3 => property.fValue.ToString("0.##", CultureInfo.InvariantCulture),
                4 => texts.GetText((int)property.fValue) ?? "",
                _ => "",
            };
            if (kind == 2 && fields.Count > 0)
            {
                property.strText = Text();
            }
            else if (kind == 3)
            {
                property.iSkinID = Number();
            }

            properties.Add(property);
        }

        return properties;

        string Next() => fields.TryDequeue(out var field) ? field : "";
        int Number() => Cells.Int(Next());
        string Text() => texts.GetText(Number()) ?? "";
    }

    /// <summary>Makes the models that show a hero: its own, or those of the helpers that a card calls.</summary>
    public List<SceneObject> GetTankObjsByTankID(int iTankID) => MakeModels(iTankID, []);

    /// <summary>The model of a hero, or null. Enemies on the world map and in the guide may look different.</summary>
    /// <param name="iSkinID">Below 1 the hero's own.</param>
    public Template? GetTank(int iTankID, int iSkinID, bool bIsFirend)
    {
        if (GetKnownTank(iTankID) is not { } tank || GetKnownSkin(iTankID, iSkinID) is not { } skin)
        {
            return null;
        }

        var looksDifferent = CurrentGame.Now is { mIsGuideBattle: true } or { mGameSecondType: GameSecondType.GameSecondType_PVE };
        var isOther = !bIsFirend && (looksDifferent || tank.mIsHero == 0) && skin.mOrcArtName.Length > 0;
        return Assets.Get<Template>(isOther ? skin.mOrcArtName : skin.mArtName);
    }

    /// <param name="callers">Helpers may call helpers, but not those who are calling them.</param>
    private List<SceneObject> MakeModels(int tankId, HashSet<int> callers)
    {
        var models = new List<SceneObject>();
        if (GetTankItem(tankId) is not { } tank || !callers.Add(tankId))
        {
            return models;
        }

        if (HeroRules.IsCard(tank) && SkillFactory.GetInstance().GetSkillItem(tank.mSkillID) is { } skill)
        {
            string[] effects = [skill.mSkillEffect1, skill.mSkillEffect2, skill.mSkillEffect3, skill.mSkillEffect4];
            if (effects.Count(effect => InstantiateTankByStr(effect, models, callers)) > 0)
            {
                callers.Remove(tankId);
                return models;
            }
        }

        if (GetTank(tank.mID, tank.mTankDefaultSkinID, bIsFirend: true) is { } template)
        {
            models.Add(template.Create());
        }

        callers.Remove(tankId);
        return models;
    }

    /// <summary>Adds the models of all helpers that an effect calls; false when it calls none.</summary>
    private bool InstantiateTankByStr(string strInfo, List<SceneObject> tankObjList, HashSet<int> callers)
    {
        var fields = Cells.List(strInfo);
        var calls = false;
        for (var i = 0; i < fields.Length; i++)
        {
            if (fields[i] is "创建限量NPC" or "创建限量随机位置NPC")
            {
                calls = true;
                for (var left = i + 2 < fields.Length ? Cells.Int(fields[i + 2]) : 0; left > 0; left--)
                {
                    tankObjList.AddRange(MakeModels(Cells.Int(fields[i + 1]), callers));
                }
            }
        }

        return calls;
    }
}
