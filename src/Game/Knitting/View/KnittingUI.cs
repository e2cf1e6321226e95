/*
 * Wires the table's buttons to events and offers the calls by which its owner changes what is
 * shown: captions, price tag, style labels, hints and panels. A click goes out through the
 * handlers set in OnCreate, and the owner answers by calling back in, for instance MoveToScreen or
 * CheckCompleteButton. FadeCanvasGroup is the shared way to show or hide a group, and serves the
 * wheel and the timed panel too. The pulse and the wiggle are kept in fields, where null means
 * that none is running.
 */
using Purlpaws.Tags;
using Purlpaws.Tutorial;
using static Purlpaws.Knitting;

namespace Purlpaws;

/// <summary>The knitting table as the player sees it. It decides nothing: <see cref="Knitting"/> drives it.</summary>
public sealed partial class KnittingUI : AnimatedUI
{
    const float CGFadeTime = 0.5f, ScreenMoveTime = 0.3f, TagsOffset = 10;

    /// <summary>The ready button's pulse.</summary>
    const float scaleTarget = 1.1f, PulseTime = 0.3f, PulsePause = 2;
    const Ease outButton = Ease.OutSine, inButton = Ease.InSine;

    const string _hintTextCommon = "knitting/hint/pattern", _hintTextDoubleFp = "knitting/hint/double";

    readonly OrderedDictionary<long, UIClothTag> _tags = new();
    Sequence? _readyButtonSequence, _tapWiggleSeq;

    public event Action? onBackButtonClick, onSkipButtonClick, onReadyButtonClick, onParticleButtonClick;
    public event Action? onAccelerateClick, onPlayClick, onStopClick, onCollectClick;
    public event Action? onTraceriesShopButtonClick;
    public event Action<Package>? onPurchaseButtonClick;

    /// <summary>
    /// While this is set CheckCompleteButton returns at once, so the pulse is neither started nor
    /// stopped.
    /// </summary>
    public bool inTutorial { get; set; }

    public Canvas? GetCanvas() => canvas;

    public override void Show(Action? cb = null, params object?[] args) => cb?.Invoke();
    public override void Hide(Action? cb = null, params object?[] args) => cb?.Invoke();

    public static void SetKnittingItem(ItemView view, Node itemRoot)
    {
        // The old view goes first; clearing after the new one was attached would destroy it too.
        Helpers.DestroyTransformChilds(itemRoot);
        view.Node.SetParent(itemRoot, keepWorld: false);
    }

    public static void FadeCanvasGroup(CanvasGroup group, bool fadeIn, float seconds, Action? done = null)
    {
        Tweens.Kill(group);
        // Not by Interactable: its buttons would turn grey at a stroke.
        group.CatchesTouches = false;
        // A fade in starts from 0 even if the group was half visible. Touches come back only when
        // it is complete, and a fade out ends with the node switched off.
        if (fadeIn) (group.Node.Active, group.Alpha) = (true, 0);
        group.FadeTo(fadeIn ? 1 : 0, seconds).Completed(() =>
        {
            group.Node.Active = group.CatchesTouches = fadeIn;
            done?.Invoke();
        });
    }

    public void SetupItemCaption(string itemName) => _itemName.text = itemName;

    public void ResolveButtonTittle(bool firstTime) =>
        readyButton.Caption.Say(firstTime ? "ui/knitting_button_ok" : "ui/cloth_popup_btn_reknit");

    public void DisableColoriseText() => colorizeText.Active = false;
    public void HideBackButton() => backButton.Node.Active = false;
    public void ShowSkipButton() => skipButton.Node.Active = true;
    public void HideSkipButton() => skipButton.Node.Active = false;
    public void DeactivateEscapeButtons() => skipButton.Interactable = backButton.Interactable = false;
    public Vector2 GetReadyButtonPos() => readyButton.Node.Position;

    /// <summary>The screen stays in sight until the next one covers it, but answers no more.</summary>
    public void LetGo() => Node.GetOrAdd<CanvasGroup>().CatchesTouches = false;

    public void PlaySpokesColorSelect() => _spokes.Play("color_select");

    public void PlayKnittingSound(string sound)
    {
        if (sound != "") AudioAssistant.Shot(sound);
    }

