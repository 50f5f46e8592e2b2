using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>The box for every question and notice. <see cref="UIMessageBoxScript_new"/> is no newer one: it only offers chests.</summary>
public sealed class UIMessageBoxScript : Component
{
    private const int FindHeroesFirst = 1508;

    /// <summary>On the pair that leads to where there is more: for gold and for pieces.</summary>
    private const int WinGold = 561, Shop = 562, WinPieces = 586, OpenChests = 176;
    private const enLanguage MorePiecesNeeded = (enLanguage)563;

    /// <summary>Left, middle, right, the one with a price, and the pair that leads to where there is more.</summary>
    public List<SceneObject> mBtnArray = [];
    public List<Label> mBtnLabelArray = [];
    public List<Sprite> mBtnSpriteArray = [];
    public Label? mLabelCostBtn;

    public Label? mTitle;
    public SceneObject? mCloseBtnObj;
    public Motion? animator;

    /// <summary>Red for a question whose yes takes something away.</summary>
    public Sprite? mFrame;

    /// <summary>Fades the box out.</summary>
    public TweenAlpha? mLeaving;

    /// <summary>Keeps the player from answering a second time while the box fades.</summary>
    public SceneObject? mAnswered;
    public SceneObject? mBg;
    public SceneObject? mBg2;

    public SceneObject? mShowContext1;
    public Label? mContent;

    public SceneObject? mShowContext2;
    public UIHeadPortrait? mHeadPortrait;
    public Sprite? mSpriteSegment;
    public Label? mLabelSegment;
    public Sprite? mSpriteTeamSegment;
    public Label? mLabelTeamSegment;
    public Sprite? mSpriteSex;
    public Label? mLabelName;
    public Label? mLabelDes;

    public SceneObject? mShowContext3;
    public Label? mLabelContext3;
    public List<SceneObject> mCostArray = [];
    public List<Label> mCostLabelArray = [];
    public List<Sprite> mCostSpriteArray = [];
    public SceneObject? mArenaObj;
    public Label? mLabelArena;

    public Label? mLabelJumpLeft;
    public Label? mLabelJumpRight;
    public Sprite? mSpriteJumpRight;
    public Sprite? mSpriteJumpRightBox;

    private MessageBoxData _data = new();
    private OnEventCallBack? _callback;
    private string _getMoreText = "";
    private Color? _costColor;
    private string? _usualFrame;
    private bool _leadsToStage;

    private enum Slot
    {
        Left,
        Middle,
        Right,
        Cost,
        Jump,
    }

    [NotAValue]
    public enMessageGetMoreType GetMoreType { get; private set; }

    /// <summary>Closes the box that this script is in.</summary>
    [NotAValue]
    public Action Close { get; set; } = UIMessageBoxSgl.Hidden;

    public void Open(MessageBoxData data, OnEventCallBack? callback)
    {
        // Nothing of a get-more box may remain: its buttons never call anybody back.
        (GetMoreType, _getMoreText) = (enMessageGetMoreType.enType_Null, "");
        Refresh(data, callback ?? HandleOpenShop);
        animator.IfExists()?.Play("OpenWindow");
    }

    public void OpenGetMore(enMessageGetMoreType type, string btnstr)
    {
        (GetMoreType, _getMoreText) = (type, btnstr);
        Refresh(GetMore.Describe(type, MorePiecesNeeded), HandleOpenShop);
        animator.IfExists()?.Play("OpenWindow");
    }

    public void Refresh(MessageBoxData data, OnEventCallBack? callback)
    {
        (_data, _callback) = (data, callback);
        PutBack();
        Show(mCloseBtnObj, data.mShowClose);
        mTitle.IfExists()?.Text = data.mTitle;
        switch (data.mMessageBoxShowType)
        {
            case enMessageBoxShowType.enType_Common:
            case enMessageBoxShowType.enType_MapEdit:
                mContent.IfExists()?.Text = data.mContent;
                ShowOnly(mShowContext1);
                break;
            case enMessageBoxShowType.enType_Player:
                ShowPlayer();
                ShowOnly(mShowContext2);
                break;
            default:
                ShowCosts();
                break;
        }

        ShowButtons();
    }

    public void OnLeftBtnEvent() => _callback?.Invoke(enClickType.enType_NO);

    public void OnRightBtnEvent() => _callback?.Invoke(enClickType.enType_YES);

    public void OnMidBtnEvent()
    {
        if (_data.mMessageBoxType == enMessageBoxType.enType_OK)
        {
            if (_callback is null)
            {
                Close();
            }

            _callback?.Invoke(enClickType.enType_YES);
        }
        else if (_data.mMessageBoxType == enMessageBoxType.enType_CANCEL)
        {
            _callback?.Invoke(enClickType.enType_NO);
        }
    }

