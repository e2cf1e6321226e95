namespace Purlpaws.Tests.Profile;

/// <summary>
/// Starts the services of the splash, again and again, on devices with folders of their own and one backend.
/// </summary>
public abstract class ProfileTest : GameTest
{
    readonly string root = Directory.CreateTempSubdirectory("purlpaws-").FullName;

    protected static SaveGameAssistant Saves => Core.Get<SaveGameAssistant>()!;
    protected static ProfileAssistant Profile => Core.Get<ProfileAssistant>()!;
    protected static AccountAssistant Account => Core.Get<AccountAssistant>()!;
    protected static PersistedData Document => Saves.userProfile.persistedData;

    protected LocalBackend Backend => new(Path.Combine(root, "backend"));

    /// <summary>The address where the game looks for the backend from its next start on.</summary>
    protected string BackendAddress { get; set; } = LocalBackend.Scheme;

    protected static string Player => Document.importantData.playerOrvantaId!;
    protected static ResolveSaveDataUI? Question => Nodes.First<ResolveSaveDataUI>();

    protected string HomeAtBackend => Directory.GetDirectories(Path.Combine(FolderOf("backend"), "players")).Single();

    protected string? PartAtBackend(string key) => Backend.Fetch(Player, key)?.Text;

    protected int LevelAtBackend() => ImportantData.Deserialize(PartAtBackend("importantData"))?.currentLevel ?? 0;

    protected string FolderOf(string device) => Path.Combine(root, device);

    protected void Start(string device = "desk", bool online = true, double seconds = 1)
    {
        Folders.Use(FolderOf(device));
        LocalBackend.Folder = Path.Combine(root, "backend");
        Scenes.Register("splash", () =>
        {
            ServerApi.TovariUri.SetAndroid(PurlpawsEnvironment.envType, BackendAddress);
            new Node("Texts").Add(new LocalizationAssistant());
            Subsystems.BuildServices(StartStage.Configuration);
            Subsystems.BuildServices(StartStage.Profile);
        });
        Subsystems.RegisterTemplates();
        Scenes.Load("splash");
        if (!online) GoOffline();
        Play(seconds);
    }

    protected static void GoOffline() => Connection.SetOfflineModeForSeconds(float.MaxValue);

    /// <summary>The platform tells of another player; "" is nobody.</summary>
    protected static void SignIn(string id, string language = "")
    {
        ((Native.DesktopPlatform)Orvanta.AndroidSdk.platformSdk).SignIn(id, language);
        GameLoop.Step();
    }

    /// <summary>The player closes the window.</summary>
    protected void Quit()
    {
        GameStart.Quit();
        ResetGame(keepsClock: true);
    }

    /// <summary>The power fails: what the game hasn't saved yet is gone.</summary>
    protected void Kill(string device = "desk")
    {
        SaveFiles.Finish();
        Preferences.Flush();
        string left = FolderOf(device) + ".left";
        Directory.Move(FolderOf(device), left);
        ResetGame(keepsClock: true);
        if (Directory.Exists(FolderOf(device))) Directory.Delete(FolderOf(device), recursive: true);
        Directory.Move(left, FolderOf(device));
    }

    /// <summary>A player who has come some way.</summary>
    protected void StartAtLevel(int level, string device = "desk")
    {
        Start(device);
        Document.importantData.currentLevel = level;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        Play(10);
    }

    public override void Dispose()
    {
        base.Dispose();
        LocalBackend.Folder = "";
        Directory.Delete(root, recursive: true);
    }
}
