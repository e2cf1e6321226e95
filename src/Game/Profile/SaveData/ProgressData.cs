namespace Purlpaws;

/// <summary>How far the conditions of each quest are.</summary>
public sealed class ProgressData
{
    /// <summary>By the quest's GUID.</summary>
    public Dictionary<string, ProgressDataEntry> map = new();

    public void Clear() => map.Clear();
}

/// <summary>One element for each condition of the quest, in the quest's order.</summary>
public sealed class ProgressDataEntry
{
    public List<Progress> successProgress = new();
    public List<Progress> failureProgress = new();
    public List<Progress> repeatProgress = new();
}

/// <summary>The progress of one condition; one that is made of others is a chain.</summary>
public sealed class Progress
{
    public bool hasValue;
    public int value;
    public Progress? next;
    public string? customData;

    public Progress() { }

    public Progress(int value)
    {
        this.value = value;
        hasValue = true;
    }

    public Progress(Progress next) => this.next = next;

    /// <summary>Puts a node at the end of the chain.</summary>
    public Progress Append(Progress node)
    {
        var last = this;
        while (last.next != null) last = last.next;
        last.next = node;
        return this;
    }
}
