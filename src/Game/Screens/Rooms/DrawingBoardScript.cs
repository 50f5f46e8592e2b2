using System.Text;
using Pimm.Core;
using Pimm.Core.Bundles;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Game.Screens.Rooms;

/// <summary>
/// Where players draw a battle field of their own: the pointer lays down what they have chosen, and the right button takes away. The
/// field stands in the world, as it does in battles.
/// </summary>
public sealed class DrawingBoardScript : Component
{
    private const RoomGameRule Rule = RoomGameRule.enRoomGameRule_DIYChampionship;
    private const int RemoveAll = 1380, ChangesGetLost = 1384, LeaveWithoutSaving = 1391, OnlyLawnStays = 95204, FromHome = 95205;

    /// <summary>Where the drawing lies on the map, which has the homes around it.</summary>
    private const int Left = 1, Top = 3;

    private const int LongestMap = 64 * 1024;

    public Template? mCell;
    public SceneObject? mPieces;

    /// <summary>Says that tanks don't get through.</summary>
    public SceneObject? mFault;

    /// <summary>How to draw, for whoever hasn't begun.</summary>
    public SceneObject? mHint;

    public Button? mClear;
    public Button? mCancel;
    public Button? mSave;

    /// <summary>Takes the place of the one before, once the field is saved.</summary>
    public SceneObject? mFight;

    /// <summary>Where the field lies in the world, away from everything else.</summary>
    public Vector3 mOrigin;

    private readonly IReadOnlyDictionary<int, Rows.FieldItem> _pieces = BundleTables.Now.Rows<Rows.FieldItem>();
    private readonly List<PieceCell> _cells = [];
    private readonly FieldSketch _sketch;
    private SceneObject? _field;
    private TileMap? _map;
    private int _home, _piece;

    /// <summary>The server has told what was drawn before.</summary>
    private bool _isLoaded;

    /// <summary>What is on its way to the server. Each answer is for the first.</summary>
    private readonly Queue<int[]> _sent = [];

    private bool _isPressed;

    /// <summary>The tile that the pointer has come to; null if it was pressed elsewhere.</summary>
    private (int Column, int Row)? _last;

    public DrawingBoardScript() => _sketch = new(_pieces);

    /// <param name="home">The level of the player's home, which says what there is to draw with.</param>
    public void Open(int home)
    {
        _field = Templates.Create("DrawnField");
        _field.IfExists()?.Position = mOrigin;
        Templates.Create("Terrain1009", _field);
        _map = _field.IfExists()?.GetBelow<TileMap>();
        OfferPieces(home);
        _piece = _pieces.Keys.FirstOrDefault();
        Show();
        Ask();
    }

    public void OnClearClick() => Question.Ask(
        LocManager.GetInstance().GetText(OnlyLawnStays),
        () =>
        {
            _sketch.Clear();
            Show();
        },
        isLoss: true,
        RemoveAll,
        frame: enMessageBoxShowType.enType_MapEdit);

    public void OnCancelClick() => GiveUpChanges(() =>
    {
        _sketch.GoBack();
        Show();
    });

    public void OnSaveClick()
    {
        var field = _sketch.Copy;
        _sent.Enqueue(field);
        var text = string.Join('\n', field.Chunk(FieldRules.Size).Select(row => string.Join(',', row)));
        PBNetworkWrapper.SendData(new()
        {
            iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP,
            csSavePlayerDIYMap = new()
            {
                iIndex = KnownNumbers.BlockLayer,
                stPlayerMap = new() { strMap = ZipHelper.Compress(Encoding.UTF8.GetBytes(text)), iGameRule = Rule },
            },
        });
    }

    /// <summary>Opens a room for a battle on this very field.</summary>
    public void OnFightClick() => UICreateGame.Create(
        Rule, SceneFactory.GetInstance().GetSceneItemListByType((int)Rule).FirstOrDefault()?.mID ?? 0, UICreateGameSgl.OwnCode);

