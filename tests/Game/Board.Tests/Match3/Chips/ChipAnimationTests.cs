/*
 * Checks how SpineChipAnimation turns the names the game asks for into clips of a skeleton, and
 * how clips written in code play beside them. Make builds the piece both need on one node, and
 * Play then moves time on. One test stands apart and guards the shared random numbers against a
 * mere effect.
 */
namespace Purlpaws.Tests.Match3.Chips;

public class ChipAnimationTests : GameTest
{
    /// <summary>
    /// Without clips the piece has only its skeleton; with them addDefault is set as well. The
    /// ClipPlayer doesn't start by itself, so a clip runs only when it is asked for.
    /// </summary>
    static SpineChipAnimation Make(params Clip[] clipsInCode)
    {
        var piece = new Node("Piece");
        piece.Add(new ClipPlayer { PlaysByItself = false }).Clips.AddRange(clipsInCode);
        piece.Add<ChipAnimationEvent>();
        return piece.Add(new SpineChipAnimation
        {
            skeleton = piece.Add(new Skeleton { Data = SkeletonData.Get("board/rainbow") }),
            addDefault = clipsInCode.Length > 0,
            convertedNameHit = "ball_match_end",
        });
    }

    [Theory]
    [InlineData("Flashing", "ball_jump", false, 1.2f)]
    [InlineData("Idle", "ball_idle", true, 1.5f)]
    [InlineData("Hit", "ball_match_end", false, 1.5f)]
    [InlineData("ball_match_loop", "ball_match_loop", false, 1.5f)]
    public void A_meaning_becomes_a_clip_of_the_figure(string meaning, string clip, bool loops, float speed)
    {
        var entry = Make().Play(meaning, loop: false, timeScale: 1.5f)!;
        Assert.Equal((clip, loops), (entry.Clip, entry.Loop));
        Assert.Equal(speed, entry.TimeScale, 0.001f);
    }

    [Fact]
    public void A_trembling_thread_leaves_the_games_dice_alone()
    {
        var (start, end) = (new Node("Start"), new Node("End") { Position = new Vector2(100, 0) });
        // Drawing from the shared source for a mere effect would change the chips that come after
        // it, and a seed would no longer give the same game.
        ulong dice = RandomSource.Shared.State;
        start.Add(new Lightning { start = start, end = end, color = Color.White, sortingLayer = "Chips" });
        Play(0.2);
        Assert.Equal(dice, RandomSource.Shared.State);
    }

    [Fact]
    public void A_loop_in_code_plays_along_and_finishes_its_round()
    {
        var animator = Make(new Clip("Flashing", 0.8f) { Loops = true });
        animator.Play("Flashing", loop: true);
        Play(0.5);

        // Called 0.5 seconds into a round of 0.8. After 0.3 more something still plays, though no
        // longer as Flashing, and another 0.3 later it has ended.
        animator.Complete("Flashing");
        Play(0.3);
        Assert.Equal((false, true), (animator.IsPlaying("Flashing"), animator.IsPlaying()));
        Play(0.3);
        Assert.False(animator.IsPlaying());
    }

    [Fact]
    public void The_moments_of_clips_can_lead_on_and_end_the_piece()
    {
        // The first clip calls the second at 0.1 seconds, and that one ends the piece at its own
        // 0.3, so 0.6 seconds are enough for both.
        var animator = Make(
            new Clip("KnitAway", 0.2f).Call(0.1f, "PlayAnimation", "Gone"),
            new Clip("Gone", 0.3f).Call(0.3f, "DestroySelf"));
        animator.Play("KnitAway");
        Play(0.6);
        Assert.False(animator.IsAlive());
    }
}
