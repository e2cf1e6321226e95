using System.Globalization;

namespace Purlpaws;

/// <summary>Shows other players' pets as cats or as dogs to a player who wants to see only one kind.</summary>
public static class PetPreferenceHelper
{
    public static string ApplyPetPreference(string petGuid, string? ownerUserId, bool showCats, bool showDogs) =>
        showCats == showDogs ? petGuid
        : showCats ? TransformDogToCat(petGuid, ownerUserId)
        : TransformCatToDog(petGuid, ownerUserId);

    /// <summary>The cat that is shown in place of a dog: one of three, and always the same for one owner.</summary>
    public static string TransformDogToCat(string dogGuid, string? ownerUserId) =>
        GuidHelper.GetCatGroupForDog(dogGuid) is { } cats ? cats[GetUserIdHash(ownerUserId) % cats.Count] : dogGuid;

    public static string TransformCatToDog(string catGuid, string? ownerUserId) =>
        GuidHelper.GetDogForCat(catGuid) ?? catGuid;

    public static int GetUserIdHash(string? userId) => LastByteOf(userId) ?? 0;

    /// <summary>The number in the id's last two hexadecimal digits; null if it doesn't end in such.</summary>
    internal static int? LastByteOf(string? userId) => userId is { Length: >= 2 }
        && byte.TryParse(userId.AsSpan(^2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out byte number)
            ? number : null;
}
