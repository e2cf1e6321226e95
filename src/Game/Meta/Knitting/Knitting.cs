namespace Purlpaws;

/// <summary>The screen on which a garment is coloured and knitted.</summary>
// TODO(knitting): the screen itself
public sealed partial class Knitting : PseudoScene
{
    public override string SceneName => Purlpaws.SceneName.Knitting;
    public override EngineScene Level => EngineScene.Menu;

    public bool IsShowing => IsActive;
}
