/*
 * Checks that settings are taken from JSON files in a content folder, and that built-in values
 * stand in when a file is missing or broken. The tests that need a file write it into a
 * TemporaryContent before they read the first property. The expected numbers tell the two sources
 * apart: 192 is the built-in value, 200 comes from a file.
 */
using Purlpaws.Attributes;

namespace Purlpaws.Tests.Profile;

public sealed class SettingsTests : GameTest
{
    static readonly Type[] all = [.. typeof(SettingsFiles).Assembly.GetTypes().Where(SettingsFiles.IsSettings)];

    [Fact]
    public void Every_shipped_setting_can_be_read_and_is_known()
    {
        foreach (var settings in all)
        {
            // GetInstance is static and is declared on the generic base class. Reflection doesn't
            // list a base's static methods on the derived type, so the lookup has to go through
            // BaseType.
            object? instance = settings.BaseType!.GetMethod(nameof(ProjectParameters.GetInstance))!.Invoke(null, null);
            foreach (var property in settings.GetProperties()) property.GetValue(instance);
        }
        foreach (var section in typeof(Configuration).GetProperties()) section.GetValue(null);

        Assert.DoesNotContain(Log, static entry => entry.Kind != LogKind.Info);
    }

    [Theory]
    [InlineData("""{ "SlotOffset": 5, "SlotOfset": 6 }""")]
    [InlineData("""{ "SlotOffset": "wide" }""")]
    [InlineData("""{ "SlotOffset": 5""")]
    [InlineData("""{ "Feedbacks": null }""")]
    [InlineData("null")]
    public void A_broken_settings_file_is_named_once_and_left_out(string text)
    {
        ExpectError("ProjectParameters.json cannot be read");
        using var content = new TemporaryContent();
        content.Write("settings/board/ProjectParameters.json", text);

        // The second read must give the built-in value without logging again. In the first case,
        // 192 instead of 5 shows that one unknown name discards the valid entry beside it too.
        Assert.Equal(192, ProjectParameters.SlotOffset);
        Assert.Equal(192, ProjectParameters.SlotOffset);
        Assert.Contains("ProjectParameters.json", Assert.Single(Log).Text);
    }

    [Fact]
    public void A_settings_file_changes_what_it_names()
    {
        using var content = new TemporaryContent();
        content.Write("settings/board/ProjectParameters.json", """
            {
              // taller
              "SlotOffset": 200,
              "Feedbacks": [{ "text": { "localizationKey": "praise/neat" }, "audioClipName": "Match3" }],
            }
            """);

        Assert.Equal(200, ProjectParameters.SlotOffset);
        Assert.Equal(192, ProjectParameters.ChipFallOffset);
        Assert.Equal("praise/neat", Assert.Single(ProjectParameters.Feedbacks).text.localizationKey);
    }

    [PathOverride("tools")]
    sealed class BotSettings : ScriptableSettings<BotSettings>
    {
        public int moves = 1;
    }

    [Fact]
    public void A_class_can_have_its_file_in_another_folder()
    {
        using var content = new TemporaryContent();
        content.Write("settings/BotSettings.json", """{ "moves": 2 }""");
        // Both folders hold a file, so 3 instead of 2 proves that the attribute's folder wins.
        content.Write("tools/BotSettings.json", """{ "moves": 3 }""");
        Assert.Equal(3, BotSettings.GetInstance().moves);
    }
}
