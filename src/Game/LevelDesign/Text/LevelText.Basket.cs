/*
 * Adds the basket and reads the words behind its name: a colour, which it needs, and a number of
 * chips, which may be left out.
 */
using System.Globalization;

namespace Purlpaws;

public static partial class LevelText
{
    static void AddBasket() => obstacles["basket"] = new(BlockType.Basket, Basket.MaxLevels, isShut: true)
    {
        ReadDetails = ReadBasket,
    };

    /// <summary>Reads "basket-red" or "basket2-red-6": the basket's colour, and how many chips it throws.</summary>
    static void ReadBasket(Words line, string[] details, LevelSpawnBlockData basket)
    {
        if (details.Length is not (1 or 2)) throw line.Fault("a basket has one colour, such as basket-red");
        basket.blockIdentity = basket.blockIdentity with { color = ReadColor(line, details[0]) };
        // Without a second word, extraData stays as it was.
        if (details is not [_, var word]) return;

        // NumberStyles.None lets only digits through, so a sign or a space is refused whatever the
        // number.
        if (!int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int amount)
            || amount is < 1 or > 99)
        {
            throw line.Fault($"a basket throws 1 to 99 chips, not {word}");
        }
        basket.extraData = new SpawnExtraData(ExtraDataType.SpawnAmount, amount);
    }
}