    public void OnCloseClick() => Leave(DrawingBoardSgl.PopHidden, null);

    protected override void Created()
    {
        this.Listen(OnRecvPackage);
        this.Listen(GlobalEventDef.EVENT_LOAD_BASE, OnHome);
        GoingAway.Unsaved = Leave;
    }

    protected override void SwitchedOn() => _field.IfExists()?.Active = true;

    protected override void SwitchedOff() => _field.IfExists()?.Active = false;

    protected override void Destroyed()
    {
        _field.IfExists()?.Destroy();
        GoingAway.Unsaved = GoingAway.Unsaved == Leave ? null : GoingAway.Unsaved;
    }

    protected override void EachFrame()
    {
        var isRight = Pointer.IsRightDown;
        var wasPressed = _isPressed;
        _isPressed = isRight || Pointer.IsHeld || Pointer.WasPressed;
        if (!_isPressed || !_isLoaded)
        {
            return;
        }

        if (!wasPressed)
        {
            _last = Interface.AreaAt(Pointer.Position) is null ? TileAt(Pointer.Position) : null;
        }

        if (_last is { } from && TileAt(Pointer.Position) is { } to && (!wasPressed || from != to))
        {
            Draw(from, to, isRight ? 0 : _piece);
            _last = to;
        }
    }

    private static void GiveUpChanges(Action onYes, Action? onNo = null) => Question.Ask(
        LocManager.GetInstance().GetText(ChangesGetLost), onYes, isLoss: true, LeaveWithoutSaving, frame: enMessageBoxShowType.enType_MapEdit, onNo: onNo);

    /// <summary>Somewhere else the player would lose what he hasn't saved, so he is asked first.</summary>
    private void Leave(Action go, Action? stay)
    {
        if (_sketch.IsSaved)
        {
            go();
        }
        else
        {
            GiveUpChanges(go, stay);
        }
    }

    private static void Ask() => PBNetworkWrapper.SendData(new()
    {
        iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP,
        csQueryPlayerDIYMap = new() { iGameRule = Rule, strQueryUUID = Preferences.GetString(LocalConstKey.UserUUID) },
    });

    private void OfferPieces(int home)
    {
        _home = home;
        _cells.ForEach(static cell => cell.Object.Destroy());
        _cells.Clear();
        foreach (var piece in _pieces.Keys.Append(0))
        {
            if (mCell?.Create(mPieces)?.Get<PieceCell>() is { } cell)
            {
                cell.SetDisplay(piece, HomeFor(piece) > home ? HomeFor(piece) : 0, Choose);
                _cells.Add(cell);
            }
        }
    }

    /// <summary>Whoever comes here at once is faster than his island.</summary>
    private void OnHome(int iEventID, object? args)
    {
        if (args is EventArgs_LoadBase home)
        {
            OfferPieces(home.base_lv);
            ShowPieces();
        }
    }

    private int HomeFor(int piece) => _pieces.GetValueOrDefault(piece)?.mHome ?? 0;

    private void OnRecvPackage(SCMessage msg)
    {
        switch (msg)
        {
            case { scQueryPlayerDIYMap: { iGameRule: Rule, lstPlayerMap: { Count: > KnownNumbers.BlockLayer } layers } } when !_isLoaded:
                Load(layers[KnownNumbers.BlockLayer].strMap);
                break;

            case { scSavePlayerDIYMap: { iGameRule: Rule, iResult: var fault } } when _sent.TryDequeue(out var field):
                if (fault == 0)
                {
                    _sketch.Keep(field);
                    Show();
                }
                else
                {
                    Feedback.Warn();
                }

                break;

            // A line was lost, and with it whatever was on its way: the field may not have come yet, and a save is never answered.
            case { iCmd: GAMECMD.CMD_RS_AUTH, scAuth.iResult: 0 }:
                _sent.Clear();
                if (!_isLoaded)
                {
                    Ask();
                }

                break;
        }
    }

