using KX;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Input;
using VL2.Views;
using Mode = VL2.Database.Input.Mode;

namespace VL2.Gameplay.HUD;

/// <summary>The emotions that the player can show to others, in a row next to the player's portrait.</summary>
internal sealed class EmotionsComponent : WoodenPanelComponent
{
    private const float Side = 52;

    private readonly PlayerInput playerInput;
    private readonly HeroInfoComponent portrait;
    private readonly Align edge;

    /// <summary>Whether the gamepad button that keeps the row open is held.</summary>
    private bool isHeld;

    /// <param name="edge">The edge of the screen at which the portrait is.</param>
    public EmotionsComponent(PlayerInput playerInput, HeroInfoComponent portrait, Align edge)
    {
        this.playerInput = acceptsOnly = playerInput;
        player = playerInput.player;
        this.portrait = portrait;
        this.edge = edge;
        showOnStart = false;
        (layout, padding) = (LineLayout.Row(4), (10, 7, 10, 12));
        foreach (var (slot, emotion) in EmotionSender.GetSlots(player).Index())
            if (emotion != null) Add(CreateButton(slot, emotion));
        portrait.SetCallback(Toggle);
    }

    public Player player { get; }

    public override void OnInit()
    {
        base.OnInit();
        WindowInput.PointerUp += OnReleased;
    }

    public override void OnDeinit(Action? callback)
    {
        WindowInput.PointerUp -= OnReleased;
        base.OnDeinit(callback);
    }

    /// <summary>Opens and closes the row for gamepads. Must be called in each frame, even while the row is hidden.</summary>
    public void Follow()
    {
        var wasHeld = isHeld;
        isHeld = playerInput.joystick.layout.mode == Mode.Emotion;
        if (isHeld != wasHeld && isHeld != isVisible) Toggle();
    }

    /// <returns>Whether the row was open.</returns>
    public bool Close()
    {
        if (!isVisible) return false;
        Hide();
        Sound.Play(Theme.closeSound);
        return true;
    }

    /// <summary>Centres the row on the portrait horizontally, but keeps it on the screen.</summary>
    public override void Arrange(Rect bounds)
    {
        var (wanted, face) = (Measure(bounds.size), portrait.placeOnStage);
        var x = MathF.Max(bounds.xMin, MathF.Min(face.center.x - wanted.x / 2, bounds.xMax - wanted.x));
        base.Arrange(new(x, edge == Align.Start ? bounds.yMin : bounds.yMax - wanted.y, wanted.x, wanted.y));
    }

    private void OnReleased(PointerEvent release)
    {
        if (acceptsPointer && !placeOnStage.Contains(release.position) && !portrait.placeOnStage.Contains(release.position)) Close();
    }

    private void Toggle()
    {
        if (Close() || !EmotionSender.CanShow(player)) return;
        foreach (var button in this.FindAllInChildren<EmotionPreview>()) button.ownerColor = player.info.GetPalette()!.flagColor;
        Show(Appearance.Again);
        InvalidateLayout();
        Sound.Play(Theme.openSound);
    }

    private EmotionPreview CreateButton(int slot, EmotionInfo emotion)
    {
        var button = new EmotionPreview { skipsNavigation = true, padding = 2 };
        button.box.minimum = new(Side, Side);
        button.SetInfo(emotion);
        button.PointerEnter += button.Play;
        button.SetCallback(() =>
        {
            EmotionSender.Show(player, slot);
            Hide();
        });
        button.Add(new KeyPrompt(playerInput, Hotkeys.emotionActions[slot]).Margin((0, -18, 0, 0)).Align(Align.Center, Align.Start));
        return button;
    }
}
