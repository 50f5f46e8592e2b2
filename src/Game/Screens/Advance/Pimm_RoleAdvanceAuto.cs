using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>All who can rise right now, each with those whom it takes. The player says who shall.</summary>
public sealed class Pimm_RoleAdvanceAuto : Component
{
    private const int Heroes = 731, Pimms = 732;

    public ZqGridScript? mRoot1;
    public Label? mDes;

    /// <summary>Rises with the first who is ticked.</summary>
    public Button? mUpBtn;

    private List<AdvanceRole[]> _groups = [];

    private IEnumerable<AdvanceRole[]> Ticked => mRoot1!.GetListData().OfType<Pimm_RoleAdvanceAutoItem>()
        .Where(row => row.GetChooseState()).Select(row => _groups[row.mRow]);

    public void SetDisPlay(List<AdvanceRole[]> groups)
    {
        _groups = groups;
        Object.Active = true;
        mDes.IfExists()?.Text = LocManager.GetInstance().GetText(groups[0][0] is AdvanceHero ? Heroes : Pimms);
        mRoot1.IfExists()?.SetCount(groups.Count, bResetMode: false);
        mRoot1.IfExists()?.ResetInitPos();
        ShowTicks();
    }

    public void OnUp()
    {
        Cancel();
        var ticked = Ticked.ToList();
        if (_groups[0][0] is AdvanceHero)
        {
            Pimm_RoleAdvanceConfirm.SendHeroes(ticked);
            return;
        }

        var island = TileMapEditorManager.GetInstance();
        var grown = ticked.Select(group => (AdvancePimm)group[0])
            .Where(pimm => island.CombinePimms(pimm.Element)).Select(pimm => (AdvancePimm)pimm.After(1)).ToList();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_HERO_QUILTY_REFRESH);
        AdvancePimm.Welcome(grown);
    }

    public void Cancel() => Object.Active = false;

    protected override void Created()
    {
        if (mRoot1.Exists())
        {
            mRoot1.onSetCell += cell => ((Pimm_RoleAdvanceAutoItem)cell).SetDisPlay(_groups[cell.mRow]);
            mRoot1.onCellClick += (_, _, row) =>
            {
                row.Get<Pimm_RoleAdvanceAutoItem>()?.OnUp();
                ShowTicks();
            };
        }
    }

    private void ShowTicks() => mUpBtn.IfExists()?.Usable = Ticked.Any();
}

/// <summary>One who can rise, in a list of those who can.</summary>
public sealed class Pimm_RoleAdvanceAutoItem : ZqBaseCellScript
{
    /// <summary>Who rises and whom it takes, and what becomes of them.</summary>
    public List<PrepareHeroItemScript> mRoot = [];
    public PrepareHeroItemScript? mResult;
    public Sprite? mCheck;

    private bool isChoose;

    public void SetDisPlay(AdvanceRole[] group)
    {
        for (var i = 0; i < mRoot.Count; i++)
        {
            mRoot[i].Object.Active = i < group.Length;
            if (i < group.Length)
            {
                group[i].ShowIn(mRoot[i]);
            }
        }

        if (mResult.Exists())
        {
            group[0].After(1).ShowIn(mResult);
        }

        isChoose = false;
        OnUp();
    }

    public void OnUp()
    {
        isChoose = !isChoose;
        mCheck.IfExists()?.Image = isChoose ? "checkbox_on" : "checkbox";
    }

    public bool GetChooseState() => isChoose;

    /// <summary>Who touches somebody in the row means the row.</summary>
    protected override void Created()
    {
        base.Created();
        foreach (var role in mRoot.Append(mResult))
        {
            role.IfExists()?.Object.Get<HitArea>()?.Enabled = false;
        }
    }
}
