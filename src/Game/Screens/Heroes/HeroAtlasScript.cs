using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>All heroes that there are, the best first. Those that the player never had are dark, and say where they can be found.</summary>
public sealed class HeroAtlasScript : Component
{
    /// <summary>Heroes are shown grown up, as far as their quality lets them.</summary>
    private const int Level = 41;

    /// <summary>One for each quality, the best first.</summary>
    public List<ZqGridScript> mGrids = [];

    public List<Sprite> mSpriteTitle = [];
    public List<Label> mTitles = [];

    private readonly List<Rows.TankItem> mHeroItemInfoListTotal = [];

    private static List<int> GotTanks => Own.Info?.mBlackSmith?.lstGotTank ?? [];

    /// <summary>How many the player has met, of how many.</summary>
    public static string GetTabLabelStr() => LocManager.GetInstance().Format(2994, GotTanks.Intersect(Shown().Select(row => row.mID)).Count(), Shown().Count());

    /// <param name="isNew">The page has just been opened, so its heroes spring up one after the other.</param>
    public void SetDisplay(bool isNew)
    {
        mHeroItemInfoListTotal.Clear();
        for (var i = 0; i < mGrids.Count; i++)
        {
            var quality = mGrids.Count - i;
            mSpriteTitle[i].Image = GameTool.GetQualityGemIcon(quality);
            mTitles[i].Text = GameTool.GetQualityName(quality);
            var section = Shown().Where(row => row.mQuilty == quality).Order(new CompareHeroItemRace()).ToList();
            mHeroItemInfoListTotal.AddRange(section);
            Show(mGrids[i], section, isNew);
        }
    }

    /// <summary>A hero as the game knows it.</summary>
    public static TankItemInfo SetHeroData(Rows.TankItem row) => new()
    {
        mIsGet = false,
        mTankID = row.mID,
        iHeroPos = row.mPositioningShow,
        iCurSkin = row.mTankDefaultSkinID,
        iCurQuilty = row.mQuilty,
        mEnergyPoint = row.mEnergyPoint,
        iHealthLv = Math.Min(Level, TankFactory.GetInstance().GetPropLvUpMaxLevelByQulity(row.mID, row.mQuilty)),
        mTag = HeroRules.IsCard(row) ? Type_Card.Type_Card_Skill : Type_Card.Type_Card_Tank,
    };

    private static IEnumerable<Rows.TankItem> Shown() => TankFactory.GetInstance().GetTankItemList().Where(row => row.mIsDisplay == 1);

    private void Show(ZqGridScript grid, List<Rows.TankItem> section, bool isNew)
    {
        var got = GotTanks;
        grid.onSetCell += Fill;
        grid.SetCount(section.Count, bResetMode: true);
        grid.onSetCell -= Fill;
        grid.Object.Get<Widget>()?.Height = grid.mRow * grid.iCellHeight;

        void Fill(ZqBaseCellScript cell)
        {
            var place = cell.Index;
            var row = section[place];
            if (cell is PrepareHeroItemScript item)
            {
                item.SetDisPlay(SetHeroData(row), -1, isResonate: true);
                item.mLevelObj.IfExists()?.Active = false;
                if (!got.Contains(row.mID))
                {
                    item.SetNoGotTankData();
                }
            }

            cell.onCellSelect = (_, _, _) => Open(row);
            if (isNew)
            {
                DraskRoleScript.PopIn(cell, place);
            }
        }
    }

    private void Open(Rows.TankItem row) => DraskRoleDetailSgl.GetInstance().Open(
        SetHeroData(row), HandleChangeSelectCard, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skill, isAtlas: true);

    private void HandleChangeSelectCard(bool isRight, int iID)
    {
        var place = Math.Max(mHeroItemInfoListTotal.FindIndex(row => row.mID == iID), 0);
        Open(mHeroItemInfoListTotal[(place + (isRight ? 1 : -1) + mHeroItemInfoListTotal.Count) % mHeroItemInfoListTotal.Count]);
    }
}
