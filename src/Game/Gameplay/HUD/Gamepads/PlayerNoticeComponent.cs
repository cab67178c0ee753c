using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.UI.Prompts;

namespace VL2.Gameplay.HUD;

/// <summary>
/// A notice next to a player's panel in a match that can't be paused. It says that their gamepad is gone, or asks whether they give up. It is small,
/// so that the other players at this machine can still see the map.
/// </summary>
internal sealed class PlayerNoticeComponent : PanelComponent
{
    private const float MaxWidth = 240;

    private readonly LostGamepads lost;
    private readonly TextComponent text = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly AnswersComponent answers;
    private double askedAt;
    private InputDevice askedOn;

    public PlayerNoticeComponent(PlayerInput playerInput, LostGamepads lost) : base(PanelKind.Wood)
    {
        (this.playerInput, this.lost) = (playerInput, lost);
        showOnStart = false;
        (layout, padding, box.largest) = (LineLayout.Column(Theme.smallGap), (16, 8, 16, 14), HUDScreen.MaxGrowth);
        Add(text.MaxWidth(MaxWidth).Align(Align.Center));
        answers = Add(new AnswersComponent(playerInput).Align(Align.Center));
    }

    public PlayerInput playerInput { get; }

    /// <summary>Whether the player is being asked if they give up. Until they answer, the buttons of their gamepad do nothing else.</summary>
    public bool isAsking { get; private set; }

    private bool canGiveUp => !playerInput.player.values.ended && playerInput.player.battle.status == Battle.Status.Started;

    public void Ask()
    {
        isAsking = canGiveUp;
        (askedAt, askedOn) = (Frame.RealTime, playerInput.device);
    }

    /// <summary>Reads the answer from the player's gamepad. One button means yes, and any other button means no.</summary>
    public void ReadAnswer()
    {
        if (!playerInput.pad.hasNewPress || Frame.RealTime < askedAt + Theme.reactionTime) return;
        isAsking = false;
        if (playerInput.pad.WentDown(AnswersComponent.Yes)) playerInput.player.Surrender();
    }

    /// <summary>Updates the notice. Must be called in each frame, even while the notice is hidden.</summary>
    public void Follow()
    {
        var isLost = !playerInput.player.values.dead && lost.playerInputs.Contains(playerInput);
        isAsking &= canGiveUp && !isLost && playerInput.device == askedOn; // changing the device means no
        answers.active = isAsking;
        if (isLost) ShowLoss(lost.playerInputs[0]);
        else if (isAsking) text.SetText("Menu|GiveUpTitle");
        SetShown(isLost || isAsking);
    }

    /// <param name="next">The player who gets the next gamepad that comes back.</param>
    private void ShowLoss(PlayerInput next)
    {
        if (next == playerInput) text.SetText("Sofa|UnpluggedHere");
        else text.SetText("Sofa|UnpluggedToo", LocalPlayerIds.GetNumber(next.player.userInfo!.id));
    }

    /// <summary>Shows which buttons mean yes and no.</summary>
    private sealed class AnswersComponent(PlayerInput playerInput) : WindowComponent
    {
        public const PadButton Yes = PadButton.North;

        private static readonly PromptRow row = new(height: 24, gap: 18);

        private ButtonPrompt[] prompts => [new("Menu|GiveUp", Yes) { pad = playerInput.pad }, new("Menu|Continue", PadButton.East) { pad = playerInput.pad }];

        public override string description => $"prompts {string.Join(", ", prompts.Select(prompt => $"\"{prompt.text}\""))}";

        public override Vector2 Measure(Vector2 available) => new(row.Measure(prompts), row.height);

        protected override void Draw(Painter painter) => row.Draw(painter, prompts, new(0, size.y / 2));
    }
}
