using System.Diagnostics;
using System.Reflection;

namespace Purlpaws.Tools;

/// <summary>There is one game a process, so a tool that needs several starts itself again.</summary>
public static class OwnProgram
{
    public static ProcessStartInfo With(params string[] arguments)
    {
        string program = Environment.ProcessPath!;
        bool isHost = Path.GetFileNameWithoutExtension(program) == "dotnet";
        return new(program, isHost ? [Assembly.GetEntryAssembly()!.Location, .. arguments] : arguments);
    }
}
