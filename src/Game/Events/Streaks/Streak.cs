namespace Purlpaws;

/// <summary>A win streak that runs.</summary>
// TODO(events): its progress and rewards
public sealed partial class Streak(string id)
{
    public string Id => id;
}
