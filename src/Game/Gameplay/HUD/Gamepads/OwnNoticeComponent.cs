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
/// Lies beside the board of one of the people here where a match waits for nobody, so that what concerns only them covers the land for nobody else:
/// their gamepad is gone, or they are asked whether they give up.
/// </summary>
internal sealed class OwnNoticeComponent : PanelComponent
{
    private const float MostWidth = 240;

    private readonly LostGamepads lost;
    private readonly TextComponent text = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly AnswersComponent answers;
    private double askedAt;
    private InputDevice askedOn;

    public OwnNoticeComponent(PlayerInput person, LostGamepads lost) : base(PanelKind.Wood)
    {
        (this.person, this.lost) = (person, lost);
        showOnStart = false;
        (layout, padding, box.largest) = (LineLayout.Column(Theme.smallGap), (16, 8, 16, 14), HUDScreen.MostGrowth);
        Add(text.MaxWidth(MostWidth).Align(Align.Center));
        answers = Add(new AnswersComponent(person).Align(Align.Center));
    }

    public PlayerInput person { get; }

    /// <summary>Whether the person is asked if they give up. Until they have answered, their buttons do nothing else.</summary>
    public bool isAsking { get; private set; }

    private bool canGiveUp => !person.player.values.ended && person.player.battle.status == Battle.Status.Started;

    public void Ask()
    {
        isAsking = canGiveUp;
        (askedAt, askedOn) = (Frame.RealTime, person.device);
    }

    /// <summary>Hears the answer. Only one button says yes, which nobody presses all the time; any other goes on.</summary>
    public void Hear()
    {
        if (!person.pad.isPressed || Frame.RealTime < askedAt + Theme.timeToSee) return;
        isAsking = false;
        if (person.pad.WentDown(AnswersComponent.Yes)) person.player.Surrender();
    }

    /// <summary>Has to be called in each frame, even while the notice is hidden.</summary>
    public void Follow()
    {
        var isLost = !person.player.values.dead && lost.people.Contains(person);
        isAsking &= canGiveUp && !isLost && person.device == askedOn; // whoever takes the mouse goes on
        answers.active = isAsking;
        if (isLost) TellLoss(lost.people[0]);
        else if (isAsking) text.SetText("Menu|GiveUpTitle");
        SetShown(isLost || isAsking);
    }

    /// <param name="next">Who takes the next gamepad that comes back.</param>
    private void TellLoss(PlayerInput next)
    {
        if (next == person) text.SetText("Sofa|UnpluggedHere");
        else text.SetText("Sofa|UnpluggedToo", PeopleHere.GetNumber(next.player.userInfo!.id));
    }

    /// <summary>The two buttons that answer.</summary>
    private sealed class AnswersComponent(PlayerInput person) : WindowComponent
    {
        public const PadButton Yes = PadButton.North;

        private static readonly PromptRow row = new(height: 24, gap: 18);

        private Prompt[] prompts => [new("Menu|GiveUp", Yes) { pad = person.pad }, new("Menu|Continue", PadButton.East) { pad = person.pad }];

        public override string description => $"prompts {string.Join(", ", prompts.Select(prompt => $"\"{prompt.text}\""))}";

        public override Vector2 Measure(Vector2 available) => new(row.Measure(prompts), row.height);

        protected override void Draw(Painter painter) => row.Draw(painter, prompts, new(0, size.y / 2));
    }
}
