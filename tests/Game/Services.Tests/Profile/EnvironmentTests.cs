/*
 * Checks how a build's environment is found and what depends on it: names, ids and the addresses
 * that are chosen by environment and operating system. The tests set origEnvType, the static value
 * for what the build was made as, and then read the derived properties.
 */
using System.Text.Json;

namespace Purlpaws.Tests.Profile;

public sealed class EnvironmentTests : GameTest
{
    /// <summary>
    /// Capitals matter: "UAT" is known, while "uat" falls back to Dev1, as a name that isn't known.
    /// No name at all means Release.
    /// </summary>
    [Theory]
    [InlineData(null, EnvType.Release, "release", 4)]
    [InlineData("UAT", EnvType.UAT, "uat", 3)]
    [InlineData("DEV2", EnvType.Dev2, "dev2", 2)]
    [InlineData("uat", EnvType.Dev1, "dev1", 1)]
    public void A_build_is_what_it_was_made_for(string? named, EnvType env, string text, int id)
    {
        PurlpawsEnvironment.origEnvType = PurlpawsEnvironment.InferEnvType(named);

        Assert.Equal((env, text, id),
            (PurlpawsEnvironment.envType, PurlpawsEnvironment.envTypeStr, PurlpawsEnvironment.envTypeId));
    }

    [Fact]
    public void An_address_follows_the_environment()
    {
        var address =
            JsonSerializer.Deserialize<EnvString>("""{ "Release": "shop", "Dev1": "dev", "iOS Dev1": "dev-ios" }""")!;

        Assert.Equal("shop", address.value);
        // A value of 9 ends up at the Dev1 address.
        PurlpawsEnvironment.origEnvType = (EnvType)9;
        Assert.Equal("dev", address.value);
        // With an unknown operating system the "iOS Dev1" entry goes before the plain "Dev1".
        Assert.Equal("dev-ios", address.GetValue(OperatingSystem.Unknown, EnvType.Dev1));
        Assert.Equal("everywhere", JsonSerializer.Deserialize<EnvString>("\"everywhere\"")!.GetValueIos(EnvType.LQA));
    }

    [Fact]
    public void Only_a_development_build_follows_what_testers_store()
    {
        Preferences.SetInt(PurlpawsEnvironment.CustomEnvKey, (int)EnvType.Local);
        Preferences.SetInt(PurlpawsEnvironment.CustomOsKey, (int)OperatingSystem.iOS);
        File.WriteAllText(Path.Combine(Folders.Data, "overrideSettings.json"), """{ "ContentMapFile": "mine.json" }""");
        Assert.Equal(("release", "android"), (PurlpawsEnvironment.envTypeStr, PurlpawsEnvironment.operatingSystemStr));
        Assert.DoesNotContain("mine.json", ServerApi.ContentMapUrl);

        // The preferences and the settings file outlast the reset, so the two halves differ only
        // in the kind of build.
        Statics.Reset();
        PurlpawsEnvironment.origEnvType = EnvType.UAT;
        Assert.Equal(("local", "ios"), (PurlpawsEnvironment.envTypeStr, PurlpawsEnvironment.operatingSystemStr));
        Assert.EndsWith("/ios/mine.json", ServerApi.ContentMapUrl);
    }
}
