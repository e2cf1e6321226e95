/*
 * Builds the common ground for pet tests: the constructor starts the game, adopts a tabby, makes a
 * touchable screen and hangs the shared view into it before the pet is shown there. Tests then
 * read the figure, the saved character data and the sounds through the members here.
 */
namespace Purlpaws.Tests.Pets;

/// <summary>The game on its map, with a tabby in the shared view in the middle of the screen.</summary>
public abstract class PetTest : GameTest
{
    protected readonly Stage Stage;
    protected readonly CatView View;
    protected readonly List<string> Sounds = new();

    protected static Character Pet => Core.Get<Character>()!;
    protected static CharacterData Saved => Pet.userProfile!.persistedData.characterData;

    protected Skeleton Figure => View.catSpineView!.anim;
    protected string? Clip => Figure.Current()?.Clip;

    protected PetTest()
    {
        Stage = StartGame();
        Stage.SkipToMap();
        Outfitter.Adopt("cat_tabby");
        var screen = Kit.NewScreen("Home");
        screen.AddElement("Touch", default, new TouchArea()).Fill().Node
            .Add(new PointerHandler()).Node.Add(new CatReactionEnabler());
        View = CatView.Get();
        View.Node.SetParent(screen.Node, keepWorld: false);
        Await(Pet.ShowPet(View, AccessorySortMask.All));
        Play(0.5);
        // Listening begins last, so the sounds of the set-up are not in the list.
        AudioAssistant.Asked += Sounds.Add;
    }

    protected static void Await(Task task)
    {
        StepUntil(() => task.IsCompleted);
        // A failed task is completed too; this throws its exception here.
        task.GetAwaiter().GetResult();
    }

    protected static InventoryItem Dress(InventoryItem piece, bool fake = false)
    {
        Pet.DressItem(piece, withSound: false, fake);
        Play(0.3);
        return piece;
    }
}
