/*
 * Runs the topic named on the command line and returns its exit code.
 */
using System.CommandLine;

return new RootCommand("Looks after the content: what a designer changes, and what players download.")
{
    Check.Topic(),
    Host.Topic(),
    Voices.Topic(),
}.Parse(args).Invoke();
