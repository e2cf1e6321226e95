namespace Purlpaws.Engine;

/// <summary>What does not change while the game runs.</summary>
public sealed record DeviceFacts
{
    public string Name { get; init; } = "Device";
    public string Model { get; init; } = "Stepped";
    public string Kind { get; init; } = "Desktop";
    public string System { get; init; } = "None";
    public string SystemVersion { get; init; } = "1.0";

    /// <summary>Such as "en" or "zh-Hant".</summary>
    public string Language { get; init; } = "en";

    /// <summary>Such as "US".</summary>
    public string Country { get; init; } = "US";

    /// <summary>Another one after each start of the machine; empty where the system doesn't tell.</summary>
    public string MachineRun { get; init; } = "";

    public string AppVersion { get; init; } = "1.0.0";
    public int BuildNumber { get; init; } = 1;

    /// <summary>Pixels per inch.</summary>
    public float ScreenDensity { get; init; } = 96;

    /// <summary>What a notch or a system bar hides of the play area, in units. A window has neither.</summary>
    public Edges CoveredEdges { get; init; }
}
