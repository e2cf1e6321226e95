/*
 * Keeps a setting as two arrays, one for iOS and one for Google, with a slot for each environment
 * number from 0 to 5. EnvVarConverter creates the setting through its parameterless constructor
 * and fills the slots with SetIos and SetAndroid; value then picks the slot for the running system
 * and environment at each call.
 */
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>A setting with a value for each environment and operating system.</summary>
public class EnvVar<T>
{
    /// <summary>
    /// An environment with the number 6 would need a 7 here, or Index would send it to Dev1.
    /// </summary>
    const int Environments = 6;

    readonly T[] ios = new T[Environments];
    readonly T[] google = new T[Environments];

    /// <summary>A setting with the same value everywhere.</summary>
    protected EnvVar(T value)
    {
        Array.Fill(ios, value);
        Array.Fill(google, value);
    }

    /// <summary>The value for where the game runs now.</summary>
    public T value => GetValue(PurlpawsEnvironment.operatingSystem, PurlpawsEnvironment.envType);

    /// <summary>
    /// A system other than Google reads the iOS array.
    /// </summary>
    public T GetValue(OperatingSystem os, EnvType env) =>
        os == OperatingSystem.Google ? GetValueAndroid(env) : GetValueIos(env);
    public T GetValueIos(EnvType env) => ios[Index(env)];
    public T GetValueAndroid(EnvType env) => google[Index(env)];

    internal void SetIos(EnvType env, T value) => ios[Index(env)] = value;
    internal void SetAndroid(EnvType env, T value) => google[Index(env)] = value;

    /// <summary>
    /// An environment outside 0 to 5 shares the slot of Dev1, for reading and writing alike:
    /// (EnvType)7 lands there and does not throw.
    /// </summary>
    static int Index(EnvType env) => (int)env is >= 0 and < Environments ? (int)env : (int)EnvType.Dev1;
}

[JsonConverter(typeof(EnvVarConverter<EnvString, string>))]
public sealed class EnvString(string value) : EnvVar<string>(value)
{
    public EnvString() : this("") { }
}

[JsonConverter(typeof(EnvVarConverter<EnvInt, int>))]
public sealed class EnvInt(int value) : EnvVar<int>(value)
{
    public EnvInt() : this(0) { }
}

[JsonConverter(typeof(EnvVarConverter<EnvFloat, float>))]
public sealed class EnvFloat(float value) : EnvVar<float>(value)
{
    public EnvFloat() : this(0) { }
}

[JsonConverter(typeof(EnvVarConverter<EnvBool, bool>))]
public sealed class EnvBool(bool value) : EnvVar<bool>(value)
{
    public EnvBool() : this(false) { }
}
