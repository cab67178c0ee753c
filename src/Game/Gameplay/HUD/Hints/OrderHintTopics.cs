using Stage.Input;
using VL2.Database.Map.TutorialActions;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Tells players who send soldiers from one village after the other how to send them from several at once. That isn't possible with a gamepad, and
/// new players first learn to use cards.
/// </summary>
internal sealed class OrderHintTopics(GameplayComponent gameplay)
{
    public IEnumerable<HintTopic> FindAll()
    {
        var battle = gameplay.battle;
        if (battle.setup.isLesson) yield break;
        yield return new("Together", () => SendsSeparately(InputDevice.Mouse) || SendsSeparately(InputDevice.Keyboard));
        if (!battle.ContainsFlag(BattleFlags.NoMultiselectButton)) yield return new("TogetherByHand", () => SendsSeparately(InputDevice.Touch));
    }

    private bool SendsSeparately(InputDevice device)
        => gameplay.playerInput is { orders.separate.areRecent: true } playerInput && playerInput.device == device
            && CompletedBeginnerTasks.Has(FingerTask.Cast);
}
