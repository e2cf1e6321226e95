using System.Globalization;
using Purlpaws.Tools;

// dotnet run -c Release --project tools/SaveTorture -- [KILLS]
// Plays and saves in a process of its own and kills that at any moment, again and again. What the game had on the disk
// has to be there at the next start.
if (args is ["play", var folder])
{
    Player.Run(folder);
    return 0;
}
int kills = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 200;
return new Torturer().Run(kills) ? 0 : 1;
