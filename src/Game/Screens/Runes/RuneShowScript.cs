using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Runes;

/// <summary>A rune in detail.</summary>
public sealed class RuneShowScript : Component
{
    public UITextureInfo? mT;
    public Label? mName;
    public List<RuneZonePropTextScript> mPropTexts = [];

    private int mRuneId;

    /// <param name="runeId">0 shows the last one again.</param>
    public void RefreshUI(int runeId)
    {
        mRuneId = runeId > 0 ? runeId : mRuneId;
        if (RuneFactory.GetInstance().GetRuneItemByID(mRuneId) is not { } rune)
        {
            Log.Error(mRuneId < 1 ? "未知 runeId" : "Null loData");
            return;
        }

        mT.IfExists()?.SetDisplay(rune.mArtID);
        mName.IfExists()?.Text = LocManager.GetInstance().GetText(rune.mName);
        RuneZonePropTextScript.Fill(mPropTexts, mRuneId);
    }
}

/// <summary>What all runes of a page gain together.</summary>
public sealed class PageRuneTotalScript : Component
{
    public RunePagesScript? mRunePagesScript;
    public ScrollView? mSPanel;
    public Label? mLblSumLevel;
    public SceneObject? mGrid;

    /// <summary>Shown on an empty page.</summary>
    public SceneObject? mDes;

    public Template? mTxtPfb;

    public void RefreshUI(int pageId)
    {
        if (Own.Runes is not { } runes)
        {
            return;
        }

        mLblSumLevel.IfExists()?.Text = runes.GetSumLevel(pageId).ToString(CultureInfo.InvariantCulture);
        mGrid.IfExists()?.DestroyChildren();
        var properties = runes.GetRuneTotalProp(pageId);
        mDes.IfExists()?.Active = properties.Count == 0;
        foreach (var property in properties)
        {
            mTxtPfb?.Create(mGrid).Get<RuneZonePropTextScript>()?.SetDisplay(property);
        }

        mSPanel.IfExists()?.BackToStart();
    }

    public void Down() => mRunePagesScript.IfExists()?.OneKeyDown();

    public void OpenPackage() => mRunePagesScript.IfExists()?.RefreshRightSideUIBagMode();
}
