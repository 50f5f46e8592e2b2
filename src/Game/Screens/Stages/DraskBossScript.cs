using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Stages;

/// <summary>All bosses of the world map side by side.</summary>
public sealed class DraskBossScript : ZqSingleton<DraskBossScript>
{
    public SceneObject? mGrid;
    public Template? mBossItem;
    public UIProperty? mProperty;

    public void Open()
    {
        mProperty.IfExists()?.SetDisplay();
        if (!mGrid.Exists())
        {
            return;
        }

        mGrid.DestroyChildren();
        foreach (var boss in PVEFactory.GetInstance().GetPvELevelItemByType((int)enPVEType.emPVEBoss))
        {
            mBossItem?.Create(mGrid)?.Get<DraskMapStageInfoScript>()?.Open(boss.mID, 0, isBoss: true, isView: false);
        }
    }

    public void OnCloseClick() => DraskBossSgl.PopHidden();

    public void OnGetMoreGoldClick() => OpenShop(enMessageGetMoreType.enType_Gold);

    public void OnGetMoreDiomondClick() => OpenShop(enMessageGetMoreType.enType_Diamond);

    private static void OpenShop(enMessageGetMoreType page) => GlobalEventManager.GetInstance().SetEvent(
        GlobalEventDef.EVENT_MAINTAP_SHOPTOBOTTOM, new EventArgs_MainTap_ChangeEnType(enType_HomeTap.enType_HomeTap_Shop, page));
}

[Screen("DraskBoss", enFuncName.enFuncName_DraskBoss, hidesBottom: true)]
public sealed class DraskBossSgl : ScreenSgl<DraskBossSgl, DraskBossScript>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_BOSSES)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
