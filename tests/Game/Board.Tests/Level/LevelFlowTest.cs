namespace Purlpaws.Tests.Screens;

/// <summary>The whole game on the map, for a player who is past the first lessons.</summary>
public abstract class LevelFlowTest : GameTest
{
    protected readonly Stage stage;

    protected LevelFlowTest()
    {
        stage = StartGame();
        stage.SkipToMap();
    }

    protected static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    protected static UserProfile Profile => Core.Get<ProfileAssistant>()!.userProfile;
    protected static ImportantData Saved => Profile.persistedData.importantData;
    protected static Inventory Inventory => Core.Get<Inventory>()!;
    protected static int Gems => Inventory.DiamondsItem.quantity;

    protected static int OnBoard(ChipType type) => Chip.GetAll(chip => chip.chipType == type).Count;

    /// <summary>The process ends without a word, and the game is started again.</summary>
    protected void Crash()
    {
        stage.Crash();
        AwaitScreen(SceneName.Map);
    }
}
