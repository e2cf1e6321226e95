/*
 * Names the platforms for OSConvert.ToRuntimePlatform, which never yields Other.
 */
namespace Purlpaws.Native;

public enum RuntimePlatform { Android, IPhonePlayer, Other }
