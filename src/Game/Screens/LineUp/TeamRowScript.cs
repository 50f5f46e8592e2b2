namespace Pimm.Game.Screens.LineUp;

/// <summary>What stands in a row and knows its place there.</summary>
public interface RowItem
{
    void SetPosition(Vector3 localPosition);
}

/// <summary>One row of a line-up: a few figures, placed evenly about its middle. The opponent's rows are mirrored.</summary>
public sealed class TeamRowScript : Component
{
    public bool bIsFriend;
    public int iMaxCount = 2;

    /// <summary>From one figure to the next.</summary>
    public int intervalX = 50;
    public int intervalY = 130;

    /// <summary>Marks where the next figure can stand.</summary>
    public SceneObject? mFree;

    private readonly List<SceneObject> mElementList = [];
    private bool _isOpen = true;

    public List<SceneObject> GetElementList() => mElementList;

    public bool bCheckCapacity() => mElementList.Count < iMaxCount;

    /// <summary>Takes a figure if there is room.</summary>
    public bool addRole(SceneObject element)
    {
        if (!bCheckCapacity())
        {
            return false;
        }

        Take(element);
        Arrangement();
        return true;
    }

    /// <summary>Puts a figure on a place of its own: 0 and 2 are the ends, 1 is the middle.</summary>
    public bool SetTeamRowPos(int position, SceneObject? element)
    {
        if (element is null)
        {
            return false;
        }

        Take(element);
        if (element.Get<RowItem>() is not { } item || position is < 0 or > 2)
        {
            return false;
        }

        item.SetPosition(position == 1 ? GetPos(0, 1) : GetPos(position / 2, 2));
        return true;
    }

    public Vector3 GetPos(int i) => GetPos(i, mElementList.Count);

    public Vector3 GetPos(int i, int count)
    {
        var side = bIsFriend ? 1 : -1;
        return new Vector3(side * ((count - 1) * intervalX * 0.5f - i * intervalX), (count - 1) * intervalY * 0.5f - i * intervalY, 0);
    }

    public void Arrangement()
    {
        for (var i = 0; i < mElementList.Count; i++)
        {
            mElementList[i].Get<RowItem>()?.SetPosition(GetPos(i));
        }

        ShowFreePlace();
    }

    /// <summary>Takes a figure out and destroys it.</summary>
    public void RemoveElement(int i)
    {
        if (i >= 0 && i < mElementList.Count)
        {
            var element = mElementList[i];
            RemoveElementNoDestory(i);
            element.Destroy();
        }
    }

    public void RemoveElementNoDestory(int i)
    {
        if (i >= 0 && i < mElementList.Count)
        {
            mElementList.RemoveAt(i);
            Arrangement();
        }
    }

    /// <summary>Two figures of this row and another one change places.</summary>
    public void Swap(SceneObject mine, TeamRowScript other, SceneObject theirs)
    {
        var (i, j) = (mElementList.IndexOf(mine), other.mElementList.IndexOf(theirs));
        if (i >= 0 && j >= 0)
        {
            (mElementList[i], other.mElementList[j]) = (theirs, mine);
            theirs.SetParent(Object, keepWorld: false);
            mine.SetParent(other.Object, keepWorld: false);
            Arrangement();
            other.Arrangement();
        }
    }

    /// <summary>Says whether anybody can come. Where the whole line-up is full, a row may still have room.</summary>
    public void SetOpen(bool isOpen)
    {
        _isOpen = isOpen;
        ShowFreePlace();
    }

    protected override void Created() => ShowFreePlace();

    /// <summary>Whoever comes next stands there: in the middle if nobody else does.</summary>
    private void ShowFreePlace()
    {
        if (mFree.Exists())
        {
            mFree.Active = _isOpen && bCheckCapacity();
            mFree.LocalPosition = GetPos(mElementList.Count, mElementList.Count + 1);
        }
    }

    private void Take(SceneObject element)
    {
        element.SetParent(Object, keepWorld: false);
        element.LocalScale = Vector3.One;
        mElementList.Add(element);
    }
}
