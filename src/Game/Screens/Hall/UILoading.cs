using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Hall;

/// <summary>Covers the way into a battle, with a tip to read.</summary>
public sealed class UILoading : Component
{
    private const int Tips = 9;

    public Label? mTips;
    public Label? mVersion;

    /// <summary>Picks a new tip. Others repeat the last one.</summary>
    public bool mIsLogin = true;

    public void SetDisplay()
    {
        Object.Active = true;
        var texts = LocManager.GetInstance();
        if (mIsLogin)
        {
            GameManager.GetInstance().iLoadTextIndex = Chance.Range(0, Tips);
        }

        mTips.IfExists()?.Text = texts.GetText((int)enLanguage.KEY_SSO_TIPS_0 + GameManager.GetInstance().iLoadTextIndex);
        mVersion.IfExists()?.Text = $"{texts.GetText(enLanguage.KEY_VERSION)} {BuildSystemConfig.BUILD_VERSION}";
    }

    protected override void FirstFrame() => SetDisplay();
}
