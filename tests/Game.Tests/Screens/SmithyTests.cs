using System.Globalization;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Smithy;
using Pimm.Game.Tests.Base;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

/// <summary>What the harbour offers to those who have come far: the smithy and the tower of harmony.</summary>
public sealed class SmithyTests : IslandJourney
{
    private readonly ServerClock _clock = new();

    private static BagSystem Bag => Own.Bag!;

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void The_smith_takes_his_time_or_diamonds_and_hands_over_one_piece()
    {
        const int Fine = 3003, Grand = 3004;
        Enter(enFunctionOpen.KEY_FUNCTION_IRON_SMITHY);
        var (fine, grand) = (Count(Fine), Count(Grand));

        // Without a piece to begin with he asks for one.
        Play("click BtnForge");
        Assert.True(World.First<Pimm_BlackSmith>()!.mMaterialEquipObj!.Active);
        World.First<Pimm_BlackSmith>()!.OnMaterialEquipCloseClick();
        Begin();
        Assert.Equal((fine - 1, grand), (Count(Fine), Count(Grand)));

        // Whoever taps on hasn't asked him to hurry.
        var diamonds = Profile.mDiamond;
        for (var tap = 0; tap < 6; tap++)
        {
            Play("click BtnForge");
            Play("wait 0.3");
        }

        Assert.Equal(diamonds, Profile.mDiamond);

        // He works on while the player is elsewhere.
        Play("click BtnBack");
        Until(() => !Pimm_BlackSmithSgl.HasInstance());
        Pimm_BlackSmithSgl.GetInstance().Open();
        Until(() => World.First<Pimm_BlackSmith>()!.mLabelSpeedUpCost!.Text == "20");
        Play("click BtnForge");
        Until(() => Count(Grand) == grand + 1);
        Assert.Equal(diamonds - 20, Profile.mDiamond);
        UIRewardsShowSgl.PopHidden();

        // The next one is not hurried.
        Play("click TabAgility");
        Begin();
        _clock.Ahead = System.TimeSpan.FromHours(2);
        Own.Heroes!.SendQueryAssetsRequest();
        Until(() => Profile.mBlackSmith!.iComposeEquipmentLeft == 0);
        diamonds = Profile.mDiamond;
        Play("click BtnForge");
        Until(() => Profile.mBlackSmith!.itemComposeEquipmentDst is null);
        Assert.Equal(diamonds, Profile.mDiamond);

        void Begin()
        {
            var screen = World.First<Pimm_BlackSmith>()!;
            Play("click Source");
            screen.mMaterialEquipGrid!.GetData(0)!.OnClick();
            Play("click BtnForge");
            Until(() => Profile.mBlackSmith?.itemComposeEquipmentDst is not null);
        }

        static int Count(int piece) => Bag.GetItemInfoList().Where(item => item.mID == piece).Sum(item => item.mOwnCount);
    }

    [Fact]
    public void A_weaker_hero_takes_the_level_of_the_fifth_until_it_leaves_and_its_place_rests()
    {
        Enter(enFunctionOpen.KEY_FUNCTION_RESONANCE);
        var screen = World.First<Pimm_RoleResonate>()!;
        Touch(0);
        screen.mChoosePanel!.mHeroGrid!.GetData(0)!.OnClick();
        Until(() => Profile.mTankResonateList[0].iTankUUID > 0);
        var hero = TankSystem.GetTankItemInfoByUUID(Profile.mTankResonateList[0].iTankUUID)!;
        Assert.True(hero.mIsResonate);
        Assert.True(hero.mResonateLevel >= hero.iHealthLv);

        Play("click BtnOk");
        Touch(0);
        Play("click BtnRemove");
        Until(() => Profile.mTankResonateList[0].iTankUUID == 0);

        // Some seconds may have gone by until the server's answer was there.
        Assert.InRange(TimeSpan.Parse(Place(0).mLabelLeftTime!.Text!, CultureInfo.InvariantCulture), TimeSpan.FromMinutes(239), TimeSpan.FromHours(4));

        // Nobody has to wait who pays for it.
        var diamonds = Profile.mDiamond;
        Touch(0);
        World.First<UIMessageBoxScript>()!.OnRightBtnEvent();
        Until(() => Place(0).GetResonateItemType() == enResonateItemType.enResonate_Up);
        Assert.Equal(diamonds - 40, Profile.mDiamond);

        ResonateItemScript Place(int index) => (ResonateItemScript)screen.mHeroGrid!.GetData(index)!;

        void Touch(int index) => Place(index).OnClick();
    }

