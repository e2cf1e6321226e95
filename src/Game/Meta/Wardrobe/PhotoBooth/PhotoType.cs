namespace Purlpaws;

/// <summary>What kind of picture is shared.</summary>
public enum PhotoType
{
    Photo = 0,
    Selfie = 1,
}

public sealed class PhotoData
{
    public PhotoType photoType;
}
