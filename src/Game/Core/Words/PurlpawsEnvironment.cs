using System.Reflection;
using Purlpaws.Native;

namespace Purlpaws;

/// <summary>Which servers, content and tools a build talks to.</summary>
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

/// <summary>Whose content the game asks for. Desktops share that of <see cref="Google"/>.</summary>
public enum OperatingSystem
{
    Unknown = -1,
    iOS = 0,
    Google = 1,
}

public static class OSConvert
{
    public static RuntimePlatform ToRuntimePlatform(OperatingSystem system) => system switch
    {
        OperatingSystem.iOS => RuntimePlatform.IPhonePlayer,
        OperatingSystem.Google => RuntimePlatform.Android,
        _ => throw new ArgumentOutOfRangeException(nameof(system), system, null),
    };
}

/// <summary>What a build can be made for, by the name that it is given then.</summary>
public enum EnvSymbol
{
    DEV1 = 0,
    DEV2 = 1,
    UAT = 2,
    RELEASE = 3,
    LQA = 4,
}

/// <summary>
/// What this build is. The store's build is Release; another one says so when it is built, with
/// <c>-p:GameEnvironment=DEV1</c>. Only such a build can be switched to other servers by a stored choice.
/// </summary>
public static class PurlpawsEnvironment
{
    public const string CustomEnvKey = "kEnvType";
    public const string CustomOsKey = "kOperatingSystem";
    public const OperatingSystem OrigOperatingSystem = OperatingSystem.Google;

    static PurlpawsEnvironment() => Statics.OnReset(() => origEnvType = InferEnvType(GetEnv()));

    /// <summary>The environment that the build was made for.</summary>
    public static EnvType origEnvType { get; internal set; } = InferEnvType(GetEnv());

    public static EnvType envType => IsSwitchable ? CustomEnvType : origEnvType;

    public static OperatingSystem operatingSystem => IsSwitchable ? CustomOS : OrigOperatingSystem;

    /// <summary>The tester's choice, from the next read on.</summary>
    public static EnvType CustomEnvType
    {
        get => (EnvType)Preferences.GetInt(CustomEnvKey, (int)origEnvType);
        set => Preferences.SetInt(CustomEnvKey, (int)value);
    }

    public static OperatingSystem CustomOS
    {
        get => (OperatingSystem)Preferences.GetInt(CustomOsKey, (int)OrigOperatingSystem);
        set => Preferences.SetInt(CustomOsKey, (int)value);
    }

    /// <summary>False for a release, or a stored choice could lead players to the testers' tools and servers.</summary>
    public static bool IsSwitchable => origEnvType != EnvType.Release;

    public static string envTypeStr => DescribeEnv(envType);
    public static string operatingSystemStr => DescribeOS(operatingSystem);
    public static int envTypeId => EnvTypeAsId(envType);

    public static string DescribeEnv(EnvType env) => env switch
    {
        EnvType.Release => "release",
        EnvType.UAT => "uat",
        EnvType.Dev1 => "dev1",
        EnvType.Dev2 => "dev2",
        EnvType.Local => "local",
        EnvType.LQA => "lqa",
        _ => "",
    };

    public static string DescribeOS(OperatingSystem os) => os switch
    {
        OperatingSystem.Unknown => "unknown",
        OperatingSystem.iOS => "ios",
        OperatingSystem.Google => "android",
        _ => "",
    };

    /// <summary>The number by which the backend knows the environment.</summary>
    public static int EnvTypeAsId(EnvType env) => env switch
    {
        EnvType.Release => 4,
        EnvType.UAT => 3,
        EnvType.Dev1 => 1,
        EnvType.Dev2 => 2,
        EnvType.Local => 6,
        EnvType.LQA => 5,
        _ => -1,
    };

    /// <summary>The environment that the build names, or null.</summary>
    public static string? GetEnv() =>
        typeof(PurlpawsEnvironment).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .FirstOrDefault(static entry => entry.Key == "ENVIRONMENT")?.Value;

    public static bool IsDefined(EnvSymbol symbol) => GetEnv() == symbol.ToString();

    internal static EnvType InferEnvType(string? named) => named switch
    {
        null or nameof(EnvSymbol.RELEASE) => EnvType.Release,
        nameof(EnvSymbol.UAT) => EnvType.UAT,
        nameof(EnvSymbol.DEV2) => EnvType.Dev2,
        nameof(EnvSymbol.LQA) => EnvType.LQA,
        _ => EnvType.Dev1,
    };
}
