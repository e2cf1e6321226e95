namespace Purlpaws;

/// <summary>The only place where the game changes the speed of its time.</summary>
public static class TimeScaleUtil
{
    public static float TimeScale
    {
        get => Time.Scale;
        set => Time.Scale = value;
    }
}
