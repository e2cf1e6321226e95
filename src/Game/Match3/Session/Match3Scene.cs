namespace Purlpaws;

/// <summary>What a board needs around it, in the level's scene and in tests alike.</summary>
public static class Match3Scene
{
    /// <summary>The object layer that only the board's camera shows.</summary>
    public const string Layer = "Board";

    /// <summary>The object layer of what lies behind the board.</summary>
    public const string Backdrop = "Backdrop";

    public static void Build()
    {
        new Node("Backdrop Camera").Add(new Camera { FitsScreen = true, Order = -1, Shows = Layers.Mask(Backdrop) });
        var main = new Node("Main Camera").Add(new Camera { FitsScreen = true, Order = 1, Shows = ~Layers.Mask(Layer, Backdrop) });
        var board = new Node("Board Camera").Add(new Camera { Shows = Layers.Mask(Layer) });
        new Node("CameraManager").Add(new CameraManager { main = main, board = board });
        board.Node.Add<GameCamera>();

        var services = new Node("Match3");
        services.Add<LogicPool>();
        services.Add<FieldAssistant>();
        services.Add<SessionAssistant>();
        services.Add<ControlAssistant>();
    }
}
