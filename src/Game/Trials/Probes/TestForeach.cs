using System.Collections;

namespace Pimm.Game.Trials;

/// <summary>Walks the same collections in every way there is, so that a profiler tells what each of them costs.</summary>
public sealed class TestForeach : Component
{
    private readonly int[] arr = new int[3];
    private readonly List<int> list = [];
    private readonly Dictionary<int, int> dic = [];

    /// <summary>Kept between frames.</summary>
    private IEnumerator iList = Array.Empty<int>().GetEnumerator();
    private IDictionaryEnumerator iDic = new Hashtable().GetEnumerator();

    protected override void FirstFrame()
    {
        for (var number = 1; number <= 3; number++)
        {
            list.Add(number);
            dic.Add(number, number);
        }
    }

    protected override void EachFrame()
    {
        WalkByIndex(list);
        WalkByIndex(arr);
        WalkByIndex(list);
        WalkLists();
        WalkDictionary();
    }

    private static void WalkByIndex(IReadOnlyList<int> numbers)
    {
        for (var i = 0; i < numbers.Count; i++)
        {
            _ = numbers[i];
        }
    }

    private static void Walk(IEnumerator numbers)
    {
        while (numbers.MoveNext())
        {
            _ = numbers.Current;
        }
    }

    private void WalkLists()
    {
        using (var typed = list.GetEnumerator())
        {
            while (typed.MoveNext())
            {
                _ = typed.Current;
            }
        }

        Walk(((IEnumerable)list).GetEnumerator());
        for (var open = list.GetEnumerator(); open.MoveNext();)
        {
            _ = open.Current;
        }

        iList = list.GetEnumerator();
        Walk(iList);
    }

    private void WalkDictionary()
    {
        using (var typed = dic.GetEnumerator())
        {
            while (typed.MoveNext())
            {
                _ = (typed.Current.Key, typed.Current.Value);
            }
        }

        iDic = ((IDictionary)dic).GetEnumerator();
        Walk(iDic);
        WalkAndDispose();
        ((IDisposable)((IEnumerable)dic).GetEnumerator()).Dispose();
        WalkAndDispose();
    }

    private void WalkAndDispose()
    {
        using var pairs = dic.GetEnumerator();
        while (pairs.MoveNext())
        {
            _ = pairs.Current;
        }
    }
}
