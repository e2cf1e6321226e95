namespace Purlpaws;

/// <summary>The stages in which the long-lived services start, one after the other, behind the splash.</summary>
enum StartStage
{
    /// <summary>Before the first picture: texts and popups.</summary>
    UI,

    /// <summary>Services that bring settings and content from outside.</summary>
    Configuration,

    /// <summary>The player's profile, and all that reads it.</summary>
    Profile,
}

/// <summary>
/// What one subsystem adds to the game. Each has a set-up class in its own folder; <see cref="Subsystems"/> calls them.
/// </summary>
abstract class Subsystem
{
    /// <summary>Registers the subsystem's object templates. Called once, before the first scene.</summary>
    public virtual void RegisterTemplates() { }

    /// <summary>Reads all tables of the subsystem once, for the <see cref="ContentCheck"/>.</summary>
    public virtual void ReadTables(Tables tables) { }

    /// <summary>Adds its services of one stage to <paramref name="services"/>, which outlives every scene.</summary>
    public virtual void AddServices(StartStage stage, Node services) { }

    /// <summary>Adds the screens that the <see cref="SceneManager"/> can change to.</summary>
    public virtual void AddScreens(ScreenList screens) { }
}

/// <summary>Collects the screens of the game; each waits switched off on an object of its own.</summary>
sealed class ScreenList(Node root)
{
    readonly List<PseudoScene> screens = [];

    public IReadOnlyList<PseudoScene> All => screens;

    /// <summary>Adds a screen. Its object is as large as the window, so that a view below it can fill that.</summary>
    public void Add<T>(string name) where T : PseudoScene, new() =>
        screens.Add(new Node(name, root) { Active = false }.Fill().Add<T>());
}
