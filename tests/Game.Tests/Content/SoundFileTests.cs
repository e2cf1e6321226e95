/*
 * Fills the samples of shipped sounds completely and compares their number with the length that
 * the clip states.
 */
namespace Purlpaws.Tests;

public class SoundFileTests : GameTest
{
    [Theory]
    [InlineData("sounds/Match1")]
    [InlineData("sounds/get_new_achievement")]
    [InlineData("music/losescreen")]
    public async Task A_sound_plays_for_the_length_that_its_file_tells(string path)
    {
        Audio.Connect();
        var clip = Assets.Get<SoundClip>(path)!;
        clip.Hold();
        await clip.Samples!.Filled.ConfigureAwait(false);
        // One sample fewer is allowed, but none beyond the stated count.
        Assert.InRange(clip.Samples.Ready, clip.SampleCount - 1, clip.SampleCount);
        Assert.Empty(Log);
    }
}
