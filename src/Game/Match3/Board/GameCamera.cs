namespace Purlpaws;

/// <summary>Shows the board in the place that the screen leaves for it, whatever the window's shape.</summary>
public sealed class GameCamera : SingleCoreController
{
    /// <summary>Slides the board into view.</summary>
    public void ShowField() { }

    /// <summary>The board is no longer followed.</summary>
    public void HideField() { }
}

/// <summary>The rectangle of a screen in which the board shows.</summary>
public sealed class FieldArea : SingleCoreController;
