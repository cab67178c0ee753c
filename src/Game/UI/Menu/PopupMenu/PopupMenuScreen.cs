using Stage.Windows.Components;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.UI.Menu.PopupMenu;

/// <summary>The menu of the game, and of a match that it can let rest.</summary>
public sealed partial class PopupMenuScreen : MenuContainer
{
    private GameplayComponent? gameplay;
    private Variant variant;
    private bool pauseBattle;

    /// <summary>Where the menu is opened: that decides what it offers.</summary>
    public enum Variant : byte
    {
        None,
        InMenu,
        InCampaign,
        InLocalMatch,
        InRealMatch,
        InReplay,
    }

    public void OnParametersPass(GameplayComponent? gameplay, Variant variant, bool pauseBattle)
        => (this.gameplay, this.variant, this.pauseBattle) = (gameplay, variant, pauseBattle);

    public override void OnInit()
    {
        base.OnInit();
        Get<ButtonComponent>()!.SetCallback(() => Hide());
        if (pauseBattle && variant != Variant.InMenu) gameplay?.battle.Pause();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        gameplay?.battle.Resume();
    }
}
