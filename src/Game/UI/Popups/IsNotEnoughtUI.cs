namespace Purlpaws;

/// <summary>A slip that says the yarn has run out. It comes and goes by itself, and takes no tap.</summary>
public sealed class IsNotEnoughtUI : BaseUI
{
    const float ReadingTime = 1.6f;

    public required Node Slip { get; init; }

    public override void Show(Action? cb = null, params object?[] args) => cb.SafeInvoke();

    internal static void Register() => Templates.Register(Footprint.KnittingNotEnoughYarns, static () =>
    {
        var screen = Kit.NewScreen(Footprint.KnittingNotEnoughYarns);
        screen.Node.Add(new CanvasGroup { CatchesTouches = false });
        var slip = screen.AddNote("Slip", "warning");
        slip.Part<TextProxy>("Text").Say("knitting/not_enough");
        return screen.Node.Add(new IsNotEnoughtUI { Slip = slip.Node }).Node;
    });

    protected override void OnEnable()
    {
        Slip.PopIn();
        Tweens.After(ReadingTime, () => Slip.PopOut().Completed(Node.Destroy), Clock.Unscaled).LivingWith(this);
    }
}