    /// <summary>For a <see cref="KnittingPatternsButton"/>; the wheel has none.</summary>
    public void OpenPatternShop()
    {
        if (_acceptInput) onTraceriesShopButtonClick?.Invoke();
    }

    /// <summary>For the buttons on the <see cref="patternsPanel"/>; it has none.</summary>
    public void OfferPattern(Package package) => onPurchaseButtonClick?.Invoke(package);

    public void DisablePatternsShopButton() => EnablePatternShopCoil(false);

    public void EnablePatternShopCoil(bool isEnabled) =>
        knittingTopButtonsRoot.GetBelow<KnittingPatternsButton>(inactive: true)?.Node.Active = isEnabled;

    /// <summary>Slides between the table and the pattern shop.</summary>
    public void MoveToScreen(EScreenMode mode, bool animate, Action? done = null)
    {
        // FinishKnitting moves neither panel, and done is not called for it.
        if (mode == EScreenMode.FinishKnitting) return;
        // The two panels lie side by side, one screen apart. At a width of 1080 the shop mode puts
        // them at -1080 and 0, and the other modes at 0 and 1080.
        float table = mode == EScreenMode.PatternStore ? -Screen.Width : 0, shop = table + Screen.Width;
        readyButton.Node.Active = mode == EScreenMode.Knitting;
        if (animate)
        {
            knittingPanel.SlideXTo(table, ScreenMoveTime).WithEase(Ease.OutSine);
            patternsPanel.SlideXTo(shop, ScreenMoveTime).WithEase(Ease.OutSine).Completed(() => done?.Invoke());
            return;
        }
        (knittingPanel.AnchoredPosition, patternsPanel.AnchoredPosition) = (new(table, 0), new(shop, 0));
        done?.Invoke();
    }

    /// <summary>The ready button pulses once every layer has yarn.</summary>
    public void CheckCompleteButton(bool allowed)
    {
        if (inTutorial) return;
        if (allowed)
        {
            // Repeated calls keep the running pulse instead of starting it over. One round takes 2
            // + 0.3 + 0.3 = 2.6 seconds.
            _readyButtonSequence ??= new Sequence().AppendPause(PulsePause)
                .Append(readyPulse.ScaleTo(scaleTarget, PulseTime).WithEase(outButton))
                .Append(readyPulse.ScaleTo(1, PulseTime).WithEase(inButton)).Loops(-1).LivingWith(this);
            return;
        }
        // Clearing the field lets a later call build a new pulse. The scale is led back because
        // the kill may catch it between 1 and 1.1.
        _readyButtonSequence?.Kill();
        _readyButtonSequence = null;
        readyPulse.ScaleTo(1, PulseTime);
    }

    public void BlinkMissingPart(SpriteRenderer? part)
    {
        const float seconds = 0.3f;
        if (part == null) return;
        // The flash is drawn by a temporary copy of the sprite, so the part's own colour is
        // untouched; the copy is destroyed after 0.6 seconds.
        var outline = new Node("Outline", part.Node) { Layer = "UI" }.Add(
            new SpriteRenderer { Sprite = part.Sprite, SortingOrder = 10, Color = Theme.Colors.Reward.WithAlpha(0) });
        new Sequence().Append(outline.FadeTo(1, seconds).WithEase(Ease.OutSine))
            .Append(outline.FadeTo(0, seconds).WithEase(Ease.OutSine))
            .Completed(outline.Node.Destroy).LivingWith(outline);
    }

    /// <summary>The coins that the missing yarn costs.</summary>
    public void UpdateExtraPriceTag(int price)
    {
        // Read before the tag is switched, so that it pops only on appearing: from 0 to 40 it
        // does, from 40 to 60 just the number changes.
        bool wasShown = _extraPriceGo.Active;
        (_extraPriceGo.Active, _extraPriceText.text) = (price > 0, Kit.Digits(price));
        if (price > 0 && !wasShown) _extraPriceGo.PopIn();
    }

    public void DisableExtraPriceTag() => _extraPriceGo.Active = false;

