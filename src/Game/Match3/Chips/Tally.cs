namespace Purlpaws;

/// <summary>One chip's share in the count of its kind: it joins once and leaves once, however often it is told to. The
/// count itself is a plain number, because the look-ahead changes it and puts it back.</summary>
struct Tally
{
    bool isCounted;

    /// <summary>The count with this chip in it.</summary>
    public int Join(int count)
    {
        if (isCounted) return count;
        isCounted = true;
        return count + 1;
    }

    /// <summary>Returns the count without this chip. A new board may have set it to 0 already.</summary>
    public int Leave(int count)
    {
        if (!isCounted) return count;
        isCounted = false;
        return Math.Max(0, count - 1);
    }
}
