using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Rooms;

/// <summary>The seats of one side of a room.</summary>
public sealed class UIOnBattleInfo : Component
{
    public Label? mTitle;
    public UIOnBattleInfoItem[] mOnBattleInfoItemArray = [];

    /// <param name="isVersus">Two sides meet, so the list has a title.</param>
    public void SetDisplay(bool isVersus, List<BattlePlayerItem>? seats, bool isLeft)
    {
        if (isVersus)
        {
            mTitle.IfExists()?.Text = LocManager.GetInstance().GetText(isLeft ? enLanguage.KEY_A_TEAM : enLanguage.KEY_B_TEAM);
        }

        if (seats is not null)
        {
            for (var i = 0; i < mOnBattleInfoItemArray.Length; i++)
            {
                mOnBattleInfoItemArray[i].SetDisplay(i < seats.Count ? seats[i] : new BattlePlayerItem { mIndex = i + 1 });
            }
        }
    }
}
