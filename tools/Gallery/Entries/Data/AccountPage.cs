using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Tables;

namespace Pimm.Gallery.Entries;

/// <summary>Logs a player in and shows what the player's data systems hold, after every event anew.</summary>
internal sealed class AccountPage : Component
{
    private static readonly string[] Qualities = ["grey", "green", "blue", "violet", "orange", "red"];

    private static readonly string[] Parts = ["part_weapon", "part_helmet", "part_clothes", "part_tracks", "part_ornament", "part_treasure"];

    private readonly Queue<string> _news = [];
    private int _hero;
    private int _item;
    private bool _isNew;

    /// <summary>The buttons of the page, which wait for the login.</summary>
    public IEnumerable<(string Text, Action Press)> Buttons => Requests.Select(request => (request.Text, (Action)(() =>
    {
        if (Me is not null)
        {
            request.Press();
        }
    })));

    private (string Text, Action Press)[] Requests =>
    [
        ("Level up", () => WithHero(hero => Heroes.SendPropUpgradeRequest(hero.mTankID, hero.mTankUUID, enTankProp.enTankProp_All))),
        ("Advance", () => WithHero(Advance)),
        ("Reset", () => WithHero(hero => Heroes.SendHeroReset(hero.mTankUUID))),
        ("Talent", () => WithHero(hero => Heroes.SendTalentUpgrade(hero.mTankUUID, hero.iTalentID + 1))),
        ("Raise skin", () => WithHero(hero => Heroes.SendSkinLevelUpgrade(hero.mTankUUID, hero.iCurSkin))),
        ("Next skin", () => WithHero(TakeNextSkin)),
        ("Resonate", () => WithHero(hero => Heroes.SendHeroResonate(enResonate.enResonate_UP, hero.mTankUUID, 0))),
        ("Equip", () => WithHero(Equip)),
        ("Take off", () => WithHero(hero => hero.mTankEntity?.GetSubSystem<EquipSystem>()?.AllTakeOff())),
        ("Line up", () => Heroes.SendSaveTankReq(
            Heroes.GetBestHeroList().ConvertAll(hero => new TankInfoCommander { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID }),
            enSaveCommanderType.enSaveCommanderType_Normal)),
        ("Use", () => Bag.SendBagItemInfo(ItemId, 1, enITEMBAGType.enITEMBAGType_Use)),
        ("Sell", () => Bag.SendBagItemInfo(ItemId, 1, enITEMBAGType.enITEMBAGType_Sell)),
        ("Improve", () => WithHero(Improve)),
        ("Forge", Forge),
        ("Chest", () => Shop.SendBuyShopItemRequest(Me!.GetPlayInfoData()!.GetSequenceChest().iChestId, 0, 0, "", Tell)),
        ("Buy", Buy),
        ("Exchange", Exchange),
        ("Rename", Rename),
    ];

    private static Actor? Me => GameManager.GetInstance().GetActor();

    private static TankSystem Heroes => Me!.GetSubSystem<TankSystem>()!;

    private static BagSystem Bag => Me!.GetSubSystem<BagSystem>()!;

    private static ShopSystem Shop => Me!.GetSubSystem<ShopSystem>()!;

    private int ItemId => _item & ushort.MaxValue;

    protected override void Created()
    {
        foreach (var id in Enum.GetValues<GlobalEventDef>())
        {
            GlobalEventManager.GetInstance().SubscribeEvent(id, OnEvent);
        }

        PBNetworkWrapper.mRecvEvent += ShowRefusal;
    }

    protected override void FirstFrame()
    {
        Run(LogIn());
        Every(5, 5, Reconnect);
    }

    protected override void EachFrame()
    {
        if (_isNew && Me is { } me && me.GetPlayInfoData() is { } profile)
        {
            _isNew = false;
            Show(me, profile);
        }
    }

    private static IEnumerator<Wait> LogIn()
    {
        using var request = HttpRequest.Get($"{Launch.ConfigAddress}");
        yield return request;
        var login = LoginManager.GetInstance();
        login.mLoginJosnData = LoginJosnData.Parse(request.Text);
        login.InitZone();
        login.SetZoneID();
        login.Connect();
    }

    /// <summary>In the game, the hall or the battle does this.</summary>
    private static void Reconnect()
    {
        if (PBNetworkWrapper.GetSocketState() == SocketState.Lost)
        {
            LoginManager.GetInstance().ReConnect();
        }
    }

