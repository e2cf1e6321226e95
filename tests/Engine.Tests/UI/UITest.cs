/*
 * Feeds touches, text and edit keys to the UI under test and runs one game step after each
 * gesture, so a test can assert as soon as a helper returns. Move and Lift work from the current
 * input position, so a Press has to come first.
 */
namespace Purlpaws.Tests.UI;

/// <summary>A canvas that fills the screen, a camera that shows it, and a finger.</summary>
public abstract class UITest : EngineTest
{
    protected readonly Camera Camera;
    protected readonly UIRect Canvas;

    protected UITest()
    {
        Camera = new Node("Camera").Add(new Camera { FitsScreen = true });
        Canvas = new Node("Canvas").Add(new UIRect());
        Canvas.Stretch();
    }

    /// <summary>
    /// Positions are counted from the middle of the screen: on a screen of 100 by 200, an element
    /// at (10, 0) is pressed at (60, 100).
    /// </summary>
    protected static Vector2 PlaceOf(IHasNode element) => Screen.Size / 2 + element.Node.Position;

    protected static void Press(IHasNode element) => Press(PlaceOf(element));

    protected static void Press(Vector2 at)
    {
        Input.FeedPress(true, at);
        GameLoop.Step();
    }

    protected static void Move(Vector2 by)
    {
        Input.FeedMove(Input.Position + by);
        GameLoop.Step();
    }

    protected static void Lift()
    {
        Input.FeedPress(false, Input.Position);
        GameLoop.Step();
    }

    protected static void Tap(IHasNode element)
    {
        Press(element);
        Lift();
    }

    protected static void Type(string text, params EditKey[] keys)
    {
        Input.FeedText(text);
        foreach (var key in keys) Input.FeedEdit(key);
        GameLoop.Step();
    }
}
