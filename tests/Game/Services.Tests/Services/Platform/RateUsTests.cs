/*
 * Checks when a player may be asked to rate the game, how long the question then rests, and what
 * opens if the store's form fails. StartWithKnitted prepares a game with some garments and a store
 * page, and Answer takes the popup through a button or Back. The tests read what RequestRateUs
 * returns, the bridge calls and the pages opened.
 */
using Purlpaws.Native;

namespace Purlpaws.Tests;

public class RateUsTests : BridgeTest
{
    static RateUsService Service => Core.Get<RateUsService>()!;

    void StartWithKnitted(int garments)
    {
        StartGame().SkipToMap();
        PlatformSettings.AndroidStore = new("https://example.org/{0}");
        foreach (var garment in Core.Get<ItemDB>()!.allItems
            .Where(static item => item.itemTag == ItemTag.KnittingItem).Take(garments))
            Core.Get<Inventory>()!.CreateNewInventoryItem(garment);
    }

    static void Answer(string? button)
    {
        Assert.True(Service.RequestRateUs());
        // A second request is refused while the popup from the first is open.
        Assert.False(Service.RequestRateUs());
        Play(1);
        if (button == null) PressBack();
        else Tap(button);
        Play(2);
        Assert.Null(Nodes.First<RateUsPopupUI>());
    }

    [Fact]
    public void Who_has_knitted_little_is_not_asked()
    {
        StartWithKnitted(2);
        Assert.False(Service.RequestRateUs());
    }

    [Fact]
    public void Nobody_is_asked_while_there_is_no_page_to_rate_the_game_on()
    {
        StartWithKnitted(3);
        // Three garments are enough elsewhere, so the refusal must come from the missing page.
        PlatformSettings.AndroidStore = new();
        Assert.False(Service.RequestRateUs());
    }

    /// <summary>
    /// Leaving by Back counts like "Decline" and rests the question for 60 days, "Ok" for 90. Both
    /// sides of the limit are tried: day 59 refuses and day 60 asks.
    /// </summary>
    [Theory]
    [InlineData(null, 60)]
    [InlineData("Decline", 60)]
    [InlineData("Ok", 90)]
    public void The_question_comes_again_after_months(string? button, int days)
    {
        StartWithKnitted(3);
        Answer(button);
        Assert.Equal(button == "Ok", Bridge.CallsOf("requestReviewFlow").Any());
        Pass(days - 1);
        Assert.False(Service.RequestRateUs());
        Pass(1);
        Assert.True(Service.RequestRateUs());

        static void Pass(int days)
        {
            MoveClock(TimeSpan.FromDays(days));
            Play(1);
        }
    }

    /// <summary>
    /// A failure at either step opens the page once, and success at both opens none.
    /// </summary>
    [Theory]
    [InlineData(ReviewErrorCode.RequestFailed, ReviewErrorCode.NoError, 1)]
    [InlineData(ReviewErrorCode.NoError, ReviewErrorCode.LaunchFailed, 1)]
    [InlineData(ReviewErrorCode.NoError, ReviewErrorCode.NoError, 0)]
    public void If_the_stores_form_fails_its_page_opens_once(ReviewErrorCode request, ReviewErrorCode launch, int pages)
    {
        AllowError("Failed to request review flow");
        // The operation to complete is the first argument here but the second when launching. Both
        // complete within the call itself, before it returns.
        Bridge.Answers["requestReviewFlow"] = call => Complete(call[0], request);
        Bridge.Answers["launchReviewFlow"] = call => Complete(call[1], launch);
        StartWithKnitted(3);
        Answer("Ok");
        Assert.Equal(pages, ((SteppedDevice)Device.Services).Opened.Count);

        static bool Complete(object? operation, ReviewErrorCode error)
        {
            ((INativeObject)operation!).Call("onComplete", (int)error, new NativeObject());
            return true;
        }
    }
}
