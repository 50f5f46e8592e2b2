namespace Pimm.Engine.Ui;

/// <summary>Holds a widget to the player's hand, which pictures follow at once and the game only with its next frame.</summary>
internal interface ICarrier
{
    /// <summary>Interface units from where the game has the widget to where the hand is.</summary>
    Vector2 Ahead { get; }
}
