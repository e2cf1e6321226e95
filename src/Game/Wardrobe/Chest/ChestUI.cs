/*
 * Moves the chest between closed and open, and passes its taps on as events. OnCreate wires the
 * buttons and tabs and sets the closed state; the owner listens to the events and calls OpenChest,
 * CloseChest, ShowToggle and HideToggle. Open and Close are routines that start tweens with set
 * delays, and the callbacks of those tweens finish the change of state. Fill doesn't add to a
 * page's _views, which the fades go through, so the owner has to keep that list itself.
 */
using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>One slot's things in the chest, and the tab that shows them.</summary>
public sealed class ChestPage
{
    public required CharacterSlotType slotType { get; init; }
    public required Toggle toggle { get; init; }
    public required UIRect content { get; init; }
    public required Badge badge { get; init; }

    /// <summary>Kept by the chest's owner, like <see cref="_views"/>.</summary>
    public bool wasFilled { get; set; }

    public List<ItemView> _views { get; set; } = new();
}

/// <summary>The place of one thing in the chest.</summary>
public sealed class ChestSlot : Component
{
    /// <summary>The mark on a new thing.</summary>
    public required Node Badge { get; init; }
}

/// <summary>
/// A chest that opens on a page of things for each slot. It only shows; its owner decides. No screen has one yet.
/// </summary>
public sealed partial class ChestUI : BaseUI
{
    readonly List<BlockableObject> temporaryBlockableObjects = new();
    readonly List<Button> allButtons = new();
    /// <summary>
    /// Set when Open or Close starts its moves; cleared when the light arrives in Open, or when the
    /// tray is back in Close.
    /// </summary>
    bool _isPlaying;

    public event Action? onChestClick, onChestCloseClick, wardobeOnClick, onChestOpened;
    public event Action<CharacterSlotType>? onToggleClick;

    public override void Show(Action? cb = null, params object?[] args)
    {
        // Without this, a second Show would leave two endless loops on the arrow.
        Tweens.Kill(arrowIcon);
        arrowIcon.MoveLocalTo(new Vector2(0, 45), 0.8f).Loops(-1, yoyo: true);
        cb.SafeInvoke();
    }

    public override void Hide(Action? cb = null, params object?[] args) => cb.SafeInvoke();

    /// <summary>Puts a thing into a new slot below <paramref name="root"/>.</summary>
    public Button? Fill(ChestView view, Node root, bool needBadge)
    {
        // A view without an item gets no slot, and the caller gets null instead of a button.
        if (view.itemView is not { } thing) return null;
        var slot = AddSlot(root, $"slot with: {thing.Node.Name}");
        slot.Badge.Active = needBadge;
        temporaryBlockableObjects.AddRange(slot.Node.GetAll<BlockableObject>());
        thing.Node.SetParent(slot.Node, keepWorld: false);
        allButtons.Add(slot.Node.GetOrAdd<Button>());
        return allButtons[^1];
    }

    public void ClearChest()
    {
        // These buttons sit on the slots, so the slots themselves go, and Fill has made the things
        // their children.
        allButtons.ForEach(static button => button.Node.Destroy());
        allButtons.Clear();
        // wasFilled stays as it was. If an open page is marked as filled but has no views,
        // GetFirstActiveElementPos gives zero.
        foreach (var page in toggles) page._views = new();
    }

    /// <param name="cb">Called when the lid is up.</param>
    public void OpenChest(Action? cb) => StartRoutine(Open(cb));

    /// <param name="cb">Called when the light is back in.</param>
    public void CloseChest(Action? cb)
    {
        temporaryBlockableObjects.Clear();
        StartRoutine(Close(cb));
    }

    public void ShowToggle(CharacterSlotType type)
    {
        if (GetPageBySlot(type) is not { } page) return;
        page.content.Node.Active = true;
        page._views.ForEach(static view => view.FadePart(1, 0.4f, 0.2f));
        rect.Content = page.content;
        AudioAssistant.Shot("ChangeTab");
    }

    public void HideToggle(CharacterSlotType type)
    {
        var page = GetPageBySlot(type);
        // The row is switched off from the fades' callback and not right here, or the things would
        // vanish before they faded.
        page?._views.ForEach(view => view.FadePart(0, 0.4f, 0, () => page.content.Node.Active = false));
    }

    public void ChangeToggleActiveStatus(Toggle tog, bool val) => tog.IsOn = val;

