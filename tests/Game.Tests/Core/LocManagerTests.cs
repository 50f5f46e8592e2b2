using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Tests.Config;

namespace Pimm.Game.Tests.Core;

public sealed class LocManagerTests : TableTest
{
    public LocManagerTests()
    {
        Preferences.Set(LocalConstKey.LanguageType, 2);
        Load(
            ("Localization", "mID,mLanguage\n2,Texts\n7,Portuguese\n8,Nowhere"),
            ("Texts", "mID,mValue\n1,Yes\n2,No\n3,{0} of {1}\n4,{2"),
            ("Portuguese", "mID,mValue\n1,Sim"));
    }

    [Fact]
    public void Labels_change_their_language_while_they_are_shown()
    {
        var label = new SceneObject("label").Add<Label>();
        label.TextId = 1;
        var scripted = new SceneObject("scripted").Add<Label>();
        scripted.Object.Add<LocLabelScript>();
        var texts = LocManager.GetInstance();
        var heard = new List<(object?, string?)>();
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, args) => heard.Add((args, label.Text)));

        texts.SetLanguage(enLocalization.KEY_PT);
        texts.LanguageConfigChange(2, 7);
        Assert.Equal([(new EventArgs_LanguageConfigChangeInfo(2, 7), "Sim")], heard);
        Assert.Equal(("Sim", "Sim", "Yes", "No"), (scripted.Text, texts.GetText(1), texts.GetText(1, false), texts.GetText(2)));
        Assert.Equal("Portuguese", texts.GetCurLangStr());
    }

    [Fact]
    public void A_language_without_texts_speaks_English()
    {
        var texts = LocManager.GetInstance();
        texts.SetLanguage(enLocalization.KEY_SP);
        Assert.Equal("Yes", texts.GetText(enLanguage.KEY_YES));
        texts.SetLanguage((enLocalization)99);
        Assert.Equal(("No", "Texts"), (texts.GetText(2), texts.GetCurLangStr()));
    }

    [Fact]
    public void Formats_never_fail()
    {
        var texts = LocManager.GetInstance();
        Assert.Equal(["2 of 5", "{0} of {1}", "{2", "77"], [texts.Format(3, 2, 5), texts.Format(3, 2), texts.Format(4, 2, 3, 4), texts.Format(77, 1)]);
    }
}
