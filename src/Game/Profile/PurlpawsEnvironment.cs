namespace Purlpaws;

/// <summary>Whom a build of the game is for.</summary>
public enum EnvType
{
    Unknown = -1,
    Release = 0,
    UAT = 1,
    Dev1 = 2,
    Dev2 = 3,
    Local = 4,
    LQA = 5,
}

/// <summary>Which build of the game this is.</summary>
public static partial class PurlpawsEnvironment
{
    public static EnvType envType => EnvType.Release;
}
