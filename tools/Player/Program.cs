/*
 * Hands the command line to the subcommand it names, and ends with the exit code of that.
 */
using System.CommandLine;

return new RootCommand("Plays the game without a window. Ends with 1 if anything went wrong.")
{
    Boards.Topic(),
    Levels.Topic(),
    Bots.Topic(),
    Steering.Topic(),
    Hints.Topic(),
    Monkey.Topic(),
    Journey.Topic(),
    Days.Topic(),
    Devices.Topic(),
    Pace.Topic(),
}.Parse(args).Invoke();
