/*
 * PhotoData carries the kind of picture, Photo unless set otherwise.
 */
namespace Purlpaws;

public enum PhotoType
{
    Photo = 0,
    Selfie = 1,
}

public sealed class PhotoData
{
    public PhotoType photoType;
}
