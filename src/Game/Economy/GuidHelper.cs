namespace Purlpaws;

/// <summary>Items that the code knows by name.</summary>
public static partial class GuidHelper
{
    public const string TABBY_CAT_GUID = "ff987ab3-4080-436d-8cc2-fd9c67387e10";
}
