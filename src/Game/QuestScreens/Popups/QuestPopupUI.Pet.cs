/*
 * Shows the player's pet beside the quest's story and plays its clips. SetupCat finds the figure,
 * loads and copies its template, lets it appear and then idle, and starts the routine of chance
 * emotions. Taps reach it through CatTap and Emote, and SendCatAway plays its last clip. All of
 * them go through _catBody, which stays null until the loading succeeds, so before that they leave
 * the pet alone.
 */
using System.Collections;

namespace Purlpaws;

// The player's pet beside the story.
public partial class QuestPopupUI
{
    public const string cat_appear_name = "QUEST_POPUP_Appear", cat_idle_name = "QUEST_POPUP_idle";
    public const string cat_tap_name = "QUEST_POPUP_Happy_0", cat_finish_name = "QUEST_POPUP_Play";

    static readonly string[] emotions = ["QUEST_POPUP_Happy", "QUEST_POPUP_Happy2"];

    Skeleton? _catBody;
    AssetHandle<Template>? _handle;

    /// <summary>A copy of a pet's figure, standing on its parent's place.</summary>
    public static Skeleton? InstantiateCatPart(Template template, Node parent)
    {
        var copy = template.Create(parent);
        copy.LocalPosition = Vector2.Zero;
        return copy.Get<Skeleton>();
    }

    public void CatTap()
    {
        if (_acceptInput) Emote(cat_tap_name);
    }

    /// <summary>Shows the pet. If it cannot be loaded, the popup goes on without it.</summary>
    async Task SetupCat()
    {
        // The popup can be destroyed during either wait, so each one is followed by a check before
        // any node is touched.
        if (await GetCatSpineView() is not { dailyRewardPopup.cat: { } body } || !this.IsAlive()) return;
        _handle = Assets.Load<Template>(body.Key);
        if (await _handle.Task is not { } template || !this.IsAlive()) return;
        if ((_catBody = InstantiateCatPart(template, catBodyParent)) is not { } cat) return;

        cat.Node.Get<FigureClothes>()?.KeepBareHeight().Forget();
        (cat.StartClip, cat.StartLoops) = (cat_appear_name, false);
        cat.Initialize();
        // The first clip does not loop, so the idle clip queued behind it takes over when it ends.
        cat.Queue(cat_idle_name, loop: true);
        PlayEmotion();
        (_catButton.Enabled, _catButton.Wired) = (true, CatTap);
    }

    async Task<CatSpineView?> GetCatSpineView()
    {
        if (Core.Get<Character>() is { CurrentPet: not null } character
            && ProfileHelpers.GetCurrentPetGuidSafely() is { } guid)
            return FigureOf(await character.GetCatViewAsync(guid, DestroyToken));

        // Only what the stand-in names is needed, not the body itself.
        var standIn = PetBody.CreateStandIn();
        var figure = FigureOf(standIn);
        standIn.Node.Destroy();
        return figure;

        static CatSpineView? FigureOf(ItemView? body) => body?.Node.GetBelow<CatSpineView>(inactive: true);
    }

    void PlayEmotion()
    {
        StartRoutine(NowAndThen());

        IEnumerator NowAndThen()
        {
            while (_catBody is { } cat)
            {
                yield return Wait.Seconds(RandomSource.Shared.Range(2, 5));
                // Breaks in only on the idle clip or on no clip at all, so a tap's reaction or the
                // farewell is not cut short.
                if (cat.Current()?.Clip is null or cat_idle_name)
                    yield return Emote(emotions[RandomSource.Shared.Range(0, emotions.Length)]);
            }
        }
    }

    /// <summary>
    /// Queues the idle clip after the given one, so the pet does not stop at its last pose. Returns
    /// null while there is no pet.
    /// </summary>
    TrackEntry? Emote(string clip)
    {
        var entry = _catBody?.Play(clip);
        _catBody?.Queue(cat_idle_name, loop: true);
        return entry;
    }

    void SendCatAway()
    {
        // No idle clip is queued here, unlike in Emote: the figure is switched off when this clip
        // ends. If Play gives no entry, it stays visible.
        if (_catBody is { } cat) cat.Play(cat_finish_name)?.Ended += _ => cat.Node.Active = false;
    }
}
