/*
 * Builds the card for one pet: a framed window with the body, a ledge with the name, and a second
 * copy of the figure for the paws. The order of creation matters, since body, ledge and paws have
 * to lie over one another in that order. The finished parts are handed to the component, which
 * hides slots on each copy so that the two look like one pet.
 */
namespace Purlpaws;

public sealed partial class TutorialChooseCatEntity
{
    /// <summary>The figure that is shown until a screen has loaded the pet's own.</summary>
    const string AnyFigure = "pets/bramble";

    static readonly Vector2 cardSize = new(470, 600);

    /// <param name="name">The pet's item, without "item/".</param>
    internal static TutorialChooseCatEntity AddTo(IHasNode screen, string name, string figure = AnyFigure)
    {
        // Height of both figures above the card's bottom. The window begins 22 higher, so the body
        // is placed at 150 - 22 = 128 inside it and lines up with the paws at 150.
        const float ledge = 150, size = 0.92f;
        var card = screen.AddRect(name, cardSize);
        var frame = card.AddImage("Frame", Art.Get("tutorial/pet_frame"), cardSize);
        var window = card.AddRect("Window").Fill(new Edges(22, 22, -100, 22));
        var body = AddFigure(window, "Body", ledge - 22);
        var plate = card.AddOrnament("Ledge", "tutorial/pet_ledge", new(cardSize.X + 20, 160)).At(Anchor.Bottom, 0, 76);
        var caption = plate.AddPhrase("Name", string.Format(InputTextUIHelper.CatNameLocalizationKey, name),
            Theme.ButtonText, new(400, 90)).At(0, -6);
        card.Node.Add(new ButtonClickSound());
        // The paws are created in this initializer, after the ledge, and belong to the card, so
        // the window's mask does not clip them.
        return card.Node.Add(new TutorialChooseCatEntity
        {
            Guid = new Tables().GuidOf($"item/{name}"),
            hideSlots = ["paw_left", "paw_right"],
            _catAnimation = body,
            _catPaws = AddFigure(card, "Paws", ledge),
            _button = card.Node.Add(new Button { Face = frame }),
            _mask = window.Node.Add(new RectMask()),
            _allArt = [frame, plate, caption.Label!],
        });

        // Body and paws must share data, clip, X and scale, or the two halves of the pet would not
        // meet.
        Skeleton AddFigure(IHasNode parent, string part, float y)
        {
            var skeleton = parent.AddElement(part, default,
                new Skeleton { Data = SkeletonData.Get(figure), StartClip = "idle" }).At(Anchor.Bottom, -8, y);
            skeleton.Node.LocalScale = new Vector2(size);
            return skeleton;
        }
    }
}
