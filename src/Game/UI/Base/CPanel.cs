namespace Purlpaws;

/// <summary>A part of a scene's interface that pages show and hide; see <see cref="UIAssistant"/>.</summary>
public sealed class CPanel : Component
{
    static CPanel() => Statics.OnReset(static () => uiAnimation = 0);

    bool isPlaying;

    /// <summary>How many panels are on their way in or out.</summary>
    public static int uiAnimation { get; private set; }

    /// <summary>The panel stays as it is, whatever page is shown.</summary>
    public bool freez { get; set; }

    public void SetVisible(bool visible, bool immediate = false)
    {
        if (Node.Active == visible && !isPlaying) return;
        if (visible) Node.Active = true;
        if (immediate || Node.Get<UIAnimator>() is not { } animator)
        {
            Rest(visible);
            return;
        }
        if (!isPlaying) uiAnimation++;
        isPlaying = true;
        if (visible) animator.Show(Node, () => Rest(true), []);
        else animator.Hide(Node, () => Rest(false), []);
    }

    protected override void OnDisable() => StopPlaying();

    void Rest(bool visible)
    {
        StopPlaying();
        Node.Active = visible;
    }

    void StopPlaying()
    {
        if (isPlaying) uiAnimation--;
        isPlaying = false;
    }
}
