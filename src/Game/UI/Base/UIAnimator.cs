namespace Purlpaws;

/// <summary>Shows and hides the main panel of an <see cref="AnimatedUI"/>, and tells when it is done.</summary>
public abstract class UIAnimator : Component
{
    public virtual void Show(Node? mainPanel, Action? completeCb, object?[] data) => completeCb?.Invoke();

    public virtual void Hide(Node? mainPanel, Action? completeCb, object?[] data) => completeCb?.Invoke();

    /// <summary>Shows or hides several at once; hidden ones are switched off.</summary>
    /// <param name="mainPanel">Moved by all of them; each moves its own object if there is none.</param>
    public static void Animate(IEnumerable<UIAnimator?> uiElements, Node? mainPanel, bool activate)
    {
        foreach (var element in uiElements)
        {
            if (!element.IsAlive()) continue;
            var node = element.Node;
            if (activate)
            {
                node.Active = true;
                element.Show(mainPanel ?? node, null, []);
            }
            else
            {
                element.Hide(mainPanel ?? node, () => node.Active = false, []);
            }
        }
    }

    /// <summary>
    /// Completes at once because something is missing. Otherwise the view would wait for its animation for ever.
    /// </summary>
    protected void SkipWithout(string missing, Action? completeCb)
    {
        EngineLog.Warning($"[{GetType().Name}] '{Node.Name}' has no {missing} to animate");
        completeCb?.Invoke();
    }
}
