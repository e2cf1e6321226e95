namespace Purlpaws;

// Left the pet, right the stage door, and over the pet the dress code. Between two weeks the box with the gifts stands
// before the pet.
public sealed partial class FashionHutLobbyEntranceTabUI
{
    // From the middle of the room's floor.
    const float PetX = -270, PetY = 450, PetScale = 1.7f, DoorX = 390, DoorY = 600, ActY = 470;
    const float SignX = -320, SignY = 1466, BoxY = 330, GlowY = 1100;

    /// <summary>The drawing order of the gifts, before the pet.</summary>
    const int GiftsOrder = 30;

    const float ActWidth = 620;

    /// <summary>From the tap until the box's lid flies off.</summary>
    const float LidTime = 0.4f;

    /// <param name="conditions">Opens the story of the week.</param>
    /// <param name="dressUp">The way to the wardrobe, as long as the look doesn't fit.</param>
    internal static FashionHutLobbyEntranceTabUI AddTo(UIRect room, out Button conditions, out Button dressUp)
    {
        var dusk = room.AddOrnament("Dusk", null).Fill();
        dusk.Color = Theme.Colors.Night.WithAlpha(0);
        var over = room.AddOrnament("Over", "contest/banner_over", new(1100, 220)).At(Anchor.Top, 0, -150);
        var theme = room.AddEntranceTheme("Theme").At(Anchor.Top, 0, -40);
        var door = room.AddImage("Open Door", Art.Get("contest/door_open"))
            .WithPivot(Anchor.Bottom).At(Anchor.Bottom, DoorX, DoorY);
        // The pet stands in the light, too.
        var glow = room.AddRect("Glow").At(Anchor.Bottom, 0, GlowY).Node
            .Add(new Skeleton { Data = SkeletonData.Get("contest/box_glow") });
        var closed = room.AddOrnament("Closed", "contest/sign_closed", new(360, 300)).At(Anchor.Bottom, DoorX, 1050);
        var podium = room.AddOrnament("Podium", "contest/tribune", Art.Get("contest/tribune").Size).Scaled(0.72f)
            .At(Anchor.Bottom, 0, PetY - 122);
        var poster = room.AddWeekPoster("Poster");
        var souvenir = room.AddRect("Mirror").At(Anchor.Bottom, PetX, 1100).AddLowWeekPoster("Last Week", default);
        var seat = room.AddRect("Seat").At(Anchor.Bottom, PetX, PetY);
        seat.Node.LocalScale = new Vector2(PetScale);

        var sign = room.AddDressCode("Dress Code", new(720, 360)).At(Anchor.Bottom, SignX, SignY);
        conditions = sign.AddIconButton("About", ButtonKind.Second, "info", size: Theme.Sizes.Touch)
            .At(Anchor.TopRight, -40, -10);
        // In the submit button's place, which is free until the look fits.
        dressUp = BesidePet(sign.notMetBg.AddRect("To Wardrobe").At(DoorX - SignX, ActY - SignY)
            .AddMainButton("Dress Up", "hut/dress_up"));

        // On the shut curtain: who has nothing that fits yet wants to see what would.
        var example = sign.notMetBg.AddLowWeekPoster("Example", new(DoorX - SignX, 1060 - SignY));

        var submit = BesidePet(room.AddMainButton("Submit", SubmitButtonLocalizationKey))
            .At(Anchor.Bottom, DoorX, ActY);
        var wait = room.AddCountdown("Wait").At(Anchor.Bottom, DoorX, ActY + 150);
        // Pinned to the shut curtain.
        var done = room.AddPaper("Done", new(480, 480)).At(Anchor.Bottom, DoorX, 1030);
        done.Node.LocalRotation = 2;
        done.AddOrnament("Rosette", "contest/badge_exclusive", new(130)).At(Anchor.Top, 0, -6);

        var gifts = room.AddRect("Gifts").Fill();
        gifts.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = GiftsOrder });
        var box = gifts.AddRect("Box").At(Anchor.Bottom, 0, BoxY).Node
            .Add(new Skeleton { Data = SkeletonData.Get("contest/box"), StartClip = "static_closed" });
        var confetti = gifts.AddRect("Confetti").At(Anchor.Bottom, 0, BoxY + 300).Node;
        confetti.Add(new Particles(fireworks));
        confetti.Active = false;
        FashionHutLobbyEntranceRewardView[] cards =
        [
            .. Enumerable.Range(1, 5)
                .Select(number => FashionHutLobbyEntranceRewardView.AddTo(gifts, $"Gift {number}")),
        ];
        var stars = room.AddRow("Stars", 0).At(Anchor.Top, 0, -330);

        door.Node.Add(new ButtonClickSound());
        return room.Node.Add(new FashionHutLobbyEntranceTabUI
        {
            _room = room.Node.Get<CanvasGroup>()!,
            theme = theme,
            entranceDoorOpened = door.Node,
            // Never smaller than the closed door, which is painted on the wall behind it.
            entranceOpenedDoorButton =
                door.Node.Add(new Button { Look = new() { HoveredSize = 1.03f, PressedSize = 1 } }),
            fwOverRibbonRoot = over.Node,
            entranceButton = submit,
            entranceButtonText = submit.Caption,
            submitButtonText = submit.Caption,
            _inactiveSubmitButtonColor = Theme.DisabledButtonText.Color,
            entranceChangeCatLabel = done.AddText("Text", "", Theme.Text with { Size = 50 }, new(400, 350)).At(0, -24),
            conditionsWidget = sign,
            catViewRoot = seat,
            starsRoot = stars.Node,
            starsImages = [.. Enumerable.Range(1, 5).Select(number => AddStar(stars, $"Star {number}"))],
            closedSign = closed.Node,
            Podium = podium.Node,
            Poster = poster,
            Example = example,
            Souvenir = souvenir,
            ourLeadersButton = room.AddMainButton("Leaders", "hut/see_leaders").At(Anchor.Bottom, 0, 260),
            networkIndicatorRoot = room.AddRect("Spinner").At(Anchor.Bottom, DoorX, 1150),
            resubmitTimer = wait,
            rewardRoot = gifts.Node,
            claimRewardButton = gifts.AddMainButton("Claim", "hut/open_gifts").At(Anchor.Bottom, 0, 180),
            boxAnimation = box,
            boxGlowAnimation = glow,
            boxOpenVfx = confetti,
            rewardsAnimator = AddAnimator(gifts, cards, dusk),
            Dusk = dusk,
            regularRewardItemViews = cards,
            gemsAnchor = gifts.AddRect("Currency Bar").Fill().Node,
            alternativeDescription =
                gifts.AddText("Replaced", "", Theme.Number, new(1200, 160)).At(Anchor.Bottom, 0, 180),
        });

        // Some jumpers have wide sleeves.
        static KitButton BesidePet(KitButton button)
        {
            button.Node.Rect!.Width = ActWidth;
            button.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = GiftsOrder - 1 });
            return button;
        }

        static Image AddStar(IHasNode row, string name)
        {
            const float size = 136;
            var star = row.AddOrnament(name, "contest/star_empty", new(size))
                .AddOrnament("Full", "contest/star").Fill().Turned();
            (star.FillShape, star.Fill) = (FillShape.FromLeft, 0);
            return star;
        }
    }

    /// <summary>Closed, the box hides its gifts; then they rise out of it one after the other, and the lights go down
    /// behind them.</summary>
    static Animator AddAnimator(UIRect gifts, FashionHutLobbyEntranceRewardView[] cards, Image dusk)
    {
        const float riseTime = 0.6f, interval = 0.12f, darkest = 0.55f;
        var animator = gifts.Node.Add(new Animator());
        animator.Clips.AddRange(
            new Clip("closed", 0.1f).Do(_ => Spread(0)).Call(0, () => animator.Set(AnimatorRewardCountName, 0)),
            new Clip("waiting", 0.1f).Do(_ => Spread(0)),
            new Clip("open", LidTime + riseTime + 5 * interval).Do(Spread));
        return animator.On(AnimatorRewardsResetName, play: "closed").On(AnimatorRewardsIdleName, play: "waiting")
            .When(static it => it.Number(AnimatorRewardCountName) > 0, play: "open", from: "waiting");

        void Spread(float time)
        {
            dusk.Alpha = darkest * Math.Min(time / riseTime, 1);
            int count = Math.Min((int)animator.Number(AnimatorRewardCountName), cards.Length);
            for (int i = 0; i < cards.Length; i++)
            {
                float way = Ease.OutBack.At(Math.Clamp((time - LidTime - i * interval) / riseTime, 0, 1));
                cards[i].Node.LocalScale = new Vector2(Math.Max(0, way));
                cards[i].At(Anchor.Bottom, PlaceOf(i, count).X * way, BoxY + 250 + PlaceOf(i, count).Y * way);
            }
        }
    }

    /// <summary>
    /// The place of a gift, seen from the box: three over the pet's head, and the last two beside it.
    /// </summary>
    static Vector2 PlaceOf(int index, int count)
    {
        const float pitch = 350, overPet = 850, beside = 540, half = 400;
        return index < 3 ? new((index - (Math.Min(count, 3) - 1) / 2f) * pitch, overPet)
            : new(index == 3 ? -beside : beside, half);
    }

    static readonly ParticleSettings fireworks = new()
    {
        Bursts = [new(LidTime, 60)],
        Sprites = ["board/fx/confetti", "board/fx/thread", "board/fx/star"],
        Color = StartColor.AnyOf(Theme.Colors.Reward, Theme.Colors.Lilac, Theme.Colors.Mint, Theme.Colors.Blush),
        Direction = (40, 140),
        Speed = (900, 2200),
        Drag = 1.6f,
        Gravity = new Vector2(0, -1200),
        Lifetime = (1.2f, 2),
        Size = (50, 90),
        Spin = (-360, 360),
    };
}