    private void Load(byte[] packed)
    {
        int[] tiles = [.. TileMap.DecodeStringToMapInfo(Encoding.UTF8.GetString(ZipHelper.Decompress(packed, LongestMap))).SelectMany(static row => row)];
        if (tiles.Length == FieldRules.TileCount)
        {
            _isLoaded = true;
            _sketch.Keep(tiles);
            _sketch.GoBack();
            Show();
        }
    }

    private void Choose(int piece)
    {
        if (HomeFor(piece) > _home)
        {
            Feedback.Warn(LocManager.GetInstance().Format(FromHome, HomeFor(piece)));
            return;
        }

        _piece = piece;
        ShowPieces();
    }

    /// <summary>The tile of the drawing that is seen at a point of the screen. It can be beyond the edges.</summary>
    private (int Column, int Row)? TileAt(Vector2 point)
    {
        if (_field.IfExists()?.GetBelow<Camera>()?.ScreenToRay(point) is not { Direction.Y: < 0 } ray || !_map.Exists())
        {
            return null;
        }

        var (column, row) = _map.TileAt(ray.At(-ray.Start.Y / ray.Direction.Y));
        return (column - Left, row - Top);
    }

    /// <summary>A fast hand skips tiles, so all between two places get the piece.</summary>
    private void Draw((int Column, int Row) from, (int Column, int Row) to, int piece)
    {
        var steps = Math.Max(Math.Max(Math.Abs(to.Column - from.Column), Math.Abs(to.Row - from.Row)), 1);
        for (var step = 0; step <= steps; step++)
        {
            var part = step / (float)steps;
            _sketch.Put((int)MathF.Round(float.Lerp(from.Column, to.Column, part)), (int)MathF.Round(float.Lerp(from.Row, to.Row, part)), piece);
        }

        Show();
    }

    private void Show()
    {
        if (_map.Exists())
        {
            for (var row = 0; row < FieldRules.Size; row++)
            {
                for (var column = 0; column < FieldRules.Size; column++)
                {
                    _map.Put(column + Left, row + Top, _sketch[column, row]);
                }
            }

            _field.IfExists()?.GetBelow<DrawnLand>()?.Show(_map);
        }

        var (hasWay, isSaved, isLawn) = (_sketch.HasWay, _sketch.IsSaved, _sketch.IsLawn);
        mFault.IfExists()?.Active = !hasWay;
        mHint.IfExists()?.Active = _isLoaded && isLawn;
        mClear.IfExists()?.Usable = !isLawn;
        mCancel.IfExists()?.Usable = !isSaved;
        mSave.IfExists()?.Usable = hasWay && !isSaved;
        var canFight = _isLoaded && isSaved && !isLawn;
        mSave.IfExists()?.Object.Active = !canFight;
        mFight.IfExists()?.Active = canFight;
        ShowPieces();
    }

    private void ShowPieces() => _cells.ForEach(cell => cell.Show(cell.Piece == _piece, _sketch.LeftOf(cell.Piece)));
}

[Screen("DrawingBoard", enFuncName.enFuncName_DrawingBoard, hidesBottom: true)]
public sealed class DrawingBoardSgl : ScreenSgl<DrawingBoardSgl, DrawingBoardScript>
{
    private const int OpensAtLevel = 2335;

    /// <summary>For players who may draw; all others hear when they may.</summary>
    public void Enter()
    {
        var level = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_EDITMAP_UNLOCKLEVEL);
        if (Own.Info?.mPlayerLevel < level)
        {
            Feedback.Warn(LocManager.GetInstance().Format(OpensAtLevel, level));
            return;
        }

        Show()?.Open(TileMapEditorManager.GetInstanceWithoutCreate()?.BaseHandler.IfExists()?.BaseParam.base_lv ?? 0);
    }
}
