/*
 * Builds the three grids of TutorialChooseCatUIQuad: a mixed one, one of dogs and one of cats.
 * Register ties each template path to a call of Build, which makes the screen and computes a
 * place, an entrance and a card for each pet from its index in the list.
 */
namespace Purlpaws;

public sealed partial class TutorialChooseCatUIQuad
{
    /// <summary>Two cats and two dogs, for those who see dogs but don't get the full choice.</summary>
    public const string Mixed = "Tutorial/UI/ui-tutorial-choose-pet-quad";

    public const string Cats = "Tutorial/UI/ui-tutorial-choose-cat-full";
    public const string Dogs = "Tutorial/UI/ui-tutorial-choose-dog-full";

    internal static void Register()
    {
        Templates.Register(Mixed, static () =>
            Build(Mixed, columns: 2, size: 1.05f, "cat_tabby", "dog_corgi", "dog_white", "cat_red"));
        Templates.Register(Dogs, static () =>
            Build(Dogs, columns: 3, size: 0.94f, "dog_white", "dog_corgi", "dog_shepherd"));
        Templates.Register(Cats, static () => Build(Cats, columns: 3, size: 0.76f,
            "cat_black", "cat_black_white", "cat_brit", "cat_red", "cat_white", "cat_exot", "cat_rex", "cat_syam",
            "cat_tabby"));
    }

    static Node Build(string template, int columns, float size, params string[] pets)
    {
        var (screen, wall) = NewScreen(Path.GetFileName(template));
        var rays = Windowsill.AddRays(wall);
        // Both text groups hang on the screen and not on the wall, so each can be faded without
        // the other.
        var asking = screen.AddElement("Asking", default, new CanvasGroup()).Fill();
        Windowsill.AddTitle(asking, "Title", "tutorial/pet/question", 0.86f);
        var greeting = screen.AddElement("Greeting", default, new CanvasGroup { Alpha = 0 }).Fill();
        Windowsill.AddTitle(greeting, "Title", "tutorial/pet/chosen", 0.83f);
        var pillow = AddPillow(screen);

        var step = new Vector2(540, 650) * size;
        // The grid's centre, in columns and rows; the row count relies on integer division. Nine
        // pets in three columns give (2, 8 / 3 = 2) / 2 = (1, 1), and three dogs give (1, 0).
        var middle = new Vector2(columns - 1, (pets.Length - 1) / columns) / 2;
        return screen.Node.Add(new TutorialChooseCatUIQuad
        {
            background = wall, shine = rays, labelsFirst = asking, labelsSecond = greeting, pillow = pillow,
            catLoadingData = [.. pets.Select(AddSlot)],
            centerTargetPoint = AddCentre(screen),
            confetti = screen.AddElement("Confetti", default, new Particles(TargetReachedUI.confetti)).Off().Node,
            backButton = template == Mixed ? null : AddBackButton(wall),
        }).Node;

        ChooseCatLoadingData AddSlot(string pet, int index)
        {
            // Rows fill from the top left. Cat 5 of the nine is in column 2, row 1, so x = (2 - 1)
            // * 410.4 and y = (1 - 1) * 494 - 96 = -96.
            float x = (index % columns - middle.X) * step.X, y = (middle.Y - index / columns) * step.Y - 96;
            var card = TutorialChooseCatEntity.AddTo(screen, pet);
            return new(card, AddEntrance(screen, x), AddMarker(screen, x, y, size));
        }
    }
}
