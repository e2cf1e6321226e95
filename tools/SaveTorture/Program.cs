/*
 * Serves as both killer and killed: the torturers start games with play or buy, which are caught
 * here before the command line is parsed, and other arguments go to the commands.
 */
using System.CommandLine;
using System.Globalization;

switch (args)
{
    case ["play", var folder]:
        Player.Run(folder);
        return 0;
    case ["buy", var folder, var wish, var seed, var level]:
        Customer.Run(folder, Enum.Parse<Payment>(wish), int.Parse(seed, CultureInfo.InvariantCulture),
            int.Parse(level, CultureInfo.InvariantCulture));
        // A customer plays until it is killed, so one that returns has failed.
        return 1;
}

var kills = new Argument<int>("KILLS") { Description = "How often", DefaultValueFactory = _ => 200 };
var torture = new RootCommand("Kills a game while it saves. What it had on the disk has to be there at the next start.")
{
    kills, Payments.Topic(),
};
torture.SetAction(given => new Torturer().Run(given.GetValue(kills)) ? 0 : 1);
return torture.Parse(args).Invoke();
