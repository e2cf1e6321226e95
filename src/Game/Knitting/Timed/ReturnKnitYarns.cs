namespace Purlpaws;

/// <summary>Offers to take a garment off the needles, and gives its yarn back.</summary>
public sealed class ReturnKnitYarns : AnimatedUIBackable
{
    /// <summary>The yarn to give back, by the reference GUID of a yarn or the GUID of its kind.</summary>
    Dictionary<string, int> _returnCoils = [];

    bool hasAnswered;

    public required RadialLayout _yarnLayout { get; init; }
    public required Button _returnButton { get; init; }
    public required Button _crossButton { get; init; }
    public required Button _backButton { get; init; }

    /// <summary>Does the same as the cross, but says it in words.</summary>
    public required Button KeepButton { get; init; }

    /// <summary>The player has agreed: the owner ends the knitting, and then the yarn comes back.</summary>
    public Action<ReturnKnitYarns>? OnReturnComplete { get; set; }

    public Action? OnReturnCanceled { get; set; }

    /// <param name="args">The yarn that was spent.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        _returnCoils = args is [Dictionary<string, int> spent, ..] ? spent : [];
        foreach (var (guid, units) in _returnCoils) _yarnLayout.AddCoil(Find(guid), units);
        _yarnLayout.CentreCoils();
    }

    public override void Back()
    {
        if (!TakeAnswer()) return;
        OnReturnCanceled.SafeInvoke();
        HideAndDestroy();
    }

    internal static void Register() => Templates.Register(Footprint.PopupReturnKnitYarns, static () =>
    {
        var window = new PopupWindow(Footprint.PopupReturnKnitYarns, "knitting/return/title");
        window.AddPet(PetMood.Surprised);
        var yarn = window.AddYarnField().AddCoilArc();
        window.AddPhrase("Text", "knitting/return/text", Theme.Text);
        return window.For(new ReturnKnitYarns
        {
            _yarnLayout = yarn,
            _returnButton = window.Buttons.AddTextButton("Return", ButtonKind.Harm, "knitting/return/confirm"),
            KeepButton = window.Buttons.AddMainButton("Keep", "knitting/return/keep"),
            _crossButton = window.AddCloseButton(),
            _backButton = window.Backdrop,
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _returnButton.Clicked += Confirm;
        _crossButton.Clicked += Back;
        _backButton.Clicked += Back;
        KeepButton.Clicked += Back;
    }

    /// <param name="spent">By the reference GUID of a yarn, or that of its kind.</param>
    internal static void GiveBack(Dictionary<string, int> spent)
    {
        foreach (var (guid, units) in spent)
        {
            if (Find(guid) is not { } yarn) continue;
            Core.Get<Inventory>()?.IncCount(yarn, units);
            AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Award, yarn, units);
        }
    }

    static InventoryItem? Find(string guid) => Core.Get<Inventory>() is { } inventory
        ? inventory.GetInventoryItemByGUID(guid) ?? inventory.GetInventoryItemByBaseGUID(guid)
        : null;

    void Confirm()
    {
        if (!TakeAnswer()) return;
        OnReturnComplete.SafeInvoke(this);
        GiveBack(_returnCoils);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        HideAndDestroy();
    }

    /// <summary>True for the first answer only.</summary>
    bool TakeAnswer() => !hasAnswered && (hasAnswered = true);
}
