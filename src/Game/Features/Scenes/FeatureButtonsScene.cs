using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Features.Scenes;

/// <summary>The buttons of an unlocked and a locked feature.</summary>
internal sealed class FeatureButtonsScene : LayoutWindow
{
    [GalleryScene("components/features")]
    public static void Open()
    {
        AccountScenes.SignIn();
        SocialUtils.player.features.SetData(1 << (int)FeatureId.Quests, [new() { clientId = (int)FeatureId.HeroLeagues, matchesLeft = 7 }]);
        WindowSystem.Show<FeatureButtonsScene>();
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page("Gallery|Features", ui.Panel(ui.Centered(Button(FeatureId.Quests), Button(FeatureId.HeroLeagues))));

    private static FeatureButtonComponent Button(FeatureId feature)
    {
        var (info, button) = (FeaturesManager.GetInfo(feature)!, new FeatureButtonComponent(feature).Align(Align.Center));
        button.SetIcon(info.iconResource);
        button.SetText(info.title);
        return button;
    }
}
