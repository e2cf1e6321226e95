/*
 * Checks which sounds are asked for, in which order and in which frame, while real scenes of the
 * game are played. Listen records each name with its frame; See steps until something is visible
 * and returns that frame, so a test can compare the two moments. Fanfares picks out the sounds
 * that turn the music down and also checks that they do not overlap. Listen is called right before
 * the action of interest, to keep out the sounds of the way there.
 */
using static Purlpaws.VotingScreenContext;

namespace Purlpaws.Tests.App;

/// <summary>
/// What is heard belongs to what is seen: the right names, in their order, in the frame of the event.
/// </summary>
public class SoundMomentTests : GameTest
{
    /// <summary>
    /// Filled in the order of the requests, which the comparisons of names and frames depend on.
    /// </summary>
    readonly List<(int Frame, string Name)> heard = new();

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    string Names => string.Join(' ', heard.Select(static sound => sound.Name));

    /// <summary>
    /// Adds a handler each time, so a second call in one test would record each sound twice; use
    /// heard.Clear() to start over.
    /// </summary>
    void Listen()
    {
        heard.Clear();
        AudioAssistant.Asked += name => heard.Add((Time.Frame, name));
    }

    /// <summary>
    /// Answers with the first time the name was heard and throws if it was not heard at all.
    /// </summary>
    int FrameOf(string name) => heard.First(sound => sound.Name == name).Frame;

    /// <summary>Steps until it is seen, and answers with the frame.</summary>
    static int See(Func<bool> sight)
    {
        StepUntil(sight, seconds: 60);
        return Time.Frame;
    }

    /// <summary>Sounds for which the music steps back; none of them may begin before the last one has ended.</summary>
    string Fanfares()
    {
        var fanfares = Sound.ReadAll().Where(static sound => sound.fadeMusic).ToDictionary(static sound => sound.name);
        var played = heard.FindAll(sound => fanfares.ContainsKey(sound.Name));
        // Pairs each fanfare with the one after it; with one or none there is nothing to compare.
        foreach (var (first, next) in played.Zip(played.Skip(1)))
        {
            double length = fanfares[first.Name].clips[0].Length;
            // Frames times the length of a step give the seconds between the two starts, which
            // have to cover the whole first clip.
            Assert.True((next.Frame - first.Frame) * Time.Step >= length, $"{next.Name} begins over {first.Name}");
        }
        return string.Join(' ', played.Select(static sound => sound.Name));
    }

    [Fact]
    public void A_swap_is_heard_when_the_board_takes_it_or_sends_it_back()
    {
        StartGame("1");
        AwaitTurn();
        Play(1);
        var moves = Session.FindMoves();
        // Two neighbouring chips whose swap is not among the possible moves, so the board has to
        // send them back.
        var idle = Slot.GetAll(slot => slot.chip != null && slot[Side.Right]?.chip != null
            && !moves.Exists(move => move.from == slot.coord && move.to == slot.coord + int2.right))[0];
        Listen();
        Chip.Swap(idle.chip!, Side.Right, swipeSpeed: 1);
        Play(1);
        Assert.Equal("SwapFailed", Names);

        var (chip, goal) = (Slot.GetSlot(moves[0].from)!.chip!, Slot.GetSlot(moves[0].to)!);
        // Drops the failed swap but keeps the handler that is already listening.
        heard.Clear();
        Chip.Swap(chip, Utils.SideFromCoords(moves[0].from, moves[0].to), swipeSpeed: 1);
        // The frame in which the chip belongs to its new slot is the one in which the swap has to
        // be heard. One more step lets the match follow.
        int arrived = See(() => chip.slot == goal);
        GameLoop.Step();
        Assert.Equal("SwapSuccess Match1", Names);
        Assert.Equal(arrived, FrameOf("SwapSuccess"));
    }

    [Fact]
    public void A_multicolour_chip_climbs_the_scale_step_by_step()
    {
        StartGame("multicolour");
        AwaitTurn();
        Listen();
        Swipe(new int2(1, 1), new int2(2, 1));
        See(() => heard.Exists(static sound => sound.Name == "ChipHit"));
        var steps = heard.FindAll(static sound => sound.Name.StartsWith("Match"));
        Assert.True(steps.Count >= 4, Names);
        // With four matches the names must be Match1, Match2, Match3 and Match4, without a gap or
        // a repeat.
        Assert.Equal(Enumerable.Range(1, steps.Count).Select(static step => $"Match{step}"),
            steps.Select(static step => step.Name));
        // At least five frames apart, so that the steps are heard one by one and not as a single
        // chord.
        Assert.All(steps.Zip(steps.Skip(1)), static pair => Assert.True(pair.Second.Frame - pair.First.Frame >= 5));
    }

