using System.Collections.Immutable;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>How to get something: what becomes what, by which way.</summary>
public sealed class ElementForConditionsScript : Component
{
    private const int TitleText = 1835;

    /// <summary>The way that needs no words.</summary>
    private const int PlainArrow = 2873;

    /// <summary>Where nodes and arrows of each chain stand, beginning with chains of two nodes. Longer ones turn back in a second row.</summary>
    private static readonly ImmutableArray<(Vector2[] Nodes, (int Arrow, Vector2 At)[] Arrows)> Layouts =
    [
        ([new(144.8f, -59), new(300, -59)], [(0, new(214.8f, -87.6f))]),
        ([new(76.6f, -59), new(217.8f, -59), new(359, -59)], [(0, new(146.6f, -87.6f)), (1, new(286.6f, -87.6f))]),
        (
            [new(0, -59), new(141.2f, -59), new(282.4f, -59), new(423.6f, -59)],
            [(0, new(70, -87.6f)), (1, new(210, -87.6f)), (2, new(352, -87.6f))]),
        (
            [new(76.6f, 0), new(217.8f, 0), new(359, 0), new(300, -104), new(144.8f, -104)],
            [(0, new(146.6f, -28.6f)), (1, new(286.6f, -28.6f)), (3, new(379.2f, -114.1f)), (4, new(214.8f, -134.6f))]),
        (
            [new(105.7f, 0), new(246.9f, 0), new(388.1f, 0), new(326.3f, -104), new(185.1f, -104), new(43.89f, -104)],
            [(0, new(175.7f, -28.59f)), (1, new(315.7f, -28.59f)), (3, new(402.1f, -120.6f)), (4, new(255.4f, -134.6f)), (5, new(109.4f, -134.6f))]),
        (
            [new(0, 0), new(141.2f, 0), new(282.4f, 0), new(423.6f, 0), new(353.4f, -104), new(212.2f, -104), new(71, -104)],
            [
                (0, new(70, -28.6f)), (1, new(210, -28.6f)), (2, new(352, -28.6f)),
                (3, new(432, -114.1f)), (4, new(282.5f, -134.6f)), (5, new(136.5f, -134.6f)),
            ]),
    ];

    public Label? mLabelTitle;
    public List<ElementForConditionsItemScript> mElementItems = [];
    public List<Label> mLabelProgresses = [];

    public void Open(int iFunctionID) => SetDisplay(iFunctionID);

    public void SetDisplay(int iFunctionID)
    {
        mLabelTitle.IfExists()?.Text = LocManager.GetInstance().GetText(TitleText);
        mElementItems.ForEach(static item => item.Object.Active = false);
        mLabelProgresses.ForEach(static arrow => arrow.Object.Active = false);
        var entries = Cells.List(PlayerFactory.GetInstance().GetFunctionOpenItem(iFunctionID)?.mTipsWindow ?? "");
        if (Layouts.ElementAtOrDefault((entries.Length / 2) - 1) is not { Nodes: { } nodes } layout)
        {
            return;
        }

        for (var i = 0; i < nodes.Length && 2 * i < entries.Length; i++)
        {
            SetItemValue(mElementItems.ElementAtOrDefault(i), entries[2 * i], nodes[i]);
        }

        for (var i = 0; i < layout.Arrows.Length; i++)
        {
            SetArrowValue(mLabelProgresses.ElementAtOrDefault(layout.Arrows[i].Arrow), entries[(2 * i) + 1], layout.Arrows[i].At);
        }
    }

    public void OnCloseClick() => ElementForConditionsSgl.PopHidden();

    private static void SetItemValue(ElementForConditionsItemScript? item, string strID, Vector2 vPos)
    {
        if (!item.Exists() || strID.Length == 0)
        {
            return;
        }

        var isFunction = strID[0] == '_';
        item.SetDisplay(isFunction, Cells.Int(isFunction ? strID[1..] : strID));
        item.Object.Active = true;
        item.Object.LocalPosition = new Vector3(vPos, 0);
    }

    private static void SetArrowValue(Label? item, string strID, Vector2 vPos)
    {
        if (!item.Exists())
        {
            return;
        }

        var text = Cells.Int(strID);
        item.Text = text == PlainArrow ? "" : LocManager.GetInstance().GetText(text);
        item.Object.LocalPosition = new Vector3(vPos, 0);
        item.Object.Active = true;
    }
}

[Screen("ElementForConditions", enFuncName.enFuncName_Pimm_ElementForConditions)]
public sealed class ElementForConditionsSgl : ScreenSgl<ElementForConditionsSgl, ElementForConditionsScript>
{
    public void Open(int iFunctionID) => Show()?.SetDisplay(iFunctionID);
}
