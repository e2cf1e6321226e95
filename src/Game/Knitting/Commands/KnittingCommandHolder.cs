namespace Purlpaws;

/// <summary>The command that a tap on the garment applies.</summary>
public static class KnittingCommandHolder
{
    static KnittingCommandHolder() => Statics.OnReset(Reset);

    public static IKnittingCommand DefaultCommand { get; } = new ClearCommand();
    public static IKnittingCommand CurrentCommand { get; set; } = DefaultCommand;

    public static void Reset() => CurrentCommand = DefaultCommand;
}