    public void UpdateDoubleFp(bool isDoubled)
    {
        // Only the step from hidden to shown fades, so a repeated call does not blink; hiding is
        // immediate.
        if (isDoubled && !_doubleFp.Node.Active)
        {
            _doubleFp.Alpha = 0;
            _doubleFp.FadeTo(1, 0.3f);
        }
        _doubleFp.Node.Active = isDoubled;
        _doubleFpText.Say(isDoubled ? _hintTextDoubleFp : _hintTextCommon);
    }

    /// <summary>The garment answers a yarn with a wiggle.</summary>
    public void OnTapPriceTag(bool applied)
    {
        // One wiggle at a time. Its turns of -2, 4 and -2 add up to 0, so a full run leaves the
        // garment at the angle it had.
        if (!applied || _tapWiggleSeq != null) return;
        _tapWiggleSeq = new Sequence()
            .Append(itemRoot.TurnBy(-2, 0.2f)).Append(itemRoot.TurnBy(4, 0.4f)).Append(itemRoot.TurnBy(-2, 0.4f))
            .WithEase(Ease.InOutSine).Completed(() => _tapWiggleSeq = null).LivingWith(this);
    }

    /// <summary>Shows the garment's styles in a row that ends at <see cref="tagsRoot"/>.</summary>
    public void AddTags(long itemTags, long customTag)
    {
        foreach (var old in _tags.Values) old.Node.Destroy();
        _tags.Clear();
        // Both arguments are bit masks; a tag set in both gets a single label.
        foreach (long tag in Among(itemTags).Union(Among(customTag)))
        {
            var label = _tags[tag] = UIClothTag.AddTo(tagsRoot);
            label.Node.MoveFirst();
            label.Setup(tag);
            UILayout.RunNow(label.Node.Rect!);
        }

        // The row is built leftwards from 0, last label first. With widths 80 and 60, the second
        // lands at -30 and the first at -110, and edge ends at -160, gaps included. The row is
        // then shrunk if 160 exceeds StylesWidth, but never enlarged.
        float edge = 0;
        foreach (var label in _tags.Values.Reverse())
        {
            float width = label.Node.Rect!.Width;
            label.At(edge - width / 2, 0);
            edge -= width + TagsOffset;
        }
        // All together, so that they stay of one size.
        tagsRoot.LocalScale = new Vector2(Math.Min(1, StylesWidth / Math.Max(-edge, 1)));

        static IEnumerable<long> Among(long tags) => ClothTags.All.Where(tag => (tags & tag) != 0);
    }

    /// <summary>
    /// Leaves only the buttons free that finish the garment; after the first lesson, also the yarns and the ways out.
    /// </summary>
    public void BlockUi(bool forFirstLesson)
    {
        if (forFirstLesson) _knittingButtons.ForEach(static button => button.interactable = false);
        // Inactive controls are included, so that one shown later is already blocked.
        var controls = Node.GetAllBelow<BlockableObject>(inactive: true);
        List<Node> free = [readyButton.Node, approveButton.Node];
        if (!forFirstLesson) free.AddRange([backButton.Node, skipButton.Node]);
        TutorialHelper.BlockExceptOfObjs(controls, controls.Where(control => free.Contains(control.Node)));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The handlers read the events at the time of the click, so the owner may subscribe after
        // this. Redo counts as back, and approve as ready.
        backButton.Wired = redoButton.Wired = () => onBackButtonClick?.Invoke();
        readyButton.Wired = approveButton.Wired = () => onReadyButtonClick?.Invoke();
        particleButton.Wired = () => onParticleButtonClick?.Invoke();
        skipButton.Wired = () => onSkipButtonClick?.Invoke();
        accelerateButton.Wired = () => onAccelerateClick.SafeInvoke();
        playButton.Wired = () => onPlayClick.SafeInvoke();
        stopButton.Wired = () => onStopClick.SafeInvoke();
        collectButton.Wired = () => onCollectClick.SafeInvoke();
        // The event belongs to the type and not to one button, so OnDestroy has to leave it;
        // otherwise a destroyed panel would go on being called. Through it, a choice of yarn also
        // cancels a pending self tap.
        KnittingButton.SelectionChanged += RememberChoice;
        Screen.Fit(this, PlaceSeat);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        KnittingButton.SelectionChanged -= RememberChoice;
    }
}
