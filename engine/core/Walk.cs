namespace Engine;

/// <summary>Goes through lists as they were at its beginning: what it calls may change them, or walk on. Leaves no garbage.</summary>
internal sealed class Walk<T>
{
    private readonly List<T> _ahead = [];

    public void Through(List<T> list, Action<T> call)
    {
        int first = _ahead.Count, end = first + list.Count;
        _ahead.AddRange(list);
        try { for (int i = first; i < end; i++) call(_ahead[i]); }
        finally { _ahead.RemoveRange(first, end - first); }
    }
}
