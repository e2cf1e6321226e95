using System.Buffers.Text;
using System.Text;

namespace Purlpaws;

// A look as bytes (CatLookDto), and those as Base64 for addresses, without padding.
public sealed partial class CatLook
{
    /// <summary>Reads a look. It never throws: too few bytes give an empty look that is marked as fake.</summary>
    public CatLook(byte[] source, bool isFake = false)
    {
        try
        {
            Read(CatLookDto.FromBytesArray(source), CatLookItemsMap.Map);
            IsFake = isFake;
        }
        catch (FormatException error)
        {
            LogUnreadable(error);
            (IsFake, _fakeLookString) = (true, Base64Url.EncodeToString(source));
        }
    }

    /// <summary>
    /// Reads a look. It never throws: a text that is no look gives an empty one, which is marked as fake and keeps the
    /// text.
    /// </summary>
    public static CatLook ParseFrom(string? source, bool forceFake = false)
    {
        if (string.IsNullOrEmpty(source)) return new CatLook("empty", isFake: true);
        try
        {
            string padding = (source.Length % 4) switch { 2 => "==", 3 => "=", _ => "" };
            byte[] bytes = Convert.FromBase64String(source.Replace('_', '/').Replace('-', '+') + padding);
            var look = new CatLook(bytes, forceFake);
            if (look.IsFake) look._fakeLookString = source;
            return look;
        }
        catch (FormatException error)
        {
            LogUnreadable(error);
            return new CatLook(source, isFake: true);
        }
    }

    /// <summary>Reads a look on a server: a text that is no look throws a <see cref="FormatException"/>.</summary>
    internal static CatLook Parse(string source, CatLookItemsMap map)
    {
        var look = new CatLook(isFake: false);
        look.Read(CatLookDto.FromBytesArray(Base64Url.DecodeFromChars(source)), map);
        return look;
    }

    /// <summary>A name as other players will see it, but for its length.</summary>
    public static string? ProcessCatNameChars(string? name)
    {
        if (name != null) return ReadName(Encoding.ASCII.GetBytes(name));
        EngineLog.Error("Error during catName processing. There is no name");
        return name;
    }

    public byte[] GetBytes() => [.. Dto.ToByteList()];

    public override string? ToString() => IsFake ? _fakeLookString : ToStringIgnoringFake();

    public string ToStringIgnoringFake() => Base64Url.EncodeToString(GetBytes());

    public void FillDto() => FillDto(CatLookItemsMap.Map);

    internal void FillDto(CatLookItemsMap map) => _dto = GenerateDto(map);

    /// <summary>A look that was neither built nor read counts as one of nothing.</summary>
    CatLookDto Dto => _dto ?? GenerateDto(CatLookItemsMap.Map);

    void Read(CatLookDto dto, CatLookItemsMap map)
    {
        _dto = dto;
        CatName = ReadName(dto.CatName);
        UserId = Encoding.ASCII.GetString([.. dto.UserId.Where(static letter => letter != 0)]);
        CatGuid = map.TransferItem(dto.CatGuid);
        AccessoriesGuid =
            [.. dto.Accessories.Select(map.TransferItem).OfType<string>().Where(static guid => guid != "")];
        (Hat, Sweater, Scarf) = (new(dto.Hat, map), new(dto.Sweater, map), new(dto.Scarf, map));
    }

    static void LogUnreadable(FormatException error) => EngineLog.Error($"A look cannot be read: {error.Message}");

    CatLookDto GenerateDto(CatLookItemsMap map)
    {
        return new CatLookDto(map.TransferItem(CatGuid),
            GenerateCloth(Hat), GenerateCloth(Sweater), GenerateCloth(Scarf),
            Padded(AccessoriesGuid?.Select(map.TransferItem), CatLookDto.MostAccessories),
            ClearStringForDto(CatName, CatLookDto.CatNameSize), ClearStringForDto(UserId, CatLookDto.UserIdSize));

        CatClothDto GenerateCloth(CatCloth? cloth) => new(map.TransferItem(cloth?.ClothItemGuid),
            Array.ConvertAll(Padded(cloth?.Patterns, CatClothDto.Layers), layer => new CatClothPatternDto(
                map.TransferPattern(layer?.PatternGuid),
                Padded(layer?.Colors.Select(map.TransferColor), CatClothPatternDto.Colors))));
    }

    static byte[] ClearStringForDto(string? text, int width) =>
        Padded(Encoding.ASCII.GetBytes(text ?? "").Select(LetterOrSpace), width);

    static string ReadName(byte[] name) => Encoding.ASCII.GetString(Array.ConvertAll(name, LetterOrSpace)).TrimEnd(' ');

    static byte LetterOrSpace(byte sign) => char.IsAsciiLetterOrDigit((char)sign) ? sign : (byte)' ';

    /// <summary>Cut to that length, or filled up with zero or null.</summary>
    internal static T[] Padded<T>(IEnumerable<T>? values, int length)
    {
        var padded = (values ?? []).ToArray();
        Array.Resize(ref padded, length);
        return padded;
    }
}
