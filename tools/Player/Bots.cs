using System.CommandLine;
using Purlpaws.Automation;

namespace Purlpaws.Tools;

/// <summary>
/// Starts the bots of a development build, which play whole levels with all their screens and write tables. What they
/// play stands in <c>content/settings/debug/BotConfiguration.json</c>.
/// </summary>
static class Bots
{
    /// <summary>How many frames pass between two looks whether somebody has stopped the bots.</summary>
    const int Pause = 600;

    public static Command Topic()
    {
        var data = new Option<string>("--data")
        {
            Description = "Where the bots' own player is kept; their progress lies beside it",
            DefaultValueFactory = _ => Path.Combine("out", "bots", "data"),
            HelpName = "DIR",
        };
        var arm = new Option<bool>("--arm")
        {
            Description = "Only arms them: they begin when a development build is started with the same --data",
        };
        var command = new Command("bots", "Lets the bots play, without a window; a stopped run goes on") { data, arm };
        command.SetAction(given => Run(given.GetValue(data)!, given.GetValue(arm)));
        return command;
    }

    static void Run(string data, bool onlyArms)
    {
        ResetGame();
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        var options = new GameOptions
        {
            DataFolder = data, Level = $"{BotConfiguration.GetInstance().startingLevel}", Seed = 1,
        };
        GameStart.ChooseFolders(options);
        Preferences.SetInt(BotManagerMatch3.ArmedKey, 1);
        Preferences.Flush();
        if (onlyArms) return;

        GameStart.Run(options);
        while (!Device.QuitRequested && !BotProgressTracker.IsReadyToClose) GameLoop.Step(Pause);
        GameStart.Quit();
    }
}
