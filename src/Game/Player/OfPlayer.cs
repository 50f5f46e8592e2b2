namespace Pimm.Game.Player;

/// <summary>
/// A static that speaks of the player who is logged in. It outlives scenes and lost connections, as the <see cref="Actor"/> does, and
/// begins anew with another player.
/// </summary>
/// <example><code>private static readonly OfPlayer&lt;List&lt;int&gt;&gt; Waiting = new(() => []);</code></example>
public sealed class OfPlayer<T>
{
    private readonly Func<T> _first;
    private readonly Static<(Actor? Player, T Value)> _kept;

    public OfPlayer(Func<T> first)
    {
        _first = first;
        _kept = new(() => (null, first()));
    }

    public T Value
    {
        get
        {
            var player = GameManager.GetInstance().GetActor();
            if (_kept.Value.Player != player)
            {
                _kept.Value = (player, _first());
            }

            return _kept.Value.Value;
        }

        set => _kept.Value = (GameManager.GetInstance().GetActor(), value);
    }
}
