using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Trophies;

/// <summary>Presents new trophies one after the other.</summary>
public sealed class NewThingPopupScreen : PresentationScreen<ThingInfo>
{
    private const float LargestPicture = 260;

    private readonly TrophyPicture picture = new();
    private readonly TrophyOriginComponent origin = new();
    private ButtonComponent showButton = null!, nextButton = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        showButton = ui.Button("Trophies|Show");
        nextButton = ui.NextButton("Reveal|Take");
        BuildLayout(ui, "Trophies|New", picture.MaxHeight(LargestPicture), [origin], showButton, nextButton);
    }

    /// <summary>
    /// Marks all new trophies as seen, even if the player closes the window early. They can still be found in the list of all trophies.
    /// </summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        foreach (var thing in waiting) ProfileThings.SetSeen(SocialUtils.player.binDataRaw, thing.clientId);
    }

    protected override void Show(ThingInfo thing)
    {
        ProfileThings.SetSeen(SocialUtils.player.binDataRaw, thing.clientId);
        picture.SetInfo(thing);
        picture.motion.Appear();
        SetTexts(thing.title, thing.description);
        origin.SetInfo(thing);
        nextButton.SetText(waiting.Count > 0 ? "Reveal|Next" : "Reveal|Take");
        nextButton.SetCallback(Continue);
        showButton.SetCallback(() =>
        {
            Hide();
            ThingsScreen.Open(SocialUtils.player, thing);
        });
    }
}
