/*
 * Checks the size factors for pets and the shadows below them on the voting stage. The size config
 * keeps a cache, so the test calls InvalidateCache after it has changed the list of overrides. The
 * shadow config is initialized before it is given a pet; it then shows the shadow for that kind of
 * pet and hides the other.
 */
namespace Purlpaws.Tests.Voting;

public class PetScaleTests : GameTest
{
    [Fact]
    public void The_settings_have_no_fault()
    {
        PetScaleConfigSO.GetInstance().Validate();
        Assert.DoesNotContain(Log, static entry => entry.Kind >= LogKind.Warning);
        Assert.All(PetScaleConfigSO.GetInstance().petScaleOverrides!, static pet =>
            Assert.True(GuidHelper.IsDog(pet.petGuid)));
    }

    [Theory]
    [InlineData("corgi", 1.2f)]
    [InlineData("tabby", 1)]
    [InlineData("", 1)]
    public void Of_two_sizes_for_one_pet_the_first_holds(string pet, float expected)
    {
        // The second corgi entry is passed over, the tabby without an entry gets 1, and so does
        // the empty id although the list gives it 2.
        var config = new PetScaleConfigSO { petScaleOverrides = [new("corgi", 1.2f), new("corgi", 0.8f), new("", 2)] };
        Assert.Equal(expected, config.GetScaleCoefficient(pet));

        config.petScaleOverrides = [new("corgi", 0.5f), new("tabby", 0.5f)];
        config.InvalidateCache();
        Assert.Equal(pet == "" ? 1 : 0.5f, config.GetScaleCoefficient(pet));
    }

    [Fact]
    public void A_dog_takes_the_place_of_the_cats_shadow()
    {
        var shadows = new VotingPetShadowConfig
        {
            catShadow = new() { shadowFader = NewShadow() },
            dogShadow = new() { shadowFader = NewShadow(), scaleMultiplier = 1.5f, positionOffset = new(0, 10) },
        };
        shadows.Initialize();
        shadows.UpdateShadowForPet(GuidHelper.TABBY_CAT_GUID);
        Play(1);
        Assert.Equal((true, false), Visible());
        shadows.UpdateShadowForPet(GuidHelper.CORGI_DOG_GUID);
        Play(1);
        Assert.Equal((false, true), Visible());

        var dog = shadows.dogShadow.shadowFader!.Node;
        // The node starts at scale 2, so the multiplier 1.5 gives 3: it multiplies the first scale
        // and does not replace it. The reset brings back 2 and the old position.
        Assert.Equal((new Vector2(3), new Vector2(0, 10)), (dog.LocalScale, dog.LocalPosition));
        shadows.ResetAllShadows();
        Assert.Equal((new Vector2(2), Vector2.Zero), (dog.LocalScale, dog.LocalPosition));

        (bool, bool) Visible() =>
            (shadows.catShadow.shadowFader!.IsVisible(), shadows.dogShadow.shadowFader!.IsVisible());

        static PetShadowFader NewShadow()
        {
            var image = new Node("Shadow").AddImage("Picture", null, new(100)).Scaled(2);
            return image.Node.Add(new PetShadowFader());
        }
    }
}
