namespace Purlpaws;

/// <summary>Lets the back key press the button beside it, for screens that keep no view on the back stack.</summary>
public sealed class AndroidBackButton : Component
{
    Button? button;

    protected override void OnCreate() => button = Node.Get<Button>();

    protected override void OnFrame()
    {
        if (Input.Back) button?.Click();
    }
}
