using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>What the player hears of his island, one after the other. Over other screens nobody would know what it is about, so it waits.</summary>
public sealed class IslandNews : Component
{
    private const float Seconds = 3, SecondsToRead = 1.5f;

    private readonly Queue<string> _news = [];
    private float _seen;

    public void Tell(string news) => _news.Enqueue(news);

    protected override void EachFrame()
    {
        if (!_news.TryPeek(out var news))
        {
            return;
        }

        if (UIRootCacheManager.GetInstance().Peek() is not null)
        {
            if (_seen > 0)
            {
                SampleTipsSgl.TakeBack(news);
                End(isRead: _seen >= SecondsToRead);
            }

            return;
        }

        if (_seen == 0)
        {
            Feedback.GoodNews(news);
        }

        _seen += Clock.RealFrameTime;
        if (_seen >= Seconds)
        {
            End(isRead: true);
        }
    }

    private void End(bool isRead)
    {
        _seen = 0;
        if (isRead)
        {
            _news.Dequeue();
        }
    }
}
