namespace Purlpaws;

/// <summary>Builds a tube.</summary>
static class TubeTemplates
{
    public static void Register() => Templates.Register("Tube", static () =>
    {
        var tube = new Node("Tube") { Layer = Match3Scene.Layer };
        tube.Add(new Tube());
        return tube;
    });
}
