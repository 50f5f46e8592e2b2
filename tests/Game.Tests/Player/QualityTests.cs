using Pimm.Game.Config;
using Pimm.Game.Tests.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Player;

public sealed class QualityTests : TableTest
{
    [Fact]
    public void Qualities_and_equipment_have_names()
    {
        Load(("Texts", "mID,mValue\n1771,green\n1772,blue\n1773,purple\n1774,orange\n1775,red\n2415,axe\n1458,ring"));
        Assert.Equal(
            ["red", "green", "blue", "blue+", "purple", "purple+", "orange", "orange+", "red"],
            Enumerable.Range(0, 9).Select(GameTool.GetQualityName));
        Assert.Equal("axe", GameTool.GetEquipTypeDes(Pimm_Role_Tendency.Pimm_Role_Property_Power, EquipPartType.EquipPartType_Weapon));
        Assert.Equal("", GameTool.GetEquipTypeDes(Pimm_Role_Tendency.Pimm_Role_Property_All, EquipPartType.EquipPartType_Weapon));
        Assert.Equal("ring", GameTool.GetEquipTypeDes(Pimm_Role_Tendency.Pimm_Role_Property_All, EquipPartType.EquipPartType_Treasure));
    }
}
