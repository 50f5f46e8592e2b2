using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Name and level below the picture of a hero, for screens whose pictures say neither.</summary>
public sealed class DraskCardInfoScript : Component
{
    public Label? mName;
    public Label? mLevel;

    public void SetDisplay(string name, int level)
    {
        mName.IfExists()?.Text = name;
        mLevel.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_RESULTV2_LEVELDES, level);
    }
}
