using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Shows what came of requests. The player's data asks for it and knows no screen.</summary>
internal interface IOutcomes
{
    void WaitInHall();

    void EndWaitInHall();

    void CloseMessageBox();

    void ShowRewards(List<AwardUnit> awards);

    void ShowRewards(List<OpenChestResult> runes);

    /// <summary>The place on the island below the hall's first chest for medals; zero when the hall shows none.</summary>
    Vector3 GetBattleChestScreenPos();

    void ShowChest(int shop, List<AwardUnit> awards);

    void ShowRewards(List<ItemInfo> items);

    void ShowRewards(List<ShopItemInfo> goods, List<ItemInfo> items);

    void ShowNewHero(int uuid);

    void ShowRise(stSeniorTankUpgrade hero, List<ItemInfo> rewards);

    void ShowRunes(object data, bool isWanted);

    void ShowRuneChange(int rune, bool isOn);
}
