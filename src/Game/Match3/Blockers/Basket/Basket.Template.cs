/*
 * Registers the basket's template under the name that its kind's row gives.
 */
namespace Purlpaws;

public sealed partial class Basket
{
    internal static void Register() =>
        BlockerTemplates.Add<Basket>("BasketGenerator", "basket", order: BlockerTemplates.ReorderableOrder);
}
