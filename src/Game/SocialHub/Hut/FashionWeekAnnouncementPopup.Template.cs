/*
 * Builds the announcement popup: a stage with two acts, five gift cards, three texts, the buttons
 * and the three clips that drive them. Register makes Build available under the popup's key. Every
 * clip comes from Act, whose functions fade the acts, switch the texts and choose the button as
 * the clip plays. Timed calls in the clips go to OnAnimationEvent, which loads gifts or dresses
 * the pet. ShowGifts works from the clip's time alone, so the popup can jump to the end of the
 * last act.
 */
namespace Purlpaws;

public sealed partial class FashionWeekAnnouncementPopup
{
    const float FadeTime = 0.3f;

    // When the gifts for that many stars are shown.
    const float FourStars = 1.2f, FiveStars = 2.4f;

    internal static void Register() => Templates.Register(Footprint.FashionWeekTutorialPoup, Build);

    static Node Build()
    {
        const float floor = 120;
        var window = new PopupWindow(Footprint.FashionWeekTutorialPoup, "hut/announce/code") { Width = 1304 };
        var theatre = window.AddOrnament("Theatre", "contest/announce", new(1160, 860));
        var first = AddAct("First");
        var hats = first.AddRect("Hats").At(0, 250).Scaled(0.72f).Node
            .Add(new Skeleton { Data = SkeletonData.Get("contest/hats") });
        var firstPet = first.AddRect("Pet").At(Anchor.Bottom, 0, floor).Scaled(1.15f).Node;

        // The pet with the wings has a place of its own in front, and one to go back to.
        var (behind, front) = (AddPlace("Behind"), AddPlace("Front"));
        // Starts behind. Setup remembers this parent as the place to go back to.
        var winged = behind.AddRect("Winged Pet");

        var gifts = AddAct("Gifts");
        // Three pictures, for 3, 4 and 5 stars, at indexes 0, 1 and 2, as ShowGifts expects.
        Image[] ratings = [.. Enumerable.Range(3, 3).Select(stars =>
            gifts.AddOrnament($"{stars} Stars", $"contest/rating_{stars}", new(390, 180)).At(0, 300))];
        FashionRewardViewLoader[] cards = [.. Enumerable.Range(0, 5).Select(i => AddCard(gifts, i))];

        var words = window.AddRect("Words", new(1130, 210));
        var code = words.AddText("Code", "", Theme.Text, Vector2.Zero).Fill();
        var (wings, prizes) = (AddWords("Wings", "hut/announce/wings"), AddWords("Prizes", "hut/announce/gifts"));
        var next = window.Buttons.AddMainButton("Next", "hut/announce/next");
        next.IsSwitch = true;
        var go = window.Buttons.AddMainButton("Go", "hut/announce/go");

        FashionWeekAnnouncementPopup popup = null!;   // Set below, long before a clip plays.
        popup = new FashionWeekAnnouncementPopup
        {
            _themeName = window.TitleSetByCode(),
            _conditionDescription = code,
            _conditionStartText = new() { localizationKey = "hut/announce/code" },
            _closeButton = window.AddCloseButton(),
            _letsGoButton = go,
            _skipButton = next,
            _catParent = winged,
            _bg = front.Node,
            _catToDress_parent = firstPet,
            _loader = cards,
            _hatsLoopAnimation = hats,
            _stepAnimationController = theatre.Node.Add(new ClipPlayer { PlaysByItself = false }),
            _stepAnimations =
            [
                Act("step_0", 3, first, code).Call(0, () => popup.OnAnimationEvent("loop_hats"))
                    .Call(1.2f, () => popup.OnAnimationEvent("put_cloth_on")),
                Act("step_1", 1, null, wings),
                // The last call is for somebody in a hurry, who jumps to the end.
                Act("step_2", 3, gifts, prizes).Do(ShowGifts)
                    .Call(FourStars, () => popup.OnAnimationEvent("show_rewards_4"))
                    .Call(FiveStars, () => popup.OnAnimationEvent("show_rewards_5"))
                    .Call(3, () => popup.OnAnimationEvent("show_rewards_5")),
            ],
        };
        return window.For(popup);

        UIRect AddAct(string name)
        {
            var act = theatre.AddRect(name).Fill();
            // Transparent at first; the clips bring an act in.
            act.Node.Add(new CanvasGroup { Alpha = 0 });
            return act;
        }

        UIRect AddPlace(string name) => theatre.AddRect(name).At(Anchor.Bottom, 0, floor).Scaled(1.15f);

        TextProxy AddWords(string name, string key) => words.AddPhrase(name, key, Theme.Heading, Vector2.Zero).Fill();

        // Shows one act and its words, and hides the others.
        Clip Act(string name, float length, UIRect? shown, TextProxy said)
        {
            var clip = new Clip(name, length).Do(time =>
            {
                // Only the last clip has an end. It is 3 long, so from 2.7 on the button that goes
                // to the hut takes the place of the one for the next act.
                bool isOver = name == "step_2" && time >= length - FadeTime;
                (next.Node.Active, go.Node.Active) = (!isOver, isOver);
            });
            foreach (var act in (UIRect[])[first, gifts])
            {
                var group = act.Node.Get<CanvasGroup>()!;
                // About 3.33 a second up or down, so a full fade takes 0.3 seconds. It starts from
                // the current alpha, and a fade that was cut short goes on from there in the next
                // clip. Where no act is shown, both fade out.
                float speed = (act == shown ? 1 : -1) / FadeTime;
                clip.Do(_ => group.Alpha = Math.Clamp(group.Alpha + speed * Time.Delta, 0, 1));
            }
            // Texts change at once, without a fade, and just one of them is on.
            foreach (var text in (TextProxy[])[code, wings, prizes]) clip.Do(_ => text.Node.Active = text == said);
            return clip;
        }

        void ShowGifts(float time)
        {
            // Index 0 before 1.2, 1 before 2.4 and 2 from then on.
            int stars = time < FourStars ? 0 : time < FiveStars ? 1 : 2;
            foreach (var (i, rating) in ratings.Index()) rating.Node.Active = i == stars;
            // The cards start at 0, then at 1.2 and 1.3, then at 2.4 and 2.5. The second and third
            // thus appear as the gifts for four stars are loaded.
            for (int i = 0; i < cards.Length; i++)
            {
                // One gift for three stars, three for four, and all of them for five.
                float start = i == 0 ? 0 : i < 3 ? FourStars + 0.1f * (i - 1) : FiveStars + 0.1f * (i - 3);
                // Runs from 0 to 1 within 0.4. The last card starts at 2.5 and is done at 2.9,
                // just inside the clip's length of 3.
                float way = Math.Clamp((time - start) / 0.4f, 0, 1);
                // The easing swings a little past full size before it settles. The lower bound
                // keeps a card from being mirrored by a negative scale.
                cards[i].Node.LocalScale = new Vector2(Math.Max(0, Ease.OutBack.At(way)));
            }
        }
    }

