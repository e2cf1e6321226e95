namespace Purlpaws.Engine;

/// <summary>Runs game code so that an error in it is logged and the frame goes on.</summary>
static class Guard
{
    public static void Run<T>(T target, Action<T> call) where T : notnull
    {
        try
        {
            call(target);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, target);
        }
    }

    public static void Run(Action? call, object? source = null)
    {
        if (call == null) return;
        try
        {
            call();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, source ?? call.Target);
        }
    }
}
