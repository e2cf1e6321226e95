/*
 * Seats the player before four garments in turn and checks that no price tag covers a tagged part
 * or another tag, and that its tie point lies on the part it prices.
 */
using static Purlpaws.Tools.Knitter;

namespace Purlpaws.Tests.Knitting;

public class PriceTagTests : KnittingTest
{
    [Theory]
    [InlineData("hat_teapot_cosy")]
    [InlineData("hat_beret")]
    [InlineData(Jumper)]
    [InlineData(Scarf)]
    public void Price_tags_hang_beside_the_garment_each_tied_to_its_layer(string garment)
    {
        Start(yarn: 20);
        SitDown(garment);
        var tagged = View.itemRoot.GetBelow<ItemView>()!.parts.FindAll(static part => part.priceTag != null);
        // Without this, a garment with no tags would pass, as the loop would have nothing to
        // check.
        Assert.NotEmpty(tagged);
        foreach (var part in tagged)
        {
            var tag = AreaOf(part);
            Assert.DoesNotContain(tagged, other => tag.Overlaps(other.partRenderer!.Bounds));
            Assert.DoesNotContain(tagged, other => other != part && tag.Overlaps(AreaOf(other)));
            // TiedTo is local to the part, so it is moved to world space before the colliders are
            // asked.
            var tie = part.Node.FromLocal(part.knittingParams.TiedTo);
            Assert.Same(part.Node, Colliders.At(tie).First().Node);
        }

        static Area AreaOf(ItemPartView part) =>
            part.priceTag!.Node.Rect!.Local.Transformed(part.priceTag.Node.ToWorld);
    }
}
