/*
 * Converts a look between its fixed byte layout and value records, nested as look, garment and
 * knitted layer. Reading passes one offset by reference through these levels, so the order of the
 * reads is the layout, and the ToByteList methods must write in that same order. Garments and
 * layers define their own equality, because the generated one would compare their arrays by
 * reference.
 */
using System.Buffers.Binary;

namespace Purlpaws;

/// <summary>
/// A look as other players' games read it; no byte may move. The pet (2 bytes), hat, sweater and scarf (14 each), five
/// accessories (2 each), the pet's name (10) and the owner (24; 16 in older looks). Numbers are little-endian, and
/// those of <see cref="CatLookItemsMap"/>.
/// </summary>
public readonly record struct CatLookDto(ushort CatGuid, CatClothDto Hat, CatClothDto Sweater, CatClothDto Scarf,
    ushort[] Accessories, byte[] CatName, byte[] UserId)
{
    public const int CatNameSize = 10, UserIdSize = 24, UserNameSize = 16, MostAccessories = 5;

    /// <summary>
    /// The name starts at 2 + 3 * 14 + 5 * 2 = 54, so the owner starts at 64 and an older look ends
    /// at 80.
    /// </summary>
    const int NameOffset = 54, UserIdOffset = NameOffset + CatNameSize, OlderSize = UserIdOffset + UserNameSize;

    /// <exception cref="FormatException">There are too few bytes.</exception>
    public static CatLookDto FromBytesArray(byte[] source)
    {
        // More than 80 bytes count as a newer look, which needs 88: 81 to 87 bytes fail, and bytes
        // after the 88th are ignored.
        int end = UserIdOffset + (source.Length > OlderSize ? UserIdSize : UserNameSize), offset = 0;
        if (source.Length < end) throw new FormatException($"A look has {end} bytes, not {source.Length}");
        return new CatLookDto(ReadIndex(source, ref offset),
            Hat: CatClothDto.FromBytesArray(source, ref offset),
            Sweater: CatClothDto.FromBytesArray(source, ref offset),
            Scarf: CatClothDto.FromBytesArray(source, ref offset),
            [.. Enumerable.Range(0, MostAccessories).Select(_ => ReadIndex(source, ref offset))],
            source[NameOffset..UserIdOffset], source[UserIdOffset..end]);
    }

    /// <summary>
    /// Arrays are written at the length they have, so the caller must pad them first; a 16-byte
    /// owner gives 80 bytes again.
    /// </summary>
    public List<byte> ToByteList() =>
    [
        .. BytesOf(CatGuid), .. Hat.ToByteList(), .. Sweater.ToByteList(), .. Scarf.ToByteList(),
        .. Accessories.SelectMany(BytesOf), .. CatName, .. UserId,
    ];

    public bool EqualsIgnoreNames(CatLookDto other) => CatGuid == other.CatGuid
        && Hat == other.Hat && Sweater == other.Sweater && Scarf == other.Scarf
        && Accessories.SequenceEqual(other.Accessories);

    internal static byte[] BytesOf(ushort index) => [(byte)index, (byte)(index >> 8)];

    /// <summary>
    /// Moves the offset on first, then reads at its old position.
    /// </summary>
    internal static ushort ReadIndex(byte[] source, ref int offset) =>
        BinaryPrimitives.ReadUInt16LittleEndian(source.AsSpan((offset += 2) - 2));
}

public readonly record struct CatClothDto(ushort Cloth, CatClothPatternDto[] PatternsDto)
{
    public const int Layers = 3;

    public static CatClothDto FromBytesArray(byte[] source, ref int offset)
    {
        var cloth = new CatClothDto(CatLookDto.ReadIndex(source, ref offset), new CatClothPatternDto[Layers]);
        for (int i = 0; i < Layers; i++) cloth.PatternsDto[i] = CatClothPatternDto.FromBytesArray(source, ref offset);
        return cloth;
    }

    public List<byte> ToByteList() =>
        [.. CatLookDto.BytesOf(Cloth), .. PatternsDto.SelectMany(static layer => layer.ToByteList())];

    public bool Equals(CatClothDto other) => Cloth == other.Cloth && PatternsDto.SequenceEqual(other.PatternsDto);
    /// <summary>
    /// Equal garments need equal hashes, and an array would add one by reference.
    /// </summary>
    public override int GetHashCode() => Cloth;
}

public readonly record struct CatClothPatternDto(byte PatternId, byte[] PatternColors)
{
    public const int Colors = 3;

    /// <summary>
    /// Pattern 0 with a colour is a plain knitted layer, not an empty one.
    /// </summary>
    public bool IsEmpty => PatternId == 0 && PatternColors.All(static color => color == 0);

    /// <summary>
    /// Relies on left-to-right evaluation: the pattern's byte, then three colours, four bytes in
    /// all.
    /// </summary>
    public static CatClothPatternDto FromBytesArray(byte[] source, ref int offset) =>
        new(source[offset++], source[offset..(offset += Colors)]);

    public List<byte> ToByteList() => [PatternId, .. PatternColors];

    public bool Equals(CatClothPatternDto other) =>
        PatternId == other.PatternId && PatternColors.SequenceEqual(other.PatternColors);

    public override int GetHashCode() => PatternId;
}
