namespace Purlpaws.Engine;

/// <summary>What does not change while the game runs.</summary>
public sealed record DeviceFacts
{
    public string Name { get; init; } = "Device";
    public string Model { get; init; } = "Stepped";
    public string Kind { get; init; } = "Desktop";
    public string System { get; init; } = "None";
    public string SystemVersion { get; init; } = "1.0";

    /// <summary>The code of the player's language, such as "en" or "zh-Hant".</summary>
    public string Language { get; init; } = "en";

    /// <summary>The code of the player's country, such as "US".</summary>
    public string Country { get; init; } = "US";

    /// <summary>An id that changes with each start of the machine; empty where the system doesn't tell.</summary>
    public string MachineRun { get; init; } = "";

    public string AppVersion { get; init; } = "1.0.0";
    public int BuildNumber { get; init; } = 1;

    /// <summary>The system's message boxes have no letters for any other script.</summary>
    public bool BoxesShowOnlyLatin { get; init; }

    /// <summary>The screen's pixels per inch.</summary>
    public float ScreenDensity { get; init; } = 96;

    /// <summary>How much of the play area a notch or a system bar covers, in units. A window has neither.</summary>
    public Edges CoveredEdges { get; init; }
}
