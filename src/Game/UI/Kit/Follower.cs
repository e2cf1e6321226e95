namespace Purlpaws;

/// <summary>
/// Keeps what a part shows in step with the game: it asks every second while the part is on, and shows each new answer.
/// So no screen has to know what can change it: a purchase, an ability, midnight, or a wake from sleep.
/// </summary>
public sealed class Follower<T> : Component
{
    const double Interval = 1;

    readonly Func<T> ask;
    readonly Action<T> show;
    T shown;
    double askedAt = Time.Unscaled;

    public Follower(Func<T> ask, Action<T> show)
    {
        (this.ask, this.show) = (ask, show);
        show(shown = ask());
    }

    protected override void OnFrame()
    {
        if (Time.Unscaled < askedAt + Interval) return;
        askedAt = Time.Unscaled;
        var answer = ask();
        if (!EqualityComparer<T>.Default.Equals(answer, shown)) show(shown = answer);
    }
}

public static partial class Kit
{
    /// <summary>Shows the game's answer now, and again whenever it changes.</summary>
    /// <returns>Destroy it before the part shows something else.</returns>
    public static Follower<T> Follow<T>(this IHasNode part, Func<T> ask, Action<T> show) =>
        part.Node.Add(new Follower<T>(ask, show));
}