    /// <summary>Refusals fire no events.</summary>
    private static void ShowRefusal(SCMessage reply)
    {
        var bodies = typeof(SCMessage).GetProperties().Select(member => member.GetValue(reply)).OfType<object>();
        if (bodies.Any(body => body.GetType().GetProperty("iResult")?.GetValue(body) is int and not 0))
        {
            SampleTipsSgl.GetInstance().Open($"{reply.iCmd} is refused");
        }
    }

    private static void Advance(TankItemInfo hero)
    {
        if (TankFactory.GetInstance().GetQualityLvUpItemByQuality(hero.iCurQuilty) is { } step)
        {
            var others = Heroes.mTankItemInfoList.Where(other => other.mIsGet && other != hero && other.iCurQuilty == step.mQualityUse);
            Heroes.SendHeroQualityUpgrade(TankSystem.GetTankItemInfoByUUID(
                [[hero, .. step.mIDNum > 0 ? others.Where(other => other.mTankID == hero.mTankID).Take(step.mIDNum) : others.Take(step.mQualityNum)]]));
        }
    }

    private static void TakeNextSkin(TankItemInfo hero)
    {
        var next = hero.mSkinList.FindIndex(skin => skin.iSkinID == hero.iCurSkin) + 1;
        Heroes.SendSelectTankSkinAndShellRequest(hero.mTankID, hero.mSkinList[next % hero.mSkinList.Count].iSkinID, hero.iCurShell);
    }

    private static void Equip(TankItemInfo hero)
    {
        var better = new List<stEquipmentActionData>();
        for (var place = 0; place < 6; place++)
        {
            EquipSystem.GetWearStrongerEquipList(hero, EquipSystem.GetEquipByPos(place, hero.mTankUUID) ?? new(), place, better);
        }

        EquipSystem.SendWearEquipListRequest(better);
    }

    private static void Rename()
    {
        var (players, profile) = (Me!.GetSubSystem<PlayerSystem>()!, Me.GetPlayInfoData()!);
        players.SendChangePlayerInfoRequest(
            profile.mPortraitID, $"Rusty {Chance.Range(10, 100)}", profile.mAge, enSex.enSex_Male, profile.mSignature);
        players.SendQueryPlayerInfoRequest(profile.mUUID);
    }

    private static string NameOf(TankItemInfo hero) => hero.mName ?? TankFactory.GetInstance().GetTankItem(hero.mTankID)?.mName ?? "";

    private void OnEvent(int iEventID, object? args)
    {
        if (iEventID == (int)GlobalEventDef.EVENT_GLOBAL_USER_PING)
        {
            return;
        }

        _isNew = true;
        _news.Enqueue($"{(GlobalEventDef)iEventID}"["EVENT_".Length..]);
        if (_news.Count > 4)
        {
            _news.Dequeue();
        }
    }

    /// <summary>Uses up what is chosen in the bag for the hero's weapon.</summary>
    private void Improve(TankItemInfo hero) => Heroes.SendEquipUpgrade(
        EquipSystem.GetEquipByPos(0, hero.mTankUUID)?.mUUID ?? 0, hero.mTankUUID, [new() { iItemUUID = _item, iCount = 1 }]);

    /// <summary>Makes something of the equipment that is chosen in the bag, or hurries the smith.</summary>
    private void Forge()
    {
        if (Me!.GetPlayInfoData()!.mBlackSmith?.itemComposeEquipmentDst is { } made)
        {
            Bag.SendBlacksmithRequest(made.iItemID, 0, 0, enComposeEquipmenttype.enComposeEquipmenttype_Accelerate);
            return;
        }

        var source = ItemFactory.GetInstance().GetEquipItemByID(ItemId);
        var target = ItemFactory.GetInstance().GetEquipItemDic().FirstOrDefault(row => row.mNeedMaterial.Length > 0
            && (row.mEquipPart, row.mEquipType) == (source?.mEquipPart, source?.mEquipType));
        Bag.SendBlacksmithRequest(target?.mID ?? 0, EntryId.Place(_item), 0, enComposeEquipmenttype.enComposeEquipmenttype_Active);
    }

    private void Buy()
    {
        // Something to wear, or else to use, that the player can pay.
        var goods = ShopFactory.GetInstance().GetAllShopItemList().FindAll(row => row is { mbBuy: not 0, mItemType: 1 or 4 }
            && Cells.Triples(row.mShopCost).All(cost => GameManager.GetInstance().CheckMoney((enMonetaryUnitType)cost.Id, cost.Count)));
        if (goods.MaxBy(row => row.mItemType) is { } row)
        {
            Shop.SendBuyShopItemRequest(row.mID, 0, 1, row.mShopCost, Tell);
        }
    }

