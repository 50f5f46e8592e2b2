using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Runes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

internal sealed class Outcomes : IOutcomes
{
    public void WaitInHall() => UILogin.GetInstanceWithoutCreate()?.ShowNetTips();

    public void EndWaitInHall() => UILogin.GetInstanceWithoutCreate()?.HiddenNetTips();

    public void CloseMessageBox() => UIMessageBoxSgl.PopHidden();

    public void ShowRewards(List<AwardUnit> awards) => UIRewardsShowSgl.GetInstance().Open(awards);

    public void ShowRewards(List<OpenChestResult> runes) => UIRewardsShowSgl.GetInstance().Open(runes);

    public Vector3 GetBattleChestScreenPos() => HomePageScript.GetInstanceWithoutCreate()?.GetBattleChestScreenPos() ?? Vector3.Zero;

    public void ShowChest(int shop, List<AwardUnit> awards) => DraskChestSgl.GetInstance().Open(awards, DraskChestType.DraskChestType_Normal, shop);

    public void ShowRewards(List<ItemInfo> items) => UIRewardsShowSgl.GetInstance().Open(items);

    public void ShowRewards(List<ShopItemInfo> goods, List<ItemInfo> items) =>
        UIRewardsShowSgl.GetInstance().Open(goods, next: items.Count > 0 ? items : null);

    public void ShowNewHero(int uuid) => NewRoleComeOnSgl.GetInstance().Push(uuid);

    public void ShowRise(stSeniorTankUpgrade hero, List<ItemInfo> rewards) => Pimm_RoleAdvanceShowSgl.GetInstance().Open(hero, rewards);

    public void ShowRunes(object data, bool isWanted) => RuneZoneSgl.GetInstance().Show(data, isWanted);

    public void ShowRuneChange(int rune, bool isOn) => RuneChangeTipSgl.GetInstance().Open(rune, isOn ? SlotChangeType.Up : SlotChangeType.Down);
}