    /// <summary>Adds the card of a gift. Two cards are above three.</summary>
    static FashionRewardViewLoader AddCard(UIRect stage, int index)
    {
        const float pitch = 322;
        // Cards 0 to 2 stand at x -322, 0 and 322 in the lower row, cards 3 and 4 at -161 and 161
        // above them.
        var (x, y) = index < 3 ? ((index - 1) * pitch, -215f) : ((index - 3.5f) * pitch, 90f);
        var card = stage.AddRect($"Gift {index + 1}", new(310, 296)).At(x, y);
        var (plain, blue) = (AddPart("Card", "prize"), AddPart("Best Card", "prize_special"));
        var icon = card.AddRect("Place", new(144)).At(0, 52).AddOrnament("Icon", null, new(144));
        icon.KeepsShape = true;
        return card.Node.Add(new FashionRewardViewLoader
        {
            _icon = icon,
            _descriptionText = card
                .AddText("Name", "", Theme.Heading with { Size = 46, LineSpacing = 0.95f }, new(240, 92))
                .At(Anchor.Bottom, 0, 92),
            _bgRegular = plain.Node,
            _bgBlue = blue.Node,
            _exclusiveLabel = AddLabel("Exclusive", "exclusive"),
            _timeLimitedLabel = AddLabel("For A Week", "removable"),
        });

        Image AddPart(string name, string art) => card.AddOrnament(name, $"contest/{art}").Fill();

        // Both badges share one corner. LabelOf gives a gift one label at most, so they needn't
        // make room for each other.
        Node AddLabel(string name, string look) =>
            card.AddOrnament(name, $"contest/badge_{look}", new(96)).At(Anchor.TopRight, -16, -16).Node;
    }
}