    [Fact]
    public void The_forge_takes_a_piece_one_level_higher_with_what_lies_in_the_bag()
    {
        const int FineCannon = 3003;
        Enter(enFunctionOpen.KEY_FUNCTION_EQUIP);
        var heroes = Own.Heroes!;
        var hero = heroes.GetOwnedHeroes().First(hero => TankFactory.GetInstance().GetTankItem(hero.mTankID)!.mTendency == 1).mTankUUID;
        EquipSystem.SendWearEquipRequest(hero, Bag.GetItemInfo(FineCannon)!.mUUID, 0, 0, enEquipmentActionType.enEquipmentActionType_Normal, 0, 0);
        Until(() => Piece().mEquipID == FineCannon);
        Until(() => !UINetTipsSgl.HasInstance());

        // What a hero wears doesn't burn by mistake.
        Doors.Ask(enFunctionOpen.KEY_FUNCTION_IRON_SMITHY);
        Burn("No", "Into the fire with");
        UIRootCacheManager.GetInstance().Initlize();

        Pimm_EquipDetailSgl.GetInstance().Open(Piece(), hero, 0);
        Play("click BtnForge");
        var forge = World.First<Pimm_EquipForge>()!;
        var gold = Profile.mGold;
        Until(() =>
        {
            // News for the hall can still come in between, and then the player chooses again.
            if (Piece().mLevel == 0 && !UINetTipsSgl.HasInstance())
            {
                forge.OnOnceForgeClick();
                forge.OnForgeClick();
            }

            return Piece().mLevel == 1;
        });
        Assert.True(Profile.mGold < gold);

        // Fine pieces aren't melted by mistake.
        forge.mEquipGrid!.GetListData().Find(cell => ((Pimm_EquipForgeItem)cell).mBagItem!.mDate?.mID == FineCannon + 1)!.OnCellOnClick();
        forge.OnForgeClick();
        Assert.True(UIMessageBoxSgl.HasInstance());

        // Nor are stars burned.
        UIMessageBoxSgl.PopHidden();
        UIRootCacheManager.GetInstance().Initlize();
        Doors.Ask(enFunctionOpen.KEY_FUNCTION_IRON_SMITHY);
        Burn("No", "Its stars will be gone: 1.");
        Host.Frames(30);
        Assert.Equal(FineCannon, Piece().mEquipID);
        Burn("Yes", "Its stars will be gone: 1.");
        Until(() => Piece().mEquipID == 0);
        Assert.Equal(FineCannon, Profile.mBlackSmith!.itemComposeEquipmentSrc!.iItemID);

        void Burn(string answer, string question)
        {
            Play("click Source");
            World.First<Pimm_BlackSmith>()!.mMaterialEquipGrid!.GetListData()
                .Single(cell => ((Pimm_EquipItem)cell).GetEquipInfo()!.mOwnerUUID == hero).OnClick();
            Play($"""
                click BtnForge
                expect MessageBox "wears it."
                expect MessageBox "{question}"
                click "{answer}"
                wait no MessageBox
                """);
        }

        EquipInfo Piece() => EquipSystem.GetEquipByPos(0, hero)!;
    }

    [Fact]
    public void Whoever_taps_on_after_the_last_key_to_a_harbour_box_pays_no_diamonds()
    {
        Enter(enFunctionOpen.KEY_FUNCTION_EXOTIC);
        Own.Shop!.SendBuyShopItemRequest(KnownNumbers.BoxForKey, 0, Bag.GetSameItemCount(KnownNumbers.HarbourKey) - 1, "");
        LookInside();
        var diamonds = Profile.mDiamond;
        Play("click BtnBox");
        Play("click BtnOne");
        LookInside();
        for (var tap = 0; tap < 4; tap++)
        {
            Play("click BtnOne");
            Play("wait 0.6");
        }

        Assert.Equal((0, diamonds), (Bag.GetSameItemCount(KnownNumbers.HarbourKey), Profile.mDiamond));
        Play("wait 1");
        Play("click BtnOne");
        Until(() => Profile.mDiamond < diamonds);

        void LookInside()
        {
            Play("click RewardBox/BtnBack");
            Play("wait no RewardBox");
        }
    }

    private void Enter(enFunctionOpen place)
    {
        StartRich(_clock);
        Play("wait BtnBattle");
        Doors.Ask(place);
    }
}
