using System.CommandLine;

if (args is ["play", var folder])
{
    Player.Run(folder);
    return 0;
}

var kills = new Argument<int>("KILLS") { Description = "How often", DefaultValueFactory = _ => 200 };
var torture = new RootCommand("Kills a game while it saves. What it had on the disk has to be there at the next start.")
{
    kills,
};
torture.SetAction(given => new Torturer().Run(given.GetValue(kills)) ? 0 : 1);
return torture.Parse(args).Invoke();
