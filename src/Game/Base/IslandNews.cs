using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>What the player hears of his island, one after the other. Over other screens nobody would know what it is about, so it waits.</summary>
public sealed class IslandNews : Component
{
    private const float SecondsToRead = 1.5f;

    private readonly Queue<string> _news = [];

    /// <summary>How long the first of them has been there; below 0 it is still to come.</summary>
    private float _seen = -1;

    public void Tell(string news) => _news.Enqueue(news);

    protected override void EachFrame()
    {
        if (!_news.TryPeek(out var news))
        {
            return;
        }

        var isFree = UIRootCacheManager.GetInstance().Peek() is null;
        if (_seen < 0)
        {
            if (isFree && SampleTipsSgl.Text is null)
            {
                _seen = 0;
                Feedback.GoodNews(news);
            }
        }
        else if (isFree && SampleTipsSgl.Text == news)
        {
            _seen += Clock.RealFrameTime;
        }
        else
        {
            // Its time is over, or the player has gone elsewhere.
            SampleTipsSgl.TakeBack(news);
            if (_seen >= SecondsToRead)
            {
                _news.Dequeue();
            }

            _seen = -1;
        }
    }
}