    public void OnCloseEvent() => Close();

    /// <summary>The box has had its answer and goes, unless it is opened again.</summary>
    public void Leave()
    {
        _data.mIsVoid = null;
        Show(mAnswered, true);
        mLeaving.IfExists()?.PlayForward();
    }

    /// <summary>Escape does what the player can do to get away: close the box, or say no.</summary>
    public void OnEscapeEvent()
    {
        if (_data.mShowClose)
        {
            OnCloseEvent();
        }
        else if (_data.mMessageBoxType is enMessageBoxType.enType_OK or enMessageBoxType.enType_CANCEL)
        {
            OnMidBtnEvent();
        }
        else
        {
            OnLeftBtnEvent();
        }
    }

    /// <summary>The right one of the pair that leads to where there is more.</summary>
    public void OnJumpRightEvent()
    {
        if (_leadsToStage)
        {
            JumpToPvp();
        }
        else
        {
            JumpToShop();
        }
    }

    public void JumpToShop() => HandleOpenShop(enClickType.enType_YES);

    /// <summary>To the battles, where gold and pieces are won.</summary>
    public void JumpToPvp()
    {
        // What comes next may be a question in this very box.
        Close();
        var heroes = Own.Heroes?.GetTankCardNum() ?? 0;
        if (GetMoreType == enMessageGetMoreType.enType_Gold && heroes < KnownNumbers.LineUpHeroes)
        {
            SampleTipsSgl.GetInstance().Open(LocManager.GetInstance().Format(FindHeroesFirst, KnownNumbers.LineUpHeroes));
        }
        else if (GetMoreType is enMessageGetMoreType.enType_Gold or enMessageGetMoreType.enType_Piece)
        {
            GoingAway.Ask(UIRootCacheManager.DoClear);
        }
    }

    protected override void EachFrame()
    {
        if (_data.mIsVoid?.Invoke() == true)
        {
            OnLeftBtnEvent();
        }
    }

