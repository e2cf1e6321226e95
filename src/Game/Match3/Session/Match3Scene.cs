namespace Purlpaws;

/// <summary>What a board needs around it, in the level's scene and in tests alike.</summary>
public static class Match3Scene
{
    public const string Layer = CameraManager.BoardLayer, Backdrop = CameraManager.BackdropLayer;

    public static void Build()
    {
        // The screens' cameras are there before any level; a bare board brings its own.
        var cameras = Core.GetOrDefault<CameraManager>() ?? CameraManager.Build();
        cameras.BoardSetUp();
        if (cameras.board.Node.Get<GameCamera>() == null) cameras.board.Node.Add<GameCamera>();
        new Node("Backdrop Camera").Add(new Camera { FitsScreen = true, Order = -1, Shows = Layers.Mask(Backdrop) });

        var services = new Node("Match3");
        services.Add<LogicPool>();
        services.Add<FieldAssistant>();
        services.Add<SessionAssistant>();
        services.Add<ControlAssistant>();
        services.Add<BoardHover>();
        BonusModeMouse.Create();
    }
}
