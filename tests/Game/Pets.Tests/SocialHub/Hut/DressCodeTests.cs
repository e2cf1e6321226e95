/*
 * Builds the dress code sign on a bare screen and checks its size in three states: smaller than
 * folded during the pause, unfolded once a week's data is filled in, and still unfolded after a
 * double click.
 */
namespace Purlpaws.Tests.SocialHub;

public sealed class DressCodeTests : GameTest
{
    [Fact]
    public void The_sign_shrinks_for_the_pause_and_has_room_for_the_next_week()
    {
        new Node("Texts").Add(new LocalizationAssistant());
        var (folded, unfolded) = (new Vector2(1000, 260), new Vector2(1000, 340));
        var sign = Kit.NewScreen("Screen").AddDressCode("Dress Code", folded, unfolded);

        sign.FillFwOver();
        Play(1);
        Assert.False(sign._metIcon.Active);
        // The pause needs less room than even the folded sign, so a plain fold would fail here.
        Assert.True(sign.Node.Rect!.Height < folded.Y);

        sign.FillData(areMet: true, "A hat", "Any hat");
        Play(1);
        Assert.True(sign._metIcon.Active);
        Assert.Equal(unfolded, sign.Node.Rect.Size);
    }

    [Fact]
    public void A_double_click_unfolds_the_sign_as_well()
    {
        new Node("Camera").Add(new Camera { FitsScreen = true });
        new Node("Texts").Add(new LocalizationAssistant());
        var unfolded = new Vector2(1000, 340);
        var sign = Kit.NewScreen("Screen").AddDressCode("Dress Code", new(1000, 260), unfolded);
        sign.FillData(areMet: true, "A hat", "Any hat");
        GameLoop.Step();

        // Both taps come before any further play, so the second one must not fold the sign again.
        Tap(sign._metButton!);
        Tap(sign._metButton!);
        Play(1);
        Assert.Equal(unfolded, sign.Node.Rect!.Size);
    }
}
