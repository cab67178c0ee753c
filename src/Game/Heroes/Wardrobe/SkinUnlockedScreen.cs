/*
 * Presents each look with its picture, texts, owner, rarity and appearance in battle. BuildLayout
 * hands the parts to the base class, and Show fills the same parts again for each look, so it has
 * to set everything that depends on the look. The player goes on with Continue, or leaves to visit
 * the hero.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Presents new looks one after the other.</summary>
public sealed class SkinUnlockedScreen : PresentationScreen<ProfileSkin>
{
    private readonly SkinStageComponent stage = new();
    private readonly TextComponent owner = new() { role = TextRole.Strong, maxLines = 1 };
    private readonly LookRarityComponent rarity = new();
    private readonly BattleLookComponent battleLook = new();
    private readonly PutOnButtonComponent putOn = new() { kind = ButtonKind.Next };
    private ButtonComponent later = null!, visit = null!;

    protected override bool hasChoice => true;

    protected override void BuildLayout(UiBuilder ui)
    {
        later = ui.Button("Common|Later");
        visit = ui.NextButton("Look|Visit");
        BuildLayout(ui, "Look|New", stage, [owner.Align(Align.Center), rarity.Align(Align.Center), battleLook.Align(Align.Center)],
            later, putOn.MinWidth(Theme.buttonWidth), visit);
    }

    /// <summary>Hides the text about the look's owner in a low window, where the description needs the room.</summary>
    protected override void ArrangeParts()
    {
        owner.active = !WindowSystem.isScreenLow;
        base.ArrangeParts();
    }

    protected override void Show(ProfileSkin skin)
    {
        // Marks the look as seen as soon as it appears, whichever button the player presses
        // afterwards.
        NewSkins.SetSeen(skin);
        stage.SetInfo(skin);
        SetTexts(skin.info.GetTitle(), skin.info.GetDescription());
        owner.ShowLookOwner(skin);
        rarity.SetInfo(skin.info);
        battleLook.SetInfo(skin.info);
        later.SetCallback(Continue);
        putOn.SetInfo(skin, Continue);
        // Only offered for a hero who can't be played yet.
        visit.active = !skin.hero.CanPlay();
        visit.SetCallback(() =>
        {
            // Closes the whole presentation instead of continuing with the next look. Without a
            // current home screen, nothing more happens.
            Hide();
            HomeScreen.current?.Visit(skin.hero.heroId);
        });
    }
}
