namespace Purlpaws;

/// <summary>Opens the guide to the abilities.</summary>
public sealed class AbilitiesInfoPopupButton : Component
{
    public required Button _button { get; init; }

    protected override void OnStart() => _button.Clicked += Open;

    protected override void OnDestroy() => _button.Clicked -= Open;

    void Open() => FpGuideUI.Open(Footprint.AbilitiesGuideUi).Forget();
}

/// <summary>Asks the fashion contest for its guide to fashion power; until that runs, a tap does nothing.</summary>
public sealed class FpInfoPopupButton : Component
{
    IFashionWeekController? _fashionWeekController;

    public required Button _button { get; init; }

    protected override void OnStart() => this.WaitForSubsystem<IFashionWeekController>(controller =>
    {
        _fashionWeekController = controller;
        _button.Clicked += Open;
    });

    protected override void OnDestroy() => _button.Clicked -= Open;

    void Open() => _fashionWeekController?.ShowFashionPowerGuide();
}
