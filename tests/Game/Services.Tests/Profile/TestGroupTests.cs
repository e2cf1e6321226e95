/*
 * Checks that a player keeps the test group once it is drawn, and that the group decides which
 * split values and levels apply. The first test compares the group with the one in the save and
 * follows it over three restarts. The second fixes the group by hand, loads a configuration made
 * for it and reads the outcome from ABGroup and ABHelper.
 */
namespace Purlpaws.Tests.Profile;

public class TestGroupTests : ProfileTest
{
    [Fact]
    public void A_player_stays_in_the_group_that_was_drawn()
    {
        Start();
        string group = ABGroup.Group;
        Assert.Contains(group, "0123456789abcdef");
        Assert.Equal(group, Document.importantData.AbGroupName);
        for (int i = 0; i < 3; i++)
        {
            Quit();
            Start();
            Assert.Equal(group, ABGroup.Group);
        }
    }

    [Fact]
    public void The_group_decides_over_values_and_levels()
    {
        Configuration.LoadFromJson("""
            {
              "SplitData": {
                "Splits": [
                  { "Name": "Long", "Cases": [{ "Name": "On", "Rule": "a, b" }, { "Name": "Off", "Rule": " b," }] },
                  { "Name": "Nobody", "Cases": [{ "Name": "On", "Rule": "B" }] },
                  { "Name": "Levels", "LevelsSplit": true, "Cases": [{ "Name": "v2", "Rule": "b" }] }
                ],
                "LevelSplits": [
                  { "groupRule": "b", "enabled": false, "levelIdentities": [{ "levelNumber": 7, "splitName": "off" }] },
                  { "groupRule": "b", "enabled": true, "levelIdentities": [{ "levelNumber": 7, "splitName": "hard" }] },
                  { "groupRule": "b", "enabled": true, "levelIdentities": [{ "levelNumber": 7, "splitName": "late" }] }
                ]
              },
              "Params": []
            }
            """);
        var assistant = new ProfileAssistant();
        assistant.userProfile.persistedData.importantData.AbGroupName = "b";
        Core.Register(assistant);
        ABGroup.Init();

        // Both cases of Long list b, and the later one, Off, is expected. The upper-case "B" does
        // not match, so Nobody gives no prefix.
        Assert.Equal(["/Long/Off", "/Levels/v2", ""], ABGroup.GetSplitPrefexes());
        Assert.Equal(["v2"], ABGroup.GetLevelSplitNames());
        // Level 7 skips the disabled entry and takes hard from the first enabled one, not late.
        // Level 8 is not listed and gets the fallback passed in.
        Assert.Equal(("hard", "none"),
            (ABHelper.GetDynamicLevelSplit(7, "none"), ABHelper.GetDynamicLevelSplit(8, "none")));
    }
}
