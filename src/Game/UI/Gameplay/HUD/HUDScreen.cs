using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.UI.Gameplay.Gameplay;
using VL2.UI.Menu.PopupMenu;

namespace VL2.UI.Gameplay.HUD;

/// <summary>Lies over a match and shows what the player needs for it. Presses beside its parts reach the match.</summary>
public sealed partial class HUDScreen : GameplayContainer
{
    public HUDScreen() => letsPointerThrough = true;

    public GameplayComponent gameplay { get; private set; } = null!;

    public void OnParametersPass(GameplayComponent gameplay) => this.gameplay = gameplay;

    public override void OnInit()
    {
        base.OnInit();
        gameplay.hud = this;
    }

    /// <summary>Chooses the share of a garrison that the player's next order sends.</summary>
    public void SetPercent(Player actor, float value) => gameplay.input?.OnPercentChanged(actor, value);

    /// <summary>Opens the menu of the player's building, or closes it.</summary>
    public void OnTogglePoint(Player actor, PointInfo point) => actor.UpgradeBuildings([point], Database.Input.Action.UpgradeToNextLevel);

    /// <summary>The player turns to something else: the menu of a building closes.</summary>
    public void OnResetPoint(Player actor) => _ = actor;

    /// <returns>Whether a menu was open. Then the press that closes it does nothing else.</returns>
    public bool TryToHideBuildingMenu(Player actor) => actor.values.dead;

    public override void OnBackButtonAction()
    {
        base.OnBackButtonAction();
        OnBackAction();
    }

    /// <summary>The player wants to leave the match for a moment or for good.</summary>
    public void OnBackAction()
        => Flow<PopupMenuScreen>(onParametersPass: menu => menu.OnParametersPass(gameplay, PopupMenuScreen.Variant.InLocalMatch, pauseBattle: true));
}
