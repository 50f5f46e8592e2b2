using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Rooms;

/// <summary>Something that players can put onto the battle fields that they draw, or the bin, which takes away.</summary>
public sealed class PieceCell : Component
{
    private const int Water = 2;

    public SceneObject? mModel;
    public SceneObject? mPond;
    public SceneObject? mBin;
    public SceneObject? mChosen;

    /// <summary>How many are left.</summary>
    public Label? mCount;

    /// <summary>Stands there until the player's home brings the piece.</summary>
    public SceneObject? mLock;
    public Label? mHome;

    private Action<int>? _click;

    /// <summary>The block; 0 for the bin.</summary>
    public int Piece { get; private set; }

    /// <param name="home">The level of the home that brings the piece; 0 if the player has that.</param>
    /// <param name="click">Told the piece.</param>
    public void SetDisplay(int piece, int home, Action<int> click)
    {
        (Piece, _click, Object.Name) = (piece, click, $"Piece{piece}");
        mBin.IfExists()?.Active = piece == 0;
        mPond.IfExists()?.Active = piece == Water;
        mPond.IfExists()?.Get<Widget>()?.Grey = home > 0;
        mLock.IfExists()?.Active = home > 0;
        mHome.IfExists()?.Text = $"{home}";
        if (piece > 0 && mModel.Exists() && Templates.Create($"Block{piece}", Templates.Create("ShownBlock", mModel)?.Child("Turn")) is { } model)
        {
            var shapes = model.GetAllBelow<Model>();
            model.LocalScale /= shapes.Select(static shape => shape.Mesh?.Size.Y ?? 0).Append(1).Max();
            shapes.ForEach(shape => shape.Material.Grey = home > 0 ? 1 : 0);
            mModel.SetLayerBelow(mModel.Layer);
        }
    }

    public void Show(bool isChosen, int left)
    {
        mChosen.IfExists()?.Active = isChosen;
        mCount.IfExists()?.Text = Piece == 0 || mLock.IfExists()?.Active == true ? "" : $"{left}";
    }

    public void OnClick() => _click?.Invoke(Piece);
}
