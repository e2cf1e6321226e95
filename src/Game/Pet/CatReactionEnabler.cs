namespace Purlpaws;

/// <summary>Lets the shared pet feel the presses that the <see cref="PointerHandler"/> beside it catches.</summary>
public sealed class CatReactionEnabler : Component
{
    protected override void OnStart()
    {
        if (Node.Get<PointerHandler>() is not { } pointer)
        {
            GameLogger.Error("Can't find pointer handler on {0}", Node.Name);
            return;
        }
        this.WaitForSubsystem<CatView>(pet =>
        {
            pointer.onPointerDown += pet.OnDragStart;
            pointer.onPointerUp += pet.OnDragEnd;
        });
    }
}