    public void UIToggleOnClick(CharacterSlotType type, bool val)
    {
        // A tab that goes off raises nothing, so a change from one tab to another gives one event,
        // for the new one.
        if (val) onToggleClick?.Invoke(type);
    }

    public void UIChestOnClick() => onChestClick?.Invoke();

    public void UIChestCloseOnClick() => onChestCloseClick?.Invoke();

    public void UIWardrobeOnClick() => wardobeOnClick?.Invoke();

    public void UpdateBadgeForSlot(CharacterSlotType slot, int count) => GetPageBySlot(slot)?.badge.Show(count);

    public void SetBadge(bool val, int count) => badge.Show(val ? Kit.Digits(count) : "");

    public void RemoveBadge(Button btn) => btn.Node.Get<ChestSlot>()?.Badge.Active = false;

    public ChestPage? GetPageBySlot(CharacterSlotType slot) => toggles.FirstOrDefault(page => page.slotType == slot);

    /// <summary>Zero if no open page has anything on it.</summary>
    public Vector2 GetFirstActiveElementPos() =>
        toggles.FirstOrDefault(static page => page.toggle.IsOn && page.wasFilled)
            ?._views.FirstOrDefault()?.Node.Position ?? Vector2.Zero;

    protected override void OnCreate()
    {
        base.OnCreate();
        chestButton.Clicked += UIChestOnClick;
        wardrobeButton.Clicked += UIWardrobeOnClick;
        foreach (var close in (Button[])[closeChestButton, leftCloseButton, rightCloseButton])
            close.Clicked += UIChestCloseOnClick;
        // The left button fills the screen, so it must be inactive while the chest is closed, or
        // it could take taps meant for something else.
        items.Active = leftCloseButton.Node.Active = rightCloseButton.Node.Active = false;
        foreach (var page in toggles)
        {
            page.toggle.Changed += isOn => UIToggleOnClick(page.slotType, isOn);
            page.content.Node.Active = false;
        }
    }

    static void SetTouchable(Button button, bool catches) => button.Node.Get<Drawable>()?.CatchesTouches = catches;

    IEnumerator Open(Action? cb)
    {
        if (_isPlaying) yield return null;
        items.Active = _isPlaying = true;
        // Keeps a second tap from opening the chest again; the lid takes touches once the light
        // has arrived.
        SetTouchable(chestButton, false);
        var opening = anim.Play("open");
        AudioAssistant.Shot("ChestOpen");
        anim.TimeScale = 1.3f;
        // The tray arrives after 0.65 + 0.6 = 1.25 seconds and the light after 0.55 + 0.8 = 1.35,
        // so onChestOpened comes before the close buttons work. cb waits for the lid's animation
        // alone.
        items.MoveTo(panelEndPoint.Position, 0.6f).After(0.65f).WithEase(Ease.OutBack)
            .Completed(() => onChestOpened?.Invoke());
        rawImage.MoveTo(contentEndPoint.Position, 0.8f).After(0.55f).WithEase(Ease.OutBack).Completed(() =>
        {
            SetTouchable(closeChestButton, true);
            leftCloseButton.Node.Active = rightCloseButton.Node.Active = true;
            leftCloseButton.Interactable = rightCloseButton.Interactable = true;
            _isPlaying = false;
        });
        yield return opening;
        cb.SafeInvoke();
    }

    IEnumerator Close(Action? cb)
    {
        if (_isPlaying) yield return null;
        SetTouchable(closeChestButton, false);
        leftCloseButton.Interactable = rightCloseButton.Interactable = false;
        _isPlaying = true;
        // The lid starts to fall at 0.7 seconds, while the light and the tray are still on their
        // way down.
        Tweens.After(0.7f, () =>
        {
            anim.Play("close");
            AudioAssistant.Shot("ChestClose");
        }, Clock.Unscaled).LivingWith(this);
        rawImage.MoveTo(panelStartPoint.Position, 1).WithEase(Ease.InBack).Completed(() => cb?.Invoke());
        // 0.2 + 0.8 seconds end level with the light's 1, so don't count on the chest taking
        // touches already when cb runs.
        items.MoveTo(panelStartPoint.Position, 0.8f).After(0.2f).WithEase(Ease.InBack).Completed(() =>
        {
            items.Active = leftCloseButton.Node.Active = rightCloseButton.Node.Active = _isPlaying = false;
            SetTouchable(chestButton, true);
        });
    }
}