    private void HandleOpenShop(enClickType enType)
    {
        Close();
        if (enType == enClickType.enType_YES && GetMoreType is not (enMessageGetMoreType.enType_Null or enMessageGetMoreType.enType_Chest))
        {
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_MAINTAP_SHOPTOBOTTOM, new EventArgs_MainTap_ChangeEnType(enType_HomeTap.enType_HomeTap_Shop, GetMoreType));
        }
    }

    /// <summary>A box that is used again shows nothing of what it said before.</summary>
    private void PutBack()
    {
        if (mAnswered.Exists() && mAnswered.Active)
        {
            mAnswered.Active = false;
            mLeaving.IfExists()?.PlayBackward();
        }

        var isMapEdit = _data.mMessageBoxShowType == enMessageBoxShowType.enType_MapEdit;
        Show(mBg, isMapEdit);
        Show(mBg2, !isMapEdit);
        if (mFrame.Exists())
        {
            _usualFrame ??= mFrame.Image;
            mFrame.Image = _data.mIsLoss ? "window_red" : _usualFrame;
        }

        mCostArray.ForEach(cost => Show(cost, false));
        Show(mArenaObj, false);
        ShowButton(Slot.Jump, false);
        if (mLabelCostBtn.Exists())
        {
            mLabelCostBtn.Color = _costColor ??= mLabelCostBtn.Color;
        }
    }

    private void ShowPlayer()
    {
        mHeadPortrait.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(_data.mHeadID));
        Tiers.Show(_data.mRank, mSpriteSegment, mLabelSegment);
        Tiers.ShowTeam(_data.mDanID, mSpriteTeamSegment, mLabelTeamSegment);
        mSpriteSex.IfExists()?.Image = _data.mIsMan ? "ico_nan" : "ico_nv";
        mLabelName.IfExists()?.Text = _data.mPlayerName;
        mLabelDes.IfExists()?.Text = _data.mContent;
    }

    private void ShowCosts()
    {
        mLabelContext3.IfExists()?.Text = _data.mContent;
        var costs = ItemFactory.GetInstance().CSVStringToItemList(_data.strCostXml ?? "");
        for (var i = 0; i < Math.Min(costs.Count, mCostArray.Count); i++)
        {
            Show(mCostArray[i], true);
            mCostLabelArray.ElementAtOrDefault(i).IfExists()?.Text = GameTool.Grouped(costs[i].Count);
            mCostSpriteArray.ElementAtOrDefault(i).IfExists()?.Image = costs[i].ID switch
            {
                Currencies.Diamonds => "ic_dem",
                Currencies.Cocoa => "ico_cocoa",
                Currencies.Wood => "ic_wood",
                Currencies.Energy => "ic_energy",
                _ => "ic_coins4",
            };
        }

        // Also without costs: the question itself is in there.
        ShowOnly(mShowContext3);
        if (_data.mMessageBoxShowType == enMessageBoxShowType.enType_Arena)
        {
            Show(mArenaObj, true);
            mLabelArena.IfExists()?.Text = _data.mArenaContent;
        }
    }

    private void ShowButtons()
    {
        switch (_data.mMessageBoxType)
        {
            case enMessageBoxType.enType_YES_NO or enMessageBoxType.enType_OK_CANCEL
                when GetMoreType is enMessageGetMoreType.enType_Gold or enMessageGetMoreType.enType_Piece:
                ShowButtons(Slot.Jump);
                ShowJumps();
                break;
            case enMessageBoxType.enType_YES_NO or enMessageBoxType.enType_OK_CANCEL:
                ShowButtons(Slot.Left, Slot.Right);
                Dress(Slot.Left, _data.mLeftBtnDes, _data.mIsLoss ? "btn_green" : "btn_red");
                Dress(Slot.Right, _data.mRightBtnDes, _data.mIsLoss ? "btn_red" : "btn_green");
                Answer(Slot.Left, _data.mIsLoss);
                Answer(Slot.Right, !_data.mIsLoss);
                break;
            case enMessageBoxType.enType_OK or enMessageBoxType.enType_CANCEL:
                ShowButtons(Slot.Middle);
                Dress(Slot.Middle, _data.mMidBtnDes, _data.mMessageBoxType == enMessageBoxType.enType_OK ? "btn_green" : "btn_red");
                break;
            case enMessageBoxType.enType_COST_CANCEL:
                ShowButtons(Slot.Left, Slot.Cost);
                Dress(Slot.Left, _data.mLeftBtnDes ?? Text((int)enLanguage.KEY_MESSAGEBOX_CANCEL), "btn_red");
                Dress(Slot.Cost, _data.mRightBtnDes, "btn_green");
                ShowPrice();
                break;
        }
    }

    private void ShowPrice()
    {
        if (mLabelCostBtn.Exists())
        {
            mLabelCostBtn.Text = GameTool.Grouped(_data.mCost);
            if (GameManager.GetInstance().GetActor()?.GetDiamond() < _data.mCost)
            {
                mLabelCostBtn.Color = GameTool.Missing;
            }
        }
    }

    private void ShowJumps()
    {
        var (left, right, icon) = (WinPieces, Text(OpenChests), (string?)null);
        if (GetMoreType == enMessageGetMoreType.enType_Gold)
        {
            (left, right, icon) = (WinGold, Text(Shop), "tabbar_ic_shop");
        }
        else if (_getMoreText.Split('#') is [{ Length: > 0 }, "0", var stage, ..])
        {
            var area = PVEFactory.GetInstance().PvELevelItem(Cells.Int(stage))?.mAreaName;
            (right, icon) = (area is { } name ? Text(name) : "", "ic_map");
        }

        _leadsToStage = icon == "ic_map";
        mLabelJumpLeft.IfExists()?.Text = Text(left);
        mLabelJumpRight.IfExists()?.Text = right;
        if (icon is not null)
        {
            mSpriteJumpRight.IfExists()?.Image = icon;
        }

        Show(mSpriteJumpRight.IfExists()?.Object, icon is not null);
        Show(mSpriteJumpRightBox.IfExists()?.Object, icon is null);
    }

    private void ShowButtons(params ReadOnlySpan<Slot> shown)
    {
        foreach (var slot in Enum.GetValues<Slot>())
        {
            ShowButton(slot, shown.Contains(slot));
        }
    }

    private void ShowButton(Slot slot, bool isShow) => Show(mBtnArray.ElementAtOrDefault((int)slot), isShow);

    private void Dress(Slot slot, string? text, string sprite)
    {
        mBtnLabelArray.ElementAtOrDefault((int)slot).IfExists()?.Text = text;
        mBtnSpriteArray.ElementAtOrDefault((int)slot).IfExists()?.Image = sprite;
    }

    /// <summary>Enter is for the green button, and takes nothing away.</summary>
    private void Answer(Slot slot, bool isToEnter) =>
        mBtnArray.ElementAtOrDefault((int)slot).IfExists()?.Get<HitArea>()?.Key = isToEnter ? Key.Enter : Key.None;

    private void ShowOnly(SceneObject? context)
    {
        Show(mShowContext1, context == mShowContext1);
        Show(mShowContext2, context == mShowContext2);
        Show(mShowContext3, context == mShowContext3);
    }

    private static void Show(SceneObject? item, bool isShow) => item.IfExists()?.Active = isShow;

    private static string? Text(int id) => LocManager.GetInstance().GetText(id);
}
