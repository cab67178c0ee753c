using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Offers to give a building to the ally. This can't be undone, so the player must hold the button or its key. After a short press, the progress bar
/// fills only partly.
/// </summary>
internal sealed class BuildingMenuGiftItemComponent(PlayerInput playerInput) : BuildingMenuItemComponent(InputAction.COOPGift, playerInput)
{
    private const float PressTime = 2, ShownPart = 0.3f;

    /// <summary>The progress of the long press, from 0 to 1.</summary>
    private float pressTimer;

    public override bool OnPointerClicked(PointerEvent click) => interactable || base.OnPointerClicked(click);

    public override void Init(Player owner, PointInfo point)
    {
        base.Init(owner, point);
        if (pressTimer > 0) ShowProgress(true);
    }

    public override void SetProgress(float value) => base.SetProgress(pressTimer > 0 ? pressTimer : value);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isHeld = interactable && (isDown || playerInput.hotkeys.IsHeld(action) || pressTimer is > 0 and < ShownPart);
        Press(isHeld ? pressTimer + Frame.UnscaledDeltaTime / PressTime : 0);
    }

    protected override Player? FindNewOwner(Player owner) => owner.FindGiftReceiver();

    protected override BuildingInfo? FindOffered(Player owner, PointInfo point) => owner.buildings.FindUpgrade(point, action);

    protected override void Describe(Player owner, BuildingParametersInfo offered)
    {
        base.Describe(owner, offered);
        title.SetText("Building|Gift");
        var newOwner = FindNewOwner(owner)!;
        note.SetText(() => Localization.Get("Building|COOPGift", newOwner.GetName()));
    }

    private void Press(float progress)
    {
        if (progress == pressTimer) return;
        pressTimer = progress < 1 ? progress : 0;
        ShowProgress(pressTimer > 0);
        if (progress >= 1) OnClick();
    }
}