    private void Exchange()
    {
        if (ShopFactory.GetInstance().GetAllDiamondToGoldItemList() is [var offer, ..])
        {
            Shop.SendElementChangeItemRequest(offer.mID, enExchangeCommand.enExchange_DiamondToGold, 0, Tell);
        }
    }

    private void Tell(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase is null)
        {
            SampleTipsSgl.GetInstance().Open("Nothing was bought");
        }
        else
        {
            SampleTipsSgl.GetInstance().OpenGoodNews("Done");
        }
    }

    private void WithHero(Action<TankItemInfo> request)
    {
        if (TankSystem.GetTankItemInfoByUUID(_hero) is { } hero)
        {
            request(hero);
        }
    }

    private void Show(Actor me, PlayInfoData profile)
    {
        SetText("Gold", $"{profile.mGold:N0}");
        SetText("Diamonds", $"{profile.mDiamond:N0}");
        SetText("Steel", $"{profile.mIron:N0}");
        SetText("Wood", $"{profile.mSource:N0}");
        SetText("Name", profile.mName);
        SetText("Rank", $"Level {profile.mPlayerLevel}, {profile.mCapNum} cups");
        SetText("News", string.Join("   ", _news));

        var heroes = Heroes.GetTankItemInfoList(-1, -1);
        _hero = Heroes.GetTankItemInfo(_hero)?.mTankUUID ?? heroes.FirstOrDefault()?.mTankUUID ?? 0;
        Fill("Heroes", "HeroCard", heroes, (card, hero) =>
        {
            card.Get<Sprite>()!.Image = $"card_{(hero.mIsGet ? Qualities[Math.Clamp(hero.iCurQuilty, 0, 5)] : "grey")}";
            var labels = card.GetAllBelow<Label>();
            (labels[0].Text, labels[1].Text) = (NameOf(hero), $"{hero.iFightLv}");
            card.GetBelow<UITextureInfo>()!.SetDisplay(hero.mIcon);
            Choose(card, hero.mTankUUID == _hero, () => _hero = hero.mTankUUID);
        });
        Fill("Bag", "BagSlot", me.GetSubSystem<BagSystem>()!.GetItemInfoList(), (slot, item) =>
        {
            slot.Get<Sprite>()!.Image = $"slot_{Qualities[Math.Clamp(item.iQuilty, 0, 5)]}";
            slot.GetBelow<Label>()!.Text = $"{item.mOwnCount}";
            slot.GetBelow<UITextureInfo>()!.SetDisplay(item.mTextureIcon);
            Choose(slot, item.mUUID == _item, () => _item = item.mUUID);
        });
        ShowHero();
    }

    private void ShowHero()
    {
        if (Heroes.GetTankItemInfo(_hero) is not { } hero)
        {
            return;
        }

        var properties = hero.GetRole_Property_List()
            .Select(property => $"{property.Key}"["Pimm_Role_Property_".Length..] + $" {property.Value}")
            .ToList();
        SetText("Hero", NameOf(hero));
        SetText("Properties", string.Join('\n', properties.Take(5)));
        SetText("MoreProperties", string.Join('\n', properties.Skip(5)));
        Fill("Equipment", "Place", hero.mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer() ?? [], (slot, piece) =>
        {
            slot.Get<Sprite>()!.Image = piece.mEquipID > 0 ? $"slot_{Qualities[Math.Clamp(piece.mQuilty, 0, 5)]}" : "slot";
            slot.GetBelow<Label>()!.Text = piece.mEquipID > 0 ? $"+{piece.mFightValue}" : "";
            slot.GetBelow<UITextureInfo>()!.SetDisplay(Parts[slot.Index - 1]);
        });
    }

    private void Choose(SceneObject cell, bool isChosen, Action choose)
    {
        cell.Child("Chosen")!.Active = isChosen;
        cell.Get<Button>()!.Click.Add(_ =>
        {
            choose();
            _isNew = true;
        });
    }

    private void SetText(string name, string text) => Find(name).GetBelow<Label>()!.Text = text;

    private SceneObject Find(string name) => Object.GetAllBelow<Widget>(hidden: true).Find(widget => widget.Object.Name == name)!.Object;

    /// <summary>Makes a copy of the hidden cell for each entry.</summary>
    private void Fill<T>(string grid, string cell, List<T> entries, Action<SceneObject, T> show)
    {
        var place = Find(grid);
        var original = place.Child(cell)!;
        foreach (var old in place.Children.ToArray().Where(child => child != original))
        {
            old.Destroy();
        }

        foreach (var entry in entries)
        {
            var made = place.AddChild(original);
            made.Name = "Cell";
            made.Active = true;
            show(made, entry);
        }
    }
}
