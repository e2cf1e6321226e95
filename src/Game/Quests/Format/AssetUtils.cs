/*
 * Makes the game's resolver chain MessagePack's default, so that calls without options of their
 * own can handle the quest records.
 */
using MessagePack;
using MessagePack.Resolvers;
using Purlpaws.QuestFormat;

namespace Purlpaws;

public static class AssetUtils
{
    /// <summary>
    /// The first resolver that has a formatter for a type wins, so the game's own stand before the
    /// library's.
    /// </summary>
    static readonly IFormatterResolver chain = CompositeResolver.Create(
        GeneratedResolver.Instance, PurlpawsResolver.Instance,
        BuiltinResolver.Instance, AttributeFormatterResolver.Instance, PrimitiveObjectResolver.Instance);

    /// <summary>Teaches <see cref="MessagePackSerializer"/> the game's records.</summary>
    public static void EnsureMessagePackCompositeResolver()
    {
        // Repeated calls change nothing while the chain is still in place.
        if (MessagePackSerializer.DefaultOptions.Resolver != chain)
            MessagePackSerializer.DefaultOptions = new MessagePackSerializerOptions(chain);
    }
}
