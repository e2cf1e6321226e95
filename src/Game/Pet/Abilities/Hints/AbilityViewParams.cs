namespace Purlpaws;

/// <summary>Where a screen wants an <see cref="AbilityHintView"/> to be drawn.</summary>
public sealed class AbilityViewParams
{
    public string canvasLayer = DrawLayers.Popup;

    /// <summary>
    /// The drawing order of the view's canvas, and what the bar and the ability's panel add to theirs.
    /// </summary>
    public int canvasOrder = 15;

    /// <summary>The sorting layer of pieces that don't take that of the canvas.</summary>
    public string animationLayer = DrawLayers.Popup;
    public int animationOrder = 16;

    public bool backgroundEnabled = true;

    /// <summary>The order is added to the present one.</summary>
    public bool animationOrderDelta, canvasOrderDelta;

    /// <summary>The effects move to <see cref="animationLayer"/>.</summary>
    public bool changeFxLayer;

    /// <summary>Seconds until the effects begin.</summary>
    public float fxDelay;

    /// <summary>The dressing sequence dims the screen itself.</summary>
    public bool showOwnBackground;

    /// <summary>Changes nothing: the currency bar always gets its layer back.</summary>
    public bool autorecoverCoinvViewLayer;
}
