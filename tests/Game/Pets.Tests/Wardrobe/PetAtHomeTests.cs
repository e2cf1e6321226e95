/*
 * Steps the game on its map and listens to which clips the pet's figure starts, so a quiet pet
 * shows as an empty list and a busy one as several different HOME_ names. The tests about the pet
 * call MoveIn first, because the listening helper takes CatView.current and its figure for
 * granted. One more test reads the text of an invitation.
 */
using static Purlpaws.Tools.HomeVisit;

namespace Purlpaws.Tests.Pets;

public class PetAtHomeTests : GameTest
{
    static string[] PastimesWithinAMinute()
    {
        var clips = new List<string>();
        var figure = CatView.current!.catSpineView!.anim;
        // Started tells of clips that begin from now on, so one that is already playing does not
        // count.
        figure.Started += entry => clips.Add(entry.Clip);
        Play(60);
        return [.. clips.Where(static clip => clip.StartsWith("HOME_")).Distinct()];
    }

    [Fact]
    public void An_invitation_does_not_break_off_where_its_link_would_be()
    {
        StartGame().SkipToMap();
        var share = Helpers.CreateInstance<ShareBackground>(Footprint.ShareBackground)!;
        share.SetupLinkShare("share_text", "share_text_title", EAnalyticShareName.SelfieLink);
        Assert.Equal("", BackendHelper.GetShareUrl());
        // Even with an empty link the message has to end in a full stop.
        Assert.Matches(@"Purlpaws.*\.$", share.Message);
    }

    [Fact]
    public void It_makes_itself_comfortable_at_home_but_not_on_the_stool_before_the_mirror()
    {
        StartGame().SkipToMap();
        MoveIn();
        Assert.True(PastimesWithinAMinute().Length >= 3);
        Tap("Tab wardrobe");
        AwaitScreen(SceneName.Wardrobe);
        Assert.Empty(PastimesWithinAMinute());
    }

    [Fact]
    public void For_a_photo_it_gets_up_and_stays_up()
    {
        StartGame().SkipToMap();
        MoveIn();
        StepUntil(() => CatView.current!.IsAnimationPlaying("HOME_NAP"), seconds: 300);
        Press("Photo");
        Assert.False(CatView.current!.IsAnimationPlaying("HOME_NAP"));
        Assert.Empty(PastimesWithinAMinute());
    }
}
