namespace Purlpaws;

/// <summary>A picture chosen by the name of the selected booster.</summary>
public sealed class SelectedBoosterIcon : Component
{
    public required Sprite[] icons { get; init; }

    /// <summary>The name for each picture.</summary>
    public required string[] names { get; init; }

    public void Refresh()
    {
        string chosen = LiveLabel.Read("BoosterSelectedName");
        EngineLog.Info("Refresh " + chosen);
        int found = Array.IndexOf(names, chosen);
        if (found >= 0 && Node.Get<Image>() is { } image) image.Sprite = icons[found];
    }

    protected override void OnEnable() => Refresh();
}

/// <summary>Sets the slider beside it to a number of the preferences.</summary>
public sealed class SliderValueFromMemory : Component
{
    public string key { get; init; } = "";

    protected override void OnEnable()
    {
        Node.Get<Slider>()?.Value = Preferences.GetFloat(key);
    }
}

/// <summary>One field of a wheel of fortune.</summary>
public sealed record SpinWheelReward
{
    public Sprite? icon { get; init; }
    public List<string> items { get; init; } = [];

    /// <summary>How likely the field is, against the others.</summary>
    public int probability { get; init; } = 1;
}

/// <summary>Starts the board of the current level, unless a panel is still moving.</summary>
public sealed class StarLevelButton : Component
{
    public void OnClick()
    {
        if (CPanel.uiAnimation < 1) Core.Get<FieldAssistant>()?.StartLevel();
    }
}
