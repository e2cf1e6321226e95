namespace Purlpaws.Engine;

public static class Life
{
    /// <summary>The one test for kept references: true for what is neither null nor destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this object? thing) => thing switch
    {
        null => false,
        Component component => !component.IsDoomed && !component.IsDestroyed,
        Node node => !node.IsDoomed,
        _ => true,
    };

    /// <summary>The thing itself while it is alive, else null; for use with ?. and ??.</summary>
    public static T? Alive<T>(this T? thing) where T : class => thing.IsAlive() ? thing : null;
}
