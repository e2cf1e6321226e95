namespace Purlpaws.Engine;

/// <summary>Lists for the length of one call, reused so that busy frames allocate nothing. Main thread only.</summary>
static class Scratch<T>
{
    static readonly Stack<List<T>> free = new();

    public static List<T> Take() => free.TryPop(out var list) ? list : new List<T>();

    public static void Return(List<T> list)
    {
        list.Clear();
        free.Push(list);
    }
}
