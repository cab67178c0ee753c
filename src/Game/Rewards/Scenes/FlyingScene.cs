using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Rewards.Scenes;

/// <summary>A page with buttons from which resources fly to their counters. Runes have no counter here.</summary>
internal sealed class FlyingScene : LayoutWindow
{
    [GalleryScene("rewards/flying")]
    public static void Open()
    {
        AccountScenes.SignIn();
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)ProfileRequestMask.Resources, currencies = new CostResources(gold: 12_345, gems: 678, runes: 90).ToCurrencies(),
        });
        WindowSystem.Show<FlyingScene>();
    }

    /// <summary>The page below another window, which darkens the counters.</summary>
    [GalleryScene("rewards/flying/from-popup")]
    public static void OpenPopup()
    {
        Open();
        WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, "Currency|GoldText", []));
    }

    /// <summary>Cards and souls, which fly together with their names.</summary>
    [GalleryScene("rewards/flying/names")]
    public static void OpenNames()
    {
        AdvancedPlayer.SignIn();
        CraftManager.ShowEffect([GiftKinds.Make(GiftType.Card, 1, 3), GiftKinds.Make(GiftType.Card, 5, 1), GiftKinds.Make(GiftType.Soul, 2, 4)],
            source: null);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        foreach (var button in FindAllInChildren<ButtonComponent>().Where(button => button is not ResourceItemComponent)) button.OnClick();
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page("Currency|Gold", ui.Centered(Give(ui, 250, ResourceType.Gold), Give(ui, 12, ResourceType.Gems), Give(ui, 5, ResourceType.Runes)))
            .Corner(new ResourcesPanelModule(ResourceType.Gold, ResourceType.Gems));

    private static ButtonComponent Give(UiBuilder ui, int amount, ResourceType type)
    {
        var button = ui.Button($"Currency|{type}");
        button.SetCallback(() => CraftManager.ShowEffect(amount, type, button));
        return button;
    }
}