    [Fact]
    public void A_win_has_a_fanfare_for_the_goal_and_one_for_the_end_of_the_feast()
    {
        StartGame().SkipToMap();
        LevelWay.Enter(10);
        Listen();
        Session.GameWin();
        int ended = See(static () => !Session.isPlaying), shown = See(static () => Nodes.First<GameWinUI>() != null);
        Play(8);
        Assert.Equal("winner_celebration YouWin", Fanfares());
        // The end is noticed by stepping, so the fanfare may lie in that frame or in the one
        // before.
        Assert.InRange(FrameOf("YouWin"), ended - 1, ended);
        Assert.Equal(shown, FrameOf("Purlpaws_GameWin"));
        Assert.InRange(FrameOf("CatsWinPaw"), shown, shown + 60);
        // Only sounds after the screen's first frame count here, and each star has to follow a paw
        // of its own.
        Assert.Equal("CatsWinPaw Star1 CatsWinPaw Star2 CatsWinPaw Star3", string.Join(' ', heard
            .Where(sound => sound.Frame > shown && (sound.Name == "CatsWinPaw" || sound.Name.StartsWith("Star")))
            .Select(static sound => sound.Name)));
    }

    [Fact]
    public void A_loss_has_one_fanfare_with_its_screen()
    {
        StartGame().SkipToMap();
        LevelWay.Enter(10);
        Listen();
        LevelWay.RunOutOfMoves();
        PressBack();
        int shown = See(static () => Nodes.First<GameLostUI>() != null);
        Play(3);
        Assert.Equal("Purlpaws_GameLose", Fanfares());
        // Both sounds have to fall in the very frame in which the screen appears.
        Assert.Equal((shown, shown), (FrameOf("YouLose"), FrameOf("Purlpaws_GameLose")));
        Assert.Single(heard, static sound => sound.Name == "NoMoreMoves");
    }

    [Fact]
    public void A_photo_is_heard_with_the_flash()
    {
        StartGame().SkipToMap();
        HomeVisit.MoveIn();
        HomeVisit.Press("Photo");
        Listen();
        Tap("Save");
        Assert.Equal("UIButton photo_taken", Names);
        // Checked with no time passing after the tap, so sound and flash belong to the same
        // moment.
        Assert.True(Nodes.First<PhotoBoothUI>()!._splash.Enabled);
        Assert.Equal(FrameOf("UIButton"), FrameOf("photo_taken"));
    }

    [Fact]
    public void A_party_begins_with_its_tune_once_the_curtain_has_gone()
    {
        StartGame().SkipToMap();
        var hidden = new List<bool>();
        // Notes for each request whether the screen is covered. The single false expected below
        // means that the tune came once, and in plain view.
        AudioAssistant.Asked += name =>
        {
            if (name == "Purlpaws_StartEvent") hidden.Add(Art.IsHidden);
        };
        MapVisit.GoToParty();
        Play(1);
        Assert.Equal([false], hidden);
    }

    [Fact]
    public void A_locked_booster_answers_a_press()
    {
        StartGame().SkipToMap();
        LevelWay.Enter(2);
        Listen();
        Tap("Pin/Locked");
        Assert.Equal(Motions.LockedSound, Names);
    }

    [Fact]
    public void A_vote_has_a_sound_of_its_own()
    {
        StartGame().SkipToMap();
        StagedContest.Open().OpenVoting(AfterVotingAction.TakeRewardForVoting, null);
        StepUntil(static () => Nodes.First<VotingScreenUI>()!.CanChoose);
        Play(0.5);
        Tap("Spot left/Place/Touch");
        Play(0.5);
        // Starts after the choice of a spot, so that only the vote itself is recorded.
        Listen();
        Tap("Vote");
        Assert.Equal("fw_vote", Names);
        // The vote closes the choice at once, so a second tap cannot count again.
        Assert.False(Nodes.First<VotingScreenUI>()!.CanChoose);
    }
}
