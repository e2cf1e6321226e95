namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Tells of every click on its element.</summary>
public sealed class TapArea : Component, IPointerClick
{
    public event Action? OnTap;

    public void OnPointerClick(PointerEvent pointer) => OnTap.SafeInvoke();
}
