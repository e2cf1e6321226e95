namespace Purlpaws;

public sealed partial class ChargedNeedle
{
    internal static void Register() => Templates.Register(nameof(ChargedNeedle), static () =>
    {
        var piece = new Node(nameof(ChargedNeedle)) { Layer = Match3Scene.Layer };
        var holder = new Node("Holder", piece);
        // The wave keeps its own time at every speed of the board.
        BlockerTemplates.AddFigure(holder, "needle", followsSpeed: false);
        piece.Add(new ChargedNeedle { _artHolder = holder });
        return piece;
    });
}
