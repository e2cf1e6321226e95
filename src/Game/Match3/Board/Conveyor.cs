namespace Purlpaws.Match3;

/// <summary>A piece of a belt. The first piece moves the chips, all draw their share.</summary>
public sealed class Conveyor : Component, IPoolObject
{
    public Slot? slot { get; set; }

    /// <summary>Belts on the board.</summary>
    public static int AllCount => throw new NotImplementedException();

    /// <summary>The move after which the belts last rolled.</summary>
    public static int lastRoll { get; private set; }

    /// <summary>On the first piece, with the others in order.</summary>
    public void Init(ConveyorRootData root, List<Conveyor> parts) => throw new NotImplementedException();

    /// <summary>Rolls each belt once a move; true if any has rolled.</summary>
    public static bool Roll(int swapEvent) => throw new NotImplementedException();

    public static void ResetStatics() => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
