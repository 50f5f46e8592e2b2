using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Settings;

/// <summary>The help: a title for each subject, which opens to show what there is to know.</summary>
public sealed class DraskInfoScript : Component
{
    /// <summary>Arranges the entries, so that those below make room for an open one.</summary>
    public SceneObject? mGrid;

    public Template? mItem;

    /// <param name="isMessege">False empties the page.</param>
    public void SetDisplay(bool isMessege)
    {
        if (!mGrid.Exists())
        {
            return;
        }

        mGrid.DestroyChildren();
        if (isMessege)
        {
            var texts = LocManager.GetInstance();
            foreach (var subject in HelpInforFactory.GetInstance().GetAllHelpInforItemList())
            {
                mItem?.Create(mGrid)?.Get<DraskInfoItemScript>()?.SetDisplay(texts.GetText(subject.mTitle), texts.GetText(subject.mContent));
            }
        }
    }
}

/// <summary>One subject of the help.</summary>
public sealed class DraskInfoItemScript : Component
{
    public Label? mLabelTitle;
    public Label? mLabelInfo;

    /// <summary>Around the text, as high as it needs.</summary>
    public SceneObject? mBg2;

    public SceneObject? mArrow;

    private bool isOpen;

    public void SetDisplay(string? title, string? info)
    {
        mLabelTitle.IfExists()?.Text = title;
        mLabelInfo.IfExists()?.Text = info;
        SetOpenData();
    }

    public void Click()
    {
        isOpen = !isOpen;
        SetOpenData();
    }

    private void SetOpenData()
    {
        mBg2.IfExists()?.Active = isOpen;
        mArrow.IfExists()?.LocalAngles = new Vector3(0, 0, isOpen ? -90 : 0);
    }
}
